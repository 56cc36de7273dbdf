/*
 * Tests the payment screen with stored-value cards, time cards, coupons and WeChat. Orders are
 * made through the API, opened by their id and paid in the browser, and the card's balance is then
 * read from the backend to see what was really taken. Much of it is about doubt: replies are lost,
 * and orders are paid, cancelled or repriced elsewhere while the screen is open. Failures and held
 * requests are set up before the click that meets them.
 */
import type { Page } from '@playwright/test';

import { CARD_TYPE } from '../../backend/platform/cards/cast.ts';
import { STORE_PLAY } from '../../backend/platform/groupplay/cast.ts';
import { COUPON } from '../../backend/platform/payment/cast.ts';
import { orderCourt, yuan, type CourtOrder } from '../orders/courtOrder.ts';
import type { Backend } from '../testing/Backend.ts';
import { answerAlert, button, expect, PEOPLE, STORE, test, text } from '../testing/test.ts';

/**
 * One has a single stored-value card and the other has none, which leaves WeChat.
 */
const [withCard, withoutCard] = [PEOPLE.rival, PEOPLE.newcomer];

const open = (page: Page, orderId: number) => page.goto(`/payment?orderId=${orderId}`);
const payButton = (page: Page) => button(page, '确认支付');

/** The balance of the member's one card, as an unpaid order is offered it. */
async function balanceFor(backend: Backend, order: CourtOrder) {
  const info = await backend.callAs<{ cards: [{ balance: number }] }>(
    withCard,
    `GET /v1/payment/info?platform_order_id=${order.id}`,
  );
  return info.cards[0].balance;
}

/**
 * The balance is read through an unpaid order, so a new one is booked for the purpose. It is put
 * on day 4 because the tests' own orders hold the same hour of day 3. A second call in one test
 * would want an hour that is already taken.
 */
const balanceNow = async (backend: Backend) =>
  balanceFor(backend, await orderCourt(backend, withCard, { daysAhead: 4 }));

/** As a Chinese keyboard enters a foreign word: letter by letter, and then once more as a whole. */
async function composeWord(page: Page, word: string) {
  const browser = await page.context().newCDPSession(page);
  // For "welcome" the field sees w, we, wel and so on, seven compositions in all, before the whole
  // word is inserted. A field that took the letters of each composition as final would end up with
  // too much text.
  for (let length = 1; length <= word.length; length += 1) {
    const text = word.slice(0, length);
    await browser.send('Input.imeSetComposition', { text, selectionStart: length, selectionEnd: length });
  }
  await browser.send('Input.insertText', { text: word });
}

function countPayRequests(page: Page) {
  // An object is returned, and not a number, so that the caller reads the count as it stands
  // later.
  const sent = { count: 0 };
  page.on('request', (request) => {
    // The match on the end of the address keeps the price calculation and the coupon requests out
    // of the count.
    if (request.url().endsWith('/v1/payment/pay')) sent.count += 1;
  });
  return sent;
}

test('a card pays what was shown, less the coupon', async ({ page, backend, signIn }) => {
  const order = await orderCourt(backend, withCard);
  const balance = await balanceFor(backend, order);
  // With a balance of 50000 and a charge of 12800 cents, the line reads ¥128.00 taken and ¥372.00
  // left. A coupon of 1000 cents makes it ¥118.00 and ¥382.00.
  const charge = (cents: number) => text(page, `本单扣 ${yuan(cents)} · 付后剩 ${yuan(balance - cents)}`);
  const code = page.getByRole('textbox', { name: '优惠码' });
  await signIn(withCard);
  await open(page, order.id);
  await expect(charge(order.cents)).toBeVisible();

  await code.fill(COUPON.expired);
  await code.press('Enter');
  await answerAlert(page, '优惠码已过期');
  // A refused code stays in the field, where it can be corrected.
  await expect(code).toHaveValue(COUPON.expired);

  await code.fill('');
  await composeWord(page, 'welcome');
  // The code is entered in small letters and with a space at the end, and must be accepted all the
  // same.
  await page.keyboard.type('-10 ');
  await button(page, '使用').click();
  await expect(text(page, `原价 ${yuan(order.cents)}`)).toBeVisible();
  await expect(charge(order.cents - 1000)).toBeVisible();

  await button(page, '不使用').click();
  await expect(charge(order.cents)).toBeVisible();

  await code.fill(COUPON.welcome);
  await button(page, '使用').click();
  await expect(text(page, '已享优惠 ¥10.00')).toBeVisible();
  await payButton(page).click();
  await answerAlert(page, '订单已支付完成。', '查看订单');

  const row = page.getByRole('listitem').filter({ hasText: order.no });
  await expect(row).toContainText(`${yuan(order.cents - 1000)}储值卡支付`);
  await expect(button(row, '申请退款')).toBeVisible();
  // The backend's balance confirms what the screen promised: the coupon's 1000 cents were not
  // taken.
  expect(await balanceNow(backend)).toBe(balance - order.cents + 1000);
});

