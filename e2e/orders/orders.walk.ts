/*
 * Walks through the life of an order in the browser: paying, cancelling, refunding, deleting,
 * redeeming, reselling and invoicing. Orders are mostly made through the API before sign-in, and
 * the backend's clock is then moved to bring them near their start or past a deadline. Several
 * tests change an order behind the page's back, between two clicks, to see how the page copes with
 * what it no longer knows. Rows are found by order number, so tests can hold several orders at
 * once.
 */
import type { Locator, Page } from '@playwright/test';

import { COURT_ORDER } from '../../backend/platform/booking/cast.ts';
import { MINUTE } from '../../backend/core/clock.ts';
import { FREE_CANCEL_HOURS } from '../../backend/core/ledger.ts';
import { LESSON_ORDER } from '../../backend/platform/course/cast.ts';
import { answerAlert, button, expect, PEOPLE, STORE, tab, TABLET, test, text } from '../testing/test.ts';
import { moveBefore, orderCourt, paidCourt, yuan, type CourtOrder } from './courtOrder.ts';

const member = PEOPLE.newcomer;

/** The number of hours in the text is the one that the platform enforces. */
const refundTerms = `开场前 ${FREE_CANCEL_HOURS} 小时以上取消`;

const row = (page: Page, order: CourtOrder) => page.getByRole('listitem').filter({ hasText: order.no });

/**
 * Takes the request as far as its confirmation and leaves the answer to the caller, since that
 * depends on the time left. The dialog must show the order's own amount, directly followed by the
 * terms.
 */
async function askRefund(page: Page, order: CourtOrder) {
  await button(row(page, order), '申请退款').click();
  const whole = `整笔订单（${yuan(order.cents)}）都会取消。`;
  await answerAlert(page, whole + refundTerms, '申请退款');
}

test('a refund is automatic if asked for early, reviewed if later, and in the end refused', async ({
  page,
  backend,
  signIn,
}) => {
  const soon = await paidCourt(backend, member, { daysAhead: 2 });
  const later = await paidCourt(backend, member, { daysAhead: 5 });
  const missed = await paidCourt(backend, member, { daysAhead: 3 });
  // The courts are booked for the same hour, so 5 hours before the first it is 29 hours to the one
  // a day later and 77 to the one three days later. The one 77 hours away is refunded
  // automatically, while the one 5 hours away has to wait for approval.
  await moveBefore(backend, soon, 5);
  await signIn(member);
  await page.goto('/orders');

  await askRefund(page, later);
  await answerAlert(page, '符合自动退款条件');
  await expect(row(page, later)).toContainText('退款处理中');

  await askRefund(page, soon);
  await answerAlert(page, '审核通过后原路退回');
  await expect(row(page, soon)).toContainText('退款等商家审核');

  // The refund needs both approvals, the store's and then that of finance, before it is expected
  // under the refunded orders.
  await backend.pull('store-reviews-refund', { orderId: soon.id, approved: true });
  await backend.pull('finance-reviews-refund', { orderId: soon.id, approved: true });
  // This moves the clock on by 28 hours, to one hour before the start, when cancelling online is
  // refused.
  await moveBefore(backend, missed, 1);
  await askRefund(page, missed);
  await answerAlert(page, '无法取消已超过可取消时间，暂不支持线上取消，请联系场馆处理。');

  await tab(page, '已退款').click();
  // Given a list, the matcher wants just as many items in this order, so the refused order cannot
  // be among them.
  await expect(page.getByRole('listitem')).toContainText([later.no, soon.no]);
  await expect(row(page, missed)).toBeHidden();

  // From one hour before the start, 180 minutes lead to two hours after it, when the booked hour
  // is over.
  await backend.pull('clock-moves', { minutes: 180 });
  await page.goto(`/orders/${missed.id}`);
  await button(page, '投诉建议').click();
  await expect(page).toHaveURL(/complaint\?sid=\d+/);
});

test('a refund is reported as made, even if the list was out of date or the reply was lost', async ({
  page,
  backend,
  signIn,
}) => {
  const stale = await orderCourt(backend, member);
  const lost = await paidCourt(backend, member, { daysAhead: 4 });
  await signIn(member);
  await page.goto('/orders');

  await button(row(page, stale), '取消').click();
  // The payment arrives while the cancel dialog is open, so the page confirms a cancellation of
  // what is by now a paid order. The outcome has to be told as a refund.
  await backend.pull('customer-pays', { orderId: stale.id });
  await answerAlert(page, '确定取消该订单吗？', '取消订单');
  await answerAlert(page, '退款申请已提交');
  await expect(row(page, stale)).toContainText('退款处理中');

  await askRefund(page, lost);
  await answerAlert(page, '退款申请已提交');
  await expect(row(page, lost)).toContainText('退款处理中');
});

