/*
 * Drives the matching form and the play cards on the gallery pages under `/ui`, with mouse, keys,
 * a fake clock and one stubbed refusal.
 */
import type { Page } from '@playwright/test';

import { test } from '../testing/gallery.ts';
import { answerAlert, button, expect, PEOPLE, text } from '../testing/test.ts';

/**
 * Hovering comes first, since it scrolls the thumb into view and puts the pointer on it; a box
 * measured earlier could be out of date. The pointer then moves to the thumb's centre plus `by`
 * pixels, in steps, as a hand would.
 */
async function drag(page: Page, thumb: string, by: number) {
  await page.getByRole('slider', { name: thumb }).hover();
  const box = await page.getByRole('slider', { name: thumb }).boundingBox();
  await page.mouse.down();
  await page.mouse.move((box?.x ?? 0) + (box?.width ?? 0) / 2 + by, box?.y ?? 0, { steps: 8 });
  await page.mouse.up();
}

test('a form is refused, matched and adjusted, and keeps its choices', async ({ page }) => {
  await page.clock.install();
  await page.goto('/ui/matching');
  await drag(page, '开始时间', 90);
  await expect(text(page, '20:00 – 21:00')).toBeVisible();
  // Here 56 pixels to the left are three hours, from 20:00 to 17:00, or about 19 pixels an hour.
  await drag(page, '开始时间', -56);
  await expect(text(page, '17:00 – 21:00')).toBeVisible();
  const end = page.getByRole('slider', { name: '结束时间' });
  await end.press('ArrowRight');
  await expect(text(page, '17:00 – 22:00')).toBeVisible();
  await end.press('ArrowLeft');

  await text(page, '室内').click();
  await button(page, '开始智能匹配').click();
  await answerAlert(page, '至少选择一项');
  await text(page, '可停车').click();

  // The second run starts from the adjusted form, so it shows that the choices still work after a
  // match.
  for (let run = 0; run < 2; run += 1) {
    await button(page, '开始智能匹配').click();
    await expect(text(page, 'AI 正在为你匹配')).toBeVisible();
    // The wait starts along with the clock's jump, so the response cannot slip by between the two.
    await Promise.all([page.waitForResponse(/group_play\/search/), page.clock.fastForward(6000)]);
    await expect(page.getByRole('article').first()).toBeVisible();
    await button(page, '重新匹配 / 调整条件').click();
    await expect(text(page, '17:00 – 21:00')).toBeVisible();
  }
});

test("a play's card books the store's play, and can try again after a failure", async ({ page, signIn }) => {
  await signIn(PEOPLE.newcomer);
  await page.goto('/ui/results');
  const join = button(page, '报名').first();
  // Only the first booking is refused by the stub; the second click reaches the backend and gets
  // an order.
  await page.route(/group_play\/book/, (route) => route.fulfill({ json: { status: 1, msg: '名额已满' } }), {
    times: 1,
  });
  await join.click();
  await answerAlert(page, '名额已满');
  await join.click();
  await expect(page).toHaveURL(/\/payment\?orderId=\d+/);
});