test('a time card pays for a day and a half, and a card whose price cannot be read says why', async ({
  page,
  backend,
  signIn,
}) => {
  const { order } = await backend.callAs<{ order: { platform_order_id: number } }>(
    PEOPLE.regular,
    'POST /v1/platform/group_play/book',
    { play_id: STORE_PLAY.open },
  );
  const card = (name: string) => page.getByRole('radio', { name });
  await signIn(PEOPLE.regular);
  await backend.pull('route-fails', { path: '/v1/payment/compute', times: 1 });
  await open(page, order.platform_order_id);
  await expect(card('畅打时段卡')).toBeChecked();
  // After the failed calculation the card stays chosen, but it must not go on saying that it is
  // calculating.
  await expect(card('畅打时段卡')).not.toContainText('计算中');

  const message = '该卡每日最多使用 1 次';
  // This failure carries a reason, which has to appear on the card it concerns.
  await backend.pull('route-fails', { path: '/v1/payment/compute', status: 400, message, times: 1 });
  await card('畅打次卡').click();
  await expect(card('畅打次卡')).toContainText(message);

  // The price is made up here to get half a day: 50 days less 1.5 leave 48.5. Only the calculation
  // is answered by the test, so the payment still reaches the backend.
  await page.route('**/v1/payment/compute', (route) =>
    route.fulfill({ json: { status: 0, data: { unit: '天', actual_worth: 1.5 } } }),
  );
  await card('畅打时段卡').click();
  await expect(card('畅打时段卡')).toContainText('余额 50 天本单扣 1.5 天 · 付后剩 48.5 天');
  await payButton(page).click();
  await answerAlert(page, '订单已支付完成。', '完成');
});

test('a double tap whose reply is lost pays once, and the screen finds out', async ({
  page,
  backend,
  signIn,
}) => {
  const order = await orderCourt(backend, withCard);
  const balance = await balanceFor(backend, order);
  const sent = countPayRequests(page);
  await signIn(withCard);
  await open(page, order.id);

  // First comes a plain refusal, after which the button must work again. It counts as the first of
  // the two requests expected below.
  await backend.pull('route-fails', {
    path: '/v1/payment/pay',
    status: 400,
    message: '会员卡已停用',
    times: 1,
  });
  await payButton(page).click();
  await answerAlert(page, '支付失败会员卡已停用');
  await expect(payButton(page)).toBeEnabled();

  await backend.pull('reply-is-lost', { path: '/v1/payment/pay', times: 1 });
  // Both clicks run in one go inside the page, before it can redraw the button as disabled. Two
  // clicks by Playwright would wait for the button in between.
  await payButton(page).evaluate((control: HTMLElement) => [control.click(), control.click()]);
  await answerAlert(page, '订单已支付完成。', '完成');
  // One request was refused and one belongs to the double tap, so the second click sent nothing.
  // The balance has fallen by one payment, although its reply was lost.
  expect(sent.count).toBe(2);
  expect(await balanceNow(backend)).toBe(balance - order.cents);

  await page.reload();
  await expect(text(page, '支付成功')).toBeVisible();
  await expect(payButton(page)).toBeHidden();
});

test('an order paid or cancelled elsewhere meanwhile takes nothing off the card', async ({
  page,
  backend,
  signIn,
}) => {
  const order = await orderCourt(backend, withCard);
  const balance = await balanceFor(backend, order);
  await signIn(withCard);
  await open(page, order.id);
  await expect(text(page, '本单扣减')).toBeVisible();

  // The order is settled without the card after the screen has offered it, so pressing pay must
  // find it paid and leave the balance alone.
  await backend.pull('customer-pays', { orderId: order.id });
  await payButton(page).click();
  await answerAlert(page, '订单已支付完成。', '完成');
  expect(await balanceNow(backend)).toBe(balance);

  // Day 5 is used because the first order and the one made for reading the balance hold days 3 and
  // 4.
  const given = await orderCourt(backend, withCard, { daysAhead: 5 });
  await open(page, given.id);
  await expect(text(page, '本单扣减')).toBeVisible();
  await backend.callAs(withCard, 'POST /v1/platform/order/cancel', { order_id: given.id });
  await payButton(page).click();
  await answerAlert(page, '支付失败');
  await expect(text(page, '订单已超时取消')).toBeVisible();
  await expect(payButton(page)).toBeHidden();
});

