/*
 * Books a caddie for two separate hours and follows the order to payment, to a reload and past its
 * deadline. The shared setup does the whole booking, so every test begins on the page of a
 * confirmed order that is still unpaid. The browser's clock is set to a fixed morning, which makes
 * the dates and the deadline exact.
 */
import type { Page } from '@playwright/test';

import { answerAlert, button, expect, PEOPLE, test, text } from '../testing/test.ts';

/**
 * The hyphen ties the match to the start of a slot: `17:00-` finds 17:00-18:00 but not
 * 16:00-17:00.
 */
const hour = (page: Page, start: string) => page.getByRole('checkbox', { name: new RegExp(`${start}-`) });

test.beforeEach(async ({ page, signIn }) => {
  await signIn(PEOPLE.newcomer);
  // Installed before the page is opened, so that its timers run on this clock from the start.
  await page.clock.install({ time: new Date('2026-05-18T10:00:00+08:00') });
  await page.goto('/');
  await button(page, '球童').click();
  await page.getByRole('article', { name: '夏岚' }).click();
  await button(page, '预约').click();
  await button(page, '继续').click();
  await answerAlert(page, '请选择服务时段');

  // The later hour is pressed first; the summary must still list them by time.
  await hour(page, '18:00').click();
  await hour(page, '16:00').click();
  await expect(text(page, '2026-05-19 · 16:00-17:00、18:00-19:00')).toBeVisible();
  await button(page, '继续').click();
  await page.getByRole('textbox', { name: '留言' }).fill(' 孩子六岁 ');
  await button(page, '提交预约').click();
  await expect(text(page, '等待球童确认')).toBeVisible();
  // Makes the page's due timers fire at once, so the caddie's confirmation appears without a real
  // wait.
  await page.clock.fastForward(10_000);
  await expect(text(page, '请在 30分钟 内完成支付，时段会为你保留。')).toBeVisible();
});

test('two hours are booked and paid, and are then taken', async ({ page }) => {
  await expect(text(page, '¥196.00')).toHaveCount(2);
  await button(page, '立即支付').click();
  await answerAlert(page, '支付成功');
  await expect(text(page, '预约成功')).toBeVisible();
  await expect(text(page, '2026-05-19 16:00-17:00、18:00-19:00')).toBeVisible();

  await button(page, '返回').click();
  await expect(text(page, '未选择时段')).toBeVisible();
  // The same hours today, and the hour between the two tomorrow, were not booked. Only the chosen
  // slots may turn into links to the order.
  await page.getByRole('radio', { name: /今天/ }).click();
  await expect(hour(page, '17:00')).toContainText('可约');
  await page.getByRole('link', { name: /16:00-.*已预约/ }).click();
  await expect(text(page, '孩子六岁')).toBeVisible();
});

test('a booking is still there after a reload, but not for the next member', async ({ page, signIn }) => {
  const address = page.url();
  await page.reload();
  await expect(text(page, '孩子六岁')).toBeVisible();
  await signIn(PEOPLE.rival);
  await page.goto(address);
  await expect(text(page, '没有找到订单')).toBeVisible();
});

test('a payment that comes too late is refused', async ({ page }) => {
  // The clock is stopped, so that no timed read comes before the press.
  await page.clock.pauseAt(new Date('2026-05-18T10:10:00+08:00'));
  // Moves the time without firing timers. The 30 minutes are over by 11:00, but the page hasn't
  // noticed and still offers the payment.
  await page.clock.setSystemTime(new Date('2026-05-18T11:00:00+08:00'));
  await button(page, '立即支付').click();
  await page.clock.resume();
  await answerAlert(page, '订单已不可支付');
  await expect(text(page, '当前订单已经结束，时段已释放，可以重新预约。')).toBeVisible();
});