test('an order whose refund was asked for elsewhere shows it after the refusal', async ({
  page,
  backend,
  signIn,
}) => {
  const order = await paidCourt(backend, member, { daysAhead: 4 });
  await signIn(member);
  await page.goto(`/orders/${order.id}`);
  await button(page, '申请退款').click();
  // The refund is asked for by API while the dialog is open, which makes the page's own request
  // the second one. After the refusal the detail must show the refund under way.
  await backend.callAs(member, 'POST /v1/platform/order/cancel', { order_id: order.id });
  await answerAlert(page, refundTerms, '申请退款');
  await answerAlert(page, '取消失败退款申请已提交，请勿重复申请');
  await expect(text(page, '退款处理中，几分钟内原路退回')).toBeVisible();
});

test('a cancelled order can be deleted, and stays away', async ({ page, backend, signIn }) => {
  const order = await orderCourt(backend, member);
  // The first load of the list fails once, so the order can only appear after the reload button is
  // used.
  await backend.pull('route-fails', { path: '/v1/platform/order/list', message: '服务器开小差了', times: 1 });
  await signIn(member);
  await page.goto('/orders');
  await button(page, '重新加载').click();
  await expect(row(page, order)).toContainText(/剩余 \d\d:\d\d 未支付将自动取消/);

  await button(page, '取消').click();
  await answerAlert(page, '确定取消该订单吗？', '取消订单');
  await answerAlert(page, '订单已取消');
  await button(page, '删除').click();
  await answerAlert(page, '删除后该订单将不再显示', '删除');
  await expect(text(page, '暂无订单')).toBeVisible();

  // The reload shows that the deletion is kept by the backend and not just on the screen.
  await page.reload();
  await expect(text(page, '暂无订单')).toBeVisible();
});

test('the pay deadline runs out on the detail', async ({ page, backend, signIn }) => {
  const order = await orderCourt(backend, member);
  await signIn(member);
  // The clock has to be installed before the page loads, so that the page's timers run on it.
  await page.clock.install();
  await page.goto(`/orders/${order.id}`);
  await expect(button(page, `去支付 ${yuan(order.cents)}`)).toBeEnabled();

  // The clock is stopped a moment later, before the order is read again.
  await page.clock.pauseAt(Date.now() + 1000);
  // Eleven minutes are more than the order has for payment. Backend and page are moved by the same
  // amount, so they agree that the time is up.
  await backend.pull('clock-moves', { minutes: 11 });
  await page.clock.setSystemTime(Date.now() + 11 * 60_000);
  // Setting the time fires no timers. Running one second lets the countdown notice the new time.
  await page.clock.runFor(1000);
  await expect(text(page, '已超过支付时限，订单正在自动取消')).toBeVisible();
  await expect(button(page, '已超时')).toBeDisabled();

  // With its timers running again, the page can find out that the order was cancelled.
  await page.clock.resume();
  await expect(text(page, '已取消')).toBeVisible();
  await expect(button(page, '取消订单')).toBeHidden();
});

test('an order is timed by the backend: on a phone that is fast it can be paid, and both countdowns agree', async ({
  page,
  backend,
  signIn,
}) => {
  const order = await orderCourt(backend, PEOPLE.rival);
  // The tablet's width puts list and detail side by side, so both countdowns can be read at once.
  await page.setViewportSize(TABLET);
  await signIn(PEOPLE.rival);
  // Twelve minutes are more than the time for payment, so a page that trusted its own clock would
  // show the order as expired. The pause below is set at 13 minutes because the clock can only be
  // paused at a time still ahead of it.
  await page.clock.install({ time: Date.now() + 12 * MINUTE });
  await page.goto('/orders');
  await tab(page, '待支付').click();
  await text(row(page, order), order.no).click();

  const inRow = row(page, order).getByText(/^剩余/);
  const inDetail = text(page, /^请在 .+ 内完成支付/);
  await expect(inDetail).toBeVisible();
  const timeIn = async (line: Locator) => /\d\d:\d\d/.exec(await line.innerText())?.[0];
  // The clock stands still during each comparison, each time at another part of a second.
  await page.clock.pauseAt(Date.now() + 13 * MINUTE);
  // Four runs of 300 ms make 1.2 seconds, so at least one change of the second falls between the
  // comparisons.
  for (let count = 0; count < 4; count++) {
    await page.clock.runFor(300);
    await expect.poll(async () => (await timeIn(inRow)) === (await timeIn(inDetail))).toBe(true);
  }
  await page.clock.resume();

  await button(page, `去支付 ${yuan(order.cents)}`).click();
  await button(page, '确认支付').click();
  await answerAlert(page, '订单已支付完成。', '查看订单');
  await expect(row(page, order)).toContainText('已支付');
});