test('a card is not charged more than was shown when the coupon is removed elsewhere', async ({
  page,
  backend,
  signIn,
}) => {
  const order = await orderCourt(backend, withCard);
  const ids = { platform_order_id: order.id };
  await backend.callAs(withCard, 'POST /v1/payment/coupon/redeem', { ...ids, code: COUPON.welcome });
  const sent = countPayRequests(page);
  await signIn(withCard);
  await open(page, order.id);
  await expect(text(page, '已享优惠 ¥10.00')).toBeVisible();

  // The screen still shows the reduced price, so the next press would take 1000 cents more than
  // the member has seen.
  await backend.callAs(withCard, 'POST /v1/payment/coupon/remove', ids);
  await payButton(page).click();
  await answerAlert(page, '订单金额已变化');
  await expect(text(page, new RegExp(`^本单扣 ${yuan(order.cents)}`))).toBeVisible();
  // The change is noticed before any payment is sent. The new amount is shown, and it takes a
  // second press to agree to it.
  expect(sent.count).toBe(0);

  await payButton(page).click();
  await answerAlert(page, '订单已支付完成。', '完成');
});

test('the order shows a payment that ends after its screen was left', async ({ page, backend, signIn }) => {
  const order = await orderCourt(backend, withCard);
  // The payment request is held back until leave is called, so the test decides when it ends.
  const { promise: left, resolve: leave } = Promise.withResolvers<void>();
  await page.route('**/v1/payment/pay', (route) => left.then(() => route.continue()));
  await signIn(withCard);
  await page.goto(`/orders/${order.id}`);
  await button(page, /^去支付/).click();
  await payButton(page).click();

  // The order has to be read again while the payment is still held, so the detail first sees it
  // unpaid. The news of the payment must then reach a screen that did not start it.
  const reread = page.waitForResponse(`**/v1/platform/order/${order.id}`);
  await button(page, '返回').filter({ visible: true }).click();
  await reread;
  leave();
  await answerAlert(page, '订单已支付完成。', '完成');
  await expect(text(page, '已支付')).toBeVisible();
});

test('WeChat is cancelled once and then confirmed', async ({ page, backend, signIn }) => {
  const order = await orderCourt(backend, withoutCard);
  await signIn(withoutCard);
  await open(page, order.id);
  await expect(text(page, '暂无可用会员卡')).toBeVisible();

  await payButton(page).click();
  await answerAlert(page, yuan(order.cents), '取消');
  // After a cancelled WeChat dialog the page says that the payment is being confirmed, and the
  // button can still be used for another attempt.
  await answerAlert(page, '支付确认中');

  await payButton(page).click();
  await answerAlert(page, yuan(order.cents), '确认支付');
  await answerAlert(page, '订单已支付完成。', '查看订单');
  await expect(page.getByRole('listitem')).toContainText('已支付');
});

test('a WeChat confirmation after the deadline pays nothing', async ({ page, backend, signIn }) => {
  const order = await orderCourt(backend, withoutCard);
  await signIn(withoutCard);
  await page.clock.install();
  await open(page, order.id);
  await payButton(page).click();
  await expect(page.getByRole('alertdialog')).toContainText('微信支付');

  // The WeChat dialog is open while both clocks pass the deadline. The confirmation comes after
  // that and must end as an expired order.
  await backend.pull('clock-moves', { minutes: 11 });
  await page.clock.fastForward('11:00');
  await answerAlert(page, '微信支付', '确认支付');
  await answerAlert(page, '订单已超时');
  await expect(text(page, '订单已超时取消')).toBeVisible();

  await button(page, '查看订单').click();
  await expect(page.getByRole('listitem')).toContainText('已取消');
  // This works only if the court is free again.
  await orderCourt(backend, withCard);
});

test('a failed load can be repeated, and contracts come before the payment', async ({
  page,
  backend,
  signIn,
}) => {
  const type = CARD_TYPE.withTwoContracts;
  const { order } = await backend.callAs<{ order: { platform_order_id: number } }>(
    withoutCard,
    'POST /v1/platform/card/buy',
    {
      stadium_id: STORE.haidian,
      cards: [{ card_type_id: type, item_id: type * 100 + 1 }],
    },
  );
  // Reading the contracts fails once, so the first load shows the backend's message and the reload
  // gets through.
  await backend.pull('route-fails', { path: '/v1/platform/esign', message: '合同服务繁忙', times: 1 });
  await signIn(withoutCard);
  await open(page, order.platform_order_id);
  await expect(text(page, '合同服务繁忙')).toBeVisible();

  await button(page, '重新加载').click();
  await expect(text(page, '还需签署 2 份合同，全部签完后支付')).toBeVisible();
  await button(page, '去签署合同').click();
  // The order's id goes along to the signing screen, which ties the contracts to this purchase.
  await expect(page).toHaveURL(new RegExp(`/esign\\?.*orderId=${order.platform_order_id}`));
});
