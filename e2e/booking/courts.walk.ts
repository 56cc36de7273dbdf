/*
 * Drives the booking grid from choosing hours through the order sheet to payment, and checks what
 * the grid shows when an hour is taken, freed or answered late. The tests open tomorrow's grid and
 * find cells by their accessible names, while `bookCourt` places orders straight through the
 * backend, as a second phone would. Faults, delays and the passing of time come from
 * `backend.pull`, which has to be called before the action it is meant to meet.
 */
import type { Page } from '@playwright/test';

import { courtIdOf } from '../../backend/platform/booking/cast.ts';
import { today } from '../../backend/core/clock.ts';
import { loginByCode } from '../session/steps.ts';
import { answerAlert, button, expect, PEOPLE, STORE, test, text } from '../testing/test.ts';
import { bookCourt } from './bookCourt.ts';

/**
 * `dateIndex=1` is the same day as the default `daysAhead` of `bookCourt`, so both meet on one
 * grid.
 */
const tomorrowAt = (storeId: number) => `/venue/book?id=${storeId}&dateIndex=1`;

/**
 * The name of a free cell goes on with its price. The `¥` therefore keeps out the same cell once
 * it is named `已订`, and the `^` keeps out names that start with `我的预订`.
 */
const freeCell = (page: Page, place: string) => button(page, new RegExp(`^${place} ¥`));
const dayChip = (page: Page, index: number) =>
  page.getByRole('tablist', { name: '日期' }).getByRole('tab').nth(index);
const sheet = (page: Page) => page.getByRole('dialog', { name: '确认订单' });

/**
 * Without places it only presses `下一步`, which opens the sheet for the hours that are already
 * chosen.
 */
async function choose(page: Page, ...places: string[]) {
  for (const place of places) await freeCell(page, place).click();
  await button(page, '下一步').click();
}

test('two hours are booked and paid by card, and then show as booked in the grid and in the list of bookings', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.rival);
  await page.goto(tomorrowAt(STORE.chaoyang));
  await expect(button(page, '下一步')).toBeDisabled();
  // Picked latest first on purpose: the sheet must list the hours in order of time.
  await choose(page, '2号场 20:00', '2号场 19:00');
  await expect(sheet(page)).toContainText('· 共 2 个时段');
  await expect(sheet(page)).toContainText('19:00-20:00、20:00-21:00');
  await expect(sheet(page)).toContainText('¥360.00');

  // The first press must disable the order button, and the second makes it usable again for the
  // next step.
  await page.getByRole('checkbox').click();
  await expect(button(page, '确认下单')).toBeDisabled();
  await page.getByRole('checkbox').click();
  await button(page, '确认下单').click();
  await page.getByRole('radio', { name: /订场储值卡/ }).click();
  // The amount has to be worked out before the payment is confirmed.
  await expect(text(page, '计算中…')).toBeHidden();
  await button(page, '确认支付').click();
  await expect(page.getByRole('heading', { name: '支付成功' })).toBeVisible();

  await page.goto(tomorrowAt(STORE.chaoyang));
  await expect(button(page, /^我的预订/)).toHaveCount(2);
  // Either cell leads to the whole order: opened from 19:00, it also lists 20:00-21:00.
  await button(page, '我的预订 2号场 19:00').click();
  await expect(text(page, /2号场 20:00-21:00/)).toBeVisible();

  await page.goto('/bookings');
  // One list item has to match the whole pattern, so the two hours must be joined into a single
  // booking from 19:00 to 21:00.
  await expect(page.getByRole('listitem')).toContainText([/已订场.*19:00 - 21:00.*2号场.*¥360.00/]);
});

test('an hour that somebody else has just booked is refused by name, and the other hours stay chosen', async ({
  page,
  signIn,
  backend,
}) => {
  await signIn(PEOPLE.newcomer);
  await page.goto(tomorrowAt(STORE.chaoyang));
  await choose(page, '1号场 10:00', '1号场 11:00');
  // Booked only after the sheet is open, so the page still believes that both hours are free when
  // it confirms.
  await bookCourt(backend, PEOPLE.rival, { hours: [11] });
  await button(page, '确认下单').click();
  await answerAlert(page, '1号场 11:00-12:00 已被预订', '重选时段');

  await expect(button(page, '1号场 11:00 已订')).toBeDisabled();
  await expect(text(page, '已选 1 个时段')).toBeVisible();
  // No places are given, because 10:00 must still be chosen from before the refusal.
  await choose(page);
  await button(page, '确认下单').click();
  await expect(page).toHaveURL(/payment\?orderId=/);
});

test('a grid that fails can be loaded again, and shows a booking whose answer was lost', async ({
  page,
  signIn,
  backend,
}) => {
  await signIn(PEOPLE.newcomer);
  // It fails once only, so that the retry finds a working route.
  await backend.pull('route-fails', { path: '/v1/platform/space/resources', times: 1 });
  await page.goto(tomorrowAt(STORE.chaoyang));
  await button(page, '重试').click();

  await choose(page, '1号场 10:00');
  // The order is made although its answer never arrives. The page can't know the outcome, and the
  // grid must then show the hour as the member's own.
  await backend.pull('reply-is-lost', { path: '/v1/platform/space/book' });
  await button(page, '确认下单').click();
  await answerAlert(page, '操作结果待确认', '知道了');
  await button(page, '我的预订 1号场 10:00').click();
  await button(page, /^去支付/).click();
  await expect(text(page, '选择支付方式')).toBeVisible();
});