test('a lost reload leaves the order on the screen; a stranger never sees it', async ({
  page,
  backend,
  signIn,
}) => {
  const order = await orderCourt(backend, member);
  await signIn(member);
  await page.goto(`/orders/${order.id}`);
  await button(page, /^去支付/).click();
  await expect(text(page, '选择支付方式')).toBeVisible();

  // The failure is set up while the payment screen is open, so it hits the reading of the order on
  // the way back.
  await backend.pull('route-fails', { path: `/v1/platform/order/${order.id}`, times: 1 });
  const lost = page.waitForResponse((reply) => reply.status() >= 400);
  // The screen underneath may still be in the document with a back button of its own, so the
  // visible one is picked.
  await button(page, '返回').filter({ visible: true }).click();
  // Waiting for the end of the failed reply makes sure that the page has met the failure before
  // the order is looked for.
  await (await lost).finished();
  await button(page, '取消订单').click();
  await answerAlert(page, '确定取消该订单吗？', '再想想');
  await expect(text(page, order.no)).toBeVisible();

  // This order belongs to another member, and the answer is the same as for one that does not
  // exist.
  await page.goto(`/orders/${COURT_ORDER.coming}`);
  await expect(text(page, '订单不存在或已删除')).toBeVisible();
});

test('a visit is confirmed on site', async ({ page, signIn }) => {
  await signIn(PEOPLE.regular);
  await page.goto(`/orders/${COURT_ORDER.toRedeem}`);
  await button(page, '确认兑换').click();
  await answerAlert(page, '不可撤销', '确认兑换');
  await expect(text(page, '兑换时间')).toBeVisible();
  // One pattern covers both buttons: after the visit is confirmed it can be neither confirmed
  // again nor refunded.
  await expect(button(page, /确认兑换|申请退款/)).toHaveCount(0);
});

test('a lesson shows what its card paid, and a place can be offered and taken back', async ({
  page,
  signIn,
}) => {
  await signIn(PEOPLE.regular);
  await page.goto(`/orders/${LESSON_ORDER.comingByCard}`);
  await expect(text(page, '课时抵扣')).toBeVisible();

  await page.goto(`/orders/${LESSON_ORDER.resellable}`);
  await button(page, '申请代卖').click();
  await answerAlert(page, '挂出后名额仍是你的', '确认代卖');
  await answerAlert(page, '已挂出代卖');
  await expect(text(page, '代卖中，等有人接手')).toBeVisible();

  // Taking the offer back must bring the first button back, so the place can be offered again.
  await button(page, '取消代卖').click();
  await answerAlert(page, '照常上课', '取消代卖');
  await expect(button(page, '申请代卖')).toBeVisible();
});

test('completed orders of one store share an invoice', async ({ page, backend, signIn }) => {
  const elsewhere = await paidCourt(backend, member, { daysAhead: 2, storeId: STORE.haidian });
  const first = await paidCourt(backend, member, { daysAhead: 2 });
  const second = await paidCourt(backend, member, { daysAhead: 3 });
  const coming = await paidCourt(backend, member, { daysAhead: 5 });
  // Five hours before the order of day 5, those of days 2 and 3 are over and count as completed,
  // while this one does not.
  await moveBefore(backend, coming, 5);
  await signIn(member);
  await page.goto('/orders');
  await tab(page, '已完成').click();

  // The order of the other store comes last, so its click is the one refused. The first two stay
  // chosen, and the total below is theirs alone.
  for (const order of [first, second, elsewhere]) await row(page, order).getByRole('checkbox').click();
  await answerAlert(page, '不能合开一张');
  await expect(row(page, coming)).toBeHidden();
  await expect(text(page, `合计 ${yuan(first.cents + second.cents)}`)).toBeVisible();
  await button(page, '合并开发票').click();
  // The comma between the two ids may be encoded in the address.
  await expect(page).toHaveURL(/\/invoice\/apply\?.*paymentIds=\d+(,|%2C)\d+/);
});

test('on a wide window the list and the detail beside it follow each other', async ({
  page,
  backend,
  signIn,
}) => {
  const paid = await paidCourt(backend, member);
  const unpaid = await orderCourt(backend, member, { daysAhead: 4 });
  const pane = page.getByRole('region', { name: '详情' });
  await page.setViewportSize(TABLET);
  await signIn(member);
  await page.goto('/orders');

  // No row has been clicked: the pane shows the unpaid order by itself. Cancelling it there has to
  // give its row the delete button.
  await button(pane, '取消订单').click();
  await answerAlert(page, '确定取消该订单吗？', '取消订单');
  await answerAlert(page, '订单已取消');
  await button(row(page, unpaid), '删除').click();
  await answerAlert(page, '删除订单', '删除');
  // Once the shown order is deleted, the pane must move on to the one that is left.
  await expect(text(pane, paid.no)).toBeVisible();

  await askRefund(page, paid);
  await answerAlert(page, '退款申请已提交');
  await expect(text(pane, '退款处理中，几分钟内原路退回')).toBeVisible();
  // Beside the list, the detail is shown without leaving the list's address.
  await expect(page).toHaveURL('/orders');
});
