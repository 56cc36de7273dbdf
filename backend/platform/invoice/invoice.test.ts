/*
 * Follows invoice requests from application to decision, and through refunds that come in between.
 * Requests go through the API as a member; decisions, payments and refunds call the rules and the
 * ledger directly, and the outcome is read from the records, the order's status and the member's
 * notices. The tests share one store of data and run in order, so what one leaves invoiced or free
 * matters to the next.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { COURT_ORDER } from '../booking/cast.ts';
import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import {
  confirmPayment,
  defineOrderKind,
  orders,
  paymentOf,
  paymentTypeFor,
  payOrder,
  refundOrder,
} from '../../core/ledger.ts';
import { memberNotices } from '../../core/memberNotices.ts';
import { connect } from '../../testing/connect.ts';
import { KNOWN_COMPANY } from './cast.ts';
import { invoices } from './records.ts';
import { decideInvoice } from './rules.ts';

const member = connect(PEOPLE.regular);
/**
 * Fails the test at once when the order has no payment, instead of sending a request without one.
 */
const paid = (orderId: number) => paymentOf(orders.need(orderId)) ?? assert.fail('unpaid');
const statusOf = async (orderId: number) =>
  (await member(`GET /v1/platform/order/${orderId}`)).invoice_status;

/**
 * The `total_price` sent here has no effect: the route never reads it and takes the amount from
 * the ledger.
 */
const apply = (orderIds: number[], changes = {}, call = member) =>
  call<{ invoice_id: number }>('POST /v1/platform/payment_record/invoice/apply', {
    stadium_id: STORE.chaoyang,
    payment_ids: orderIds.map((id) => paid(id).id),
    invoice_type: 1,
    purchaser_name: KNOWN_COMPANY.title,
    purchaser_number: KNOWN_COMPANY.taxNo,
    total_price: 99_999_900,
    ...changes,
  });

/** Where the newest notice of a rejection leads. */
const noticedLink = () => memberNotices.all().findLast(({ title }) => title === '开票申请未通过')?.link;

const { played, playedEarlier, invoiced, playedByUses, refunded, refundInReview, toRedeem } = COURT_ORDER;

test('a request is refused as a whole for any payment or party that does not fit', async () => {
  // Each row holds the arguments of `apply` and the refusal expected. In the first two the payment
  // exists, but not for this caller at this store.
  const cases: [Parameters<typeof apply>, RegExp][] = [
    [[[played], {}, connect(PEOPLE.rival)], /不存在/],
    [[[played, toRedeem]], /不存在/],
    [[[played, invoiced]], /重复申请/],
    [[[played, playedByUses]], /会员卡抵扣/],
    [[[refunded]], /不能开票/],
    [[[refundInReview], { stadium_id: STORE.haidian }], /正在退款/],
    [[[played], { purchaser_number: '' }], /纳税人识别号/],
    [[[played], { title_type: 'personal', invoice_type: 2 }], /专用发票/],
  ];
  for (const [request, refusal] of cases) await assert.rejects(apply(...request), refusal);
  // No refused request was filed, not even for `played`, the valid half of the mixed ones. The
  // next test needs it free.
  assert.equal(await statusOf(played), 0);
});

test('a merged invoice is for the sum that was paid, and its rejection frees every payment', async () => {
  // `played` is named twice but counted once, as the sum below shows.
  const invoice = invoices.need((await apply([played, playedEarlier, played])).invoice_id);
  assert.equal(invoice.amount, paid(played).cash + paid(playedEarlier).cash);
  assert.equal(invoice.titleNeedsReview, false);
  assert.equal(await statusOf(playedEarlier), 1);

  decideInvoice(invoice, false);
  // Both payments can be invoiced again after the rejection, so the link lists both under the
  // plural `paymentIds`.
  const ids = `${paid(played).id},${paid(playedEarlier).id}`;
  assert.equal(
    noticedLink(),
    `/invoice/apply?sid=${STORE.chaoyang}&paymentIds=${ids}&amount=${invoice.amount}`,
  );
  decideInvoice(invoices.need((await apply([played])).invoice_id), true);
  // Only `played` was asked for again and issued. `playedEarlier` stays free, which the next test
  // relies on.
  assert.deepEqual([await statusOf(played), await statusOf(playedEarlier)], [2, 0]);
});

test('a refund ends a request that is still open, and frees its other payments', async () => {
  await apply([COURT_ORDER.coming, playedEarlier]);
  // The refund reaches the invoice rules through `watchLedger`, which reject the open request
  // without a call from here.
  refundOrder(orders.need(COURT_ORDER.coming), '', 'done');
  assert.deepEqual([await statusOf(COURT_ORDER.coming), await statusOf(playedEarlier)], [0, 0]);
  const { id, cash } = paid(playedEarlier);
  // The refunded payment is left out of the link. One remains, hence the singular `paymentId` and
  // that payment's own amount.
  assert.equal(noticedLink(), `/invoice/apply?sid=${STORE.chaoyang}&paymentId=${id}&amount=${cash}`);
});

test('only money that the business is sure of and still has is invoiced', async () => {
  const sales = defineOrderKind<null>('sale', { line: 'other' });
  const draft = {
    memberId: PEOPLE.regular.id,
    storeId: STORE.chaoyang,
    title: '球',
    amount: 8000,
    detail: null,
  };
  const offline = sales.place(draft);
  const amongMembers = sales.place({ ...draft, line: null });
  const payment = payOrder(offline, {
    method: 'desk',
    typeId: paymentTypeFor(BUSINESS.chenguang, 'cash').id,
  });
  payOrder(amongMembers, { method: 'wechat' });
  // The desk payment is refused for now because nobody has confirmed it; the same order is
  // accepted once `confirmPayment` has run.
  for (const { id } of [offline, amongMembers]) await assert.rejects(apply([id]), /不能开票/);

  confirmPayment(payment, { by: 501 });
  refundOrder(offline, '', 'done', { amount: 3000 });
  // A partial refund lowers the sum without ruling out an invoice: 8000 paid less 3000 returned
  // leaves 5000.
  assert.equal(invoices.need((await apply([offline.id])).invoice_id).amount, 5000);
});