test('a guest signs in, finds the sheet waiting, and books once', async ({ page, backend }) => {
  const bookings: string[] = [];
  // Counts the requests that are sent, whatever their answer, and listens before the page is
  // opened so that none is missed.
  page.on('request', (request) => request.url().endsWith('/space/book') && bookings.push(request.url()));
  await page.goto(tomorrowAt(STORE.wangjing));
  await choose(page, '1号场 10:00');
  // This store sells half hours. 10:00 alone is one slot and is refused; with 10:30 added there
  // are two, which is enough.
  await answerAlert(page, '单次至少预订 2 个时段');
  await choose(page, '1号场 10:30');
  await button(page, '确认下单').click();
  await loginByCode(page, PEOPLE.newcomer.phone);

  await expect(sheet(page)).toContainText('10:00-10:30、10:30-11:00');
  // The delay keeps the first request open while the second press of the double click arrives,
  // which is when a second order could slip out.
  await backend.pull('route-is-late', { path: '/v1/platform/space/book', ms: 500 });
  await button(page, '确认下单').dblclick();
  await expect(page).toHaveURL(/payment\?orderId=/);
  expect(bookings).toHaveLength(1);
});

test('an order that is not paid in time frees its hour', async ({ page, signIn, backend }) => {
  await bookCourt(backend, PEOPLE.rival);
  await signIn(PEOPLE.newcomer);
  await page.goto(tomorrowAt(STORE.chaoyang));
  await expect(button(page, '1号场 10:00 已订')).toBeDisabled();

  // The rival's order was never paid, and eleven minutes take it past its time limit.
  await backend.pull('clock-moves', { minutes: 11 });
  // Going to another day and back brings up the grid again without a reload.
  await dayChip(page, 2).click();
  await dayChip(page, 1).click();
  await expect(freeCell(page, '1号场 10:00')).toBeEnabled();
});

test('a late grid is never shown for another day, and only the day of the offer has its hours chosen', async ({
  page,
  signIn,
  backend,
}) => {
  // This booking marks the grid of the day after tomorrow: if that grid were shown under tomorrow,
  // a cell of the rival's own would appear. The last count of `我的预订` looks for exactly that.
  await bookCourt(backend, PEOPLE.rival, { storeId: STORE.wangjing, daysAhead: 2 });
  await signIn(PEOPLE.rival);
  // The offer is one hour on the second court, which makes two half-hour slots.
  await page.goto(`${tomorrowAt(STORE.wangjing)}&pre=19:00-20:00&preSpace=${courtIdOf(STORE.wangjing, 2)}`);
  await expect(text(page, '已选 2 个时段')).toBeVisible();
  await expect(freeCell(page, '2号场 19:00')).toHaveAttribute('aria-pressed', 'true');
  await expect(freeCell(page, '2号场 19:00')).toBeInViewport();
  await expect(text(page, '2号场')).toBeInViewport();

  // Holds back the grid of one date until the test resolves the promise. The pattern includes the
  // date, so other days load as usual.
  const held = Promise.withResolvers<void>();
  await page.route(`**/space/resources?*date=${today(2)}`, (route) =>
    held.promise.then(() => route.continue()),
  );
  await dayChip(page, 2).click();
  await expect(text(page, '请选择时段')).toBeVisible();
  // While the new day is loading, the cells of the old day must be gone, or an hour could be
  // chosen for the wrong date.
  await expect(freeCell(page, '2号场 19:00')).toBeHidden();

  await dayChip(page, 1).click();
  await expect(text(page, '已选 2 个时段')).toBeVisible();
  // Set up before the release, so that the end of the held request can't be missed. From then on
  // the late grid has reached the browser and could do its harm.
  const lateReply = page.waitForEvent('requestfinished', (request) => request.url().endsWith(today(2)));
  held.resolve();
  await lateReply;
  // One more cell on top of the two from the offer gives three, which shows that the late reply
  // neither replaced the grid nor cleared the choice.
  await freeCell(page, '1号场 10:00').click();
  await expect(text(page, '已选 3 个时段')).toBeVisible();
  await expect(button(page, /^我的预订/)).toHaveCount(0);

  // The offer's date is already past, so its hours must not be chosen on the day that is shown
  // instead.
  await page.goto(`/venue/book?id=${STORE.wangjing}&date=${today(-1)}&pre=19:00-20:00`);
  await expect(freeCell(page, '1号场 19:00')).toHaveAttribute('aria-pressed', 'false');
});

test('after an order was cancelled its hour is free again, and the other hours are still chosen', async ({
  page,
  signIn,
  backend,
}) => {
  await bookCourt(backend, PEOPLE.newcomer, { hours: [11] });
  await signIn(PEOPLE.newcomer);
  await page.goto(tomorrowAt(STORE.chaoyang));
  // Chosen before leaving the grid; it has to survive the visit to the order page.
  await freeCell(page, '1号场 14:00').click();
  await button(page, '我的预订 1号场 11:00').click();
  await button(page, '取消订单').click();
  await page.getByRole('alertdialog').getByRole('button').last().click();
  await answerAlert(page, '订单已取消');
  // Going back, rather than opening the address again, is what puts both the kept choice and the
  // refreshed grid to the test.
  await page.goBack();
  await expect(freeCell(page, '1号场 11:00')).toBeVisible();
  await expect(text(page, '已选 1 个时段')).toBeVisible();
});
