/*
 * Leaves the app in the background over midnight and checks that what it called tomorrow is called
 * today once it is back in view. Backend and browser each have a clock, and both are moved by the
 * same amount, first to the evening and then through the night. Each test reads the page, calls
 * `sleepOver` and looks again without reloading.
 */
import type { Page } from '@playwright/test';

import { setClockAhead } from '../../backend/testing/moment.ts';
import type { Backend } from '../testing/Backend.ts';
import { button, expect, PEOPLE, test, text } from '../testing/test.ts';

const HOUR = 3_600_000;
const EVENING = 8 * HOUR;
const NIGHT = 12 * HOUR;

async function comeTo(page: Page, visibility: 'hidden' | 'visible') {
  await page.evaluate((state) => {
    // An own property hides the browser's getter. It has to be configurable, because the second
    // call defines it again.
    Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, visibility);
}

test.beforeEach(async ({ page, backend }) => {
  await backend.pull('clock-moves', { minutes: EVENING / 60_000 });
  // Applies at every page load, while the night's move is made only in the page already open. A
  // reload after `sleepOver` would lose it.
  await page.addInitScript(setClockAhead, EVENING);
});

/** The app lies in the background from nine in the evening until nine in the morning. */
async function sleepOver(page: Page, backend: Backend) {
  await comeTo(page, 'hidden');
  await backend.pull('clock-moves', { minutes: NIGHT / 60_000 });
  // Both clocks have moved before the page turns visible, so whatever the app does at that moment
  // finds the new day.
  await page.evaluate(setClockAhead, NIGHT);
  await comeTo(page, 'visible');
}

test('the morning after, the home offers the lesson of tomorrow as one of today', async ({
  page,
  backend,
}) => {
  const lessons = page.getByRole('article').filter({ hasText: '预约课程' });
  await page.goto('/');
  const lesson = lessons.filter({ hasText: '明天 ' }).first();
  const name = await lesson.getAttribute('aria-label');
  // From `明天 19:00` this takes `19:00`. Without a match `hours` is undefined, and the search below
  // finds nothing.
  const [, hours] = /明天 (\S+)/.exec(await lesson.innerText()) ?? [];
  await sleepOver(page, backend);
  await expect(lessons.filter({ hasText: name! }).filter({ hasText: `今天 ${hours}` })).toBeVisible();
});

test('courts that were looked for the day before are found under today, and booked for today', async ({
  page,
  backend,
}) => {
  await page.goto('/ai/venue');
  await button(page, /^明天/).click();
  const offer = page.getByRole('article').first();
  await expect(offer).toContainText('明天 周');
  await sleepOver(page, backend);
  await expect(offer).toContainText('今天 周');
  await expect(text(page, /^明天 周/)).toHaveCount(0);
  await offer.getByText('立即预定').click();
  await expect(page.getByRole('tab', { name: /^今天/, selected: true })).toBeVisible();
});

test("the desk's court orders of the day before name today", async ({ page, backend, signIn }) => {
  await signIn(PEOPLE.academic);
  await page.goto('/work/store/space-orders');
  const order = await text(page, /使用日期 .+ 明天/)
    .first()
    .innerText();
  // Keeps the part before the word, such as `使用日期 07-16`: the date stays while the word after it
  // changes.
  const [used] = order.split(' 明天');
  await sleepOver(page, backend);
  await expect(page.getByText(`${used} 今天`).first()).toBeVisible();
  await expect(page.getByText(`${used} 明天`)).toHaveCount(0);
});
