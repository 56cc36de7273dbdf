/*
 * Calls the routes for payments, refunds and receipts as staff and as a member, then checks the
 * answers and what the ledger, cards and notices hold afterwards. The tests work on seeded records
 * named in the cast modules and change them as they go. The listing test stands first and expects
 * the transfer to be still unconfirmed; the last one makes the finance person leave, so a new test
 * fits best between them, with a record of its own.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, type Person } from '../../core/cast.ts';
import { MINUTE, moveClock, today } from '../../core/clock.ts';
import { failRefund, orders, paymentTypeFor, refunds } from '../../core/ledger.ts';
import { staffMembers, staffOf } from '../../core/staff.ts';
import { inboxOf, notices } from '../../core/staffNotices.ts';
import { sumOf } from '../../core/sums.ts';
import { COURT_ORDER } from '../../platform/booking/cast.ts';
import { levelCard } from '../../platform/cards/moving.ts';
import { heldCards } from '../../platform/cards/records.ts';
import { cardDetailOnWire } from '../../platform/cards/wire.ts';
import { orderToWire } from '../../platform/orders/wire.ts';
import { connect, connectStaff } from '../../testing/connect.ts';
import { ADVISOR, PAYMENT, REFUND } from './cast.ts';
import { RECEIPT, receiptNoOf } from './general/cast.ts';
import type { paymentDetailToWire } from './paymentWire.ts';
import type { refundDetailToWire } from './refundWire.ts';

const finance = connectStaff(PEOPLE.finance);
const manager = connectStaff(PEOPLE.manager);
const stranger = connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.feiyu });

const PAYMENTS = '/api/finance/payments';
const REFUNDS = '/api/finance/refunds';

/**
 * Typed by the mapper that builds the answer, so a renamed field fails type checking here.
 */
const paymentInfo = (id: number) =>
  finance<ReturnType<typeof paymentDetailToWire>>(`GET ${PAYMENTS}/${id}/info`);
const refundInfo = (id: number) =>
  finance<ReturnType<typeof refundDetailToWire>>(`GET ${REFUNDS}/${id}/info`);

/**
 * The address must already hold a question mark, because the page size is appended with an
 * ampersand; that is why the unfiltered case ends in a bare one.
 */
async function listed(address: string, call = finance) {
  const { list } = await call<{ list: { id: number; amount: number }[] }>(`GET ${address}&pageSize=9999`);
  return list;
}

test('each filter keeps what it names and drops the rest', async () => {
  // Names are encoded twice: reading the query undoes the outer layer, and the filter compares the
  // inner one. A space is sent as %2520 and reaches the filter as %20, and a comma inside a name
  // could not split it.
  const names = encodeURIComponent(['POS 刷卡', '现金'].map(encodeURIComponent).join(','));
  const days = `dateStart=${today()}&dateEnd=${today()}`;
  // Both ids are needed: a filter that is ignored keeps the dropped one, and a filter that matches
  // nothing loses the kept one.
  const cases: [address: string, kept: number, dropped: number][] = [
    [`${PAYMENTS}?`, PAYMENT.transfer, PAYMENT.rejected],
    [`${PAYMENTS}?status=4`, PAYMENT.rejected, PAYMENT.transfer],
    [`${PAYMENTS}?reviewStatus=2`, PAYMENT.confirmed, PAYMENT.transfer],
    [`${PAYMENTS}?provider=alipay`, PAYMENT.invoiced, PAYMENT.confirmed],
    [`${PAYMENTS}?methodName=${names}`, PAYMENT.confirmed, PAYMENT.transfer],
    [`${PAYMENTS}?cardKind=edu_card`, PAYMENT.transfer, PAYMENT.neverCame],
    [`${PAYMENTS}?orderTypes=card,edu_card`, PAYMENT.neverCame, PAYMENT.cashElsewhere],
    [`${PAYMENTS}?advisorId=${staffOf(ADVISOR).id}`, PAYMENT.transfer, PAYMENT.cashElsewhere],
    [`${PAYMENTS}?keyword=1162045`, PAYMENT.transfer, PAYMENT.neverCame],
    [`${PAYMENTS}?stadiumId=2,3`, PAYMENT.cashElsewhere, PAYMENT.transfer],
    [`${PAYMENTS}?${days}`, PAYMENT.transfer, PAYMENT.confirmed],
    [`${PAYMENTS}?dateBasis=review&dateStart=${today(-8)}`, PAYMENT.confirmed, PAYMENT.transfer],
    [`${REFUNDS}?status=4`, REFUND.atStore, REFUND.processing],
    [`${REFUNDS}?statusGroup=processing`, REFUND.processing, REFUND.done],
    [`${REFUNDS}?outcome=rejected`, REFUND.refused, REFUND.failed],
    [`${REFUNDS}?outcome=channel_failed`, REFUND.failed, REFUND.refused],
    [`${REFUNDS}?refundType=card`, REFUND.ofCard, REFUND.atStore],
    [`${REFUNDS}?refundChannel=cash`, REFUND.ofCash, REFUND.atStore],
    [`${REFUNDS}?dateBasis=completed&dateEnd=${today()}`, REFUND.done, REFUND.atStore],
  ];
  for (const [address, kept, dropped] of cases) {
    const ids = (await listed(address)).map(({ id }) => id);
    assert.deepEqual([ids.includes(kept), ids.includes(dropped)], [true, false], address);
  }
});

test('the waiting count is the length of its list, for a business and for a store', async () => {
  for (const call of [finance, manager, stranger]) {
    const { pending, amount } = await call(`GET ${PAYMENTS}/pending-count`);
    // Status 2 with review status 1 must select the same payments that the pending count gathers
    // through its own index.
    const list = await listed(`${PAYMENTS}?status=2&reviewStatus=1`, call);
    assert.deepEqual([pending, amount], [list.length, sumOf(list, (row) => row.amount)]);
  }
});

test('records are kept from other stores, other businesses and staff without the right', async () => {
  // Records outside the caller's stores are answered as not found, while the advisor below, who
  // lacks the right itself, gets 403.
  await assert.rejects(manager(`GET ${PAYMENTS}/${PAYMENT.cashElsewhere}/info`), { status: 404 });
  await assert.rejects(stranger(`GET ${REFUNDS}/${REFUND.done}/info`), { status: 404 });
  const [invoice] = (await paymentInfo(PAYMENT.invoiced)).invoices;
  await assert.rejects(stranger(`GET /api/finance/invoices/${invoice?.id}`), { status: 404 });
  // The manager may review payments and can reach this one, but it is reserved for a named
  // confirmer. The last test repeats the call once that person has left.
  await assert.rejects(manager(`POST ${PAYMENTS}/${PAYMENT.forFinanceOnly}/review`, {}), /指定的到账确认人/);
  for (const list of [PAYMENTS, REFUNDS]) {
    await assert.rejects(connectStaff(PEOPLE.advisor)(`GET ${list}`), { status: 403 });
  }
});

test('a confirmation logs its corrections, opens the card, and is the last word', async () => {
  const review = `POST ${PAYMENTS}/${PAYMENT.transfer}/review`;
  // A refused correction must leave the payment open, or the confirmation that follows would fail.
  await assert.rejects(finance(review, { provider: 'wechat' }), /只能改为线下收款方式/);
  // The sum is in fen: 400_000 is 4,000 yuan, down from 4,080.
  await finance(review, { amount: 400_000, paymentTypeId: paymentTypeFor(BUSINESS.chenguang, 'pos').id });
  await assert.rejects(manager(review, { amount: 1 }), /已处理/);
  await assert.rejects(
    manager(`POST ${PAYMENTS}/${PAYMENT.transfer}/reject-review`, { reason: '无' }),
    /已处理/,
  );

  const { amount, cards, operationLogs, orderId } = await paymentInfo(PAYMENT.transfer);
  assert.deepEqual([amount, cards[0]?.status, cards[0]?.surplusAmount], [400_000, 2, 400_000]);
  const card = cardDetailOnWire(heldCards.need(cards[0]?.id ?? 0));
  const order = orderToWire(orders.need(orderId));
  // The corrected sum has to reach the sale, the member's view of the card and the order alike,
  // whose amount less its discount must also come to 400_000.
  assert.deepEqual(
    [cards[0]?.salesAmount, card.sales_amount, order.actual_amount, order.amount - order.discount_amount],
    [400_000, 400_000, 400_000, 400_000],
  );
  // The first line is the taking of the money, which is built from the payment itself; what
  // remains is one entry that holds both corrections.
  assert.deepEqual(
    operationLogs.slice(1).map(({ detail }) => detail),
    [{ content: '实收金额：4,080.00 元 → 4,000.00 元；收款方式：对公转账 → POS 刷卡' }],
  );
});

test('a rejection cancels the card and tells the advisor once', async () => {
  await finance(`POST ${PAYMENTS}/${PAYMENT.neverCame}/reject-review`, { reason: '银行没有这笔到账' });
  const { status, reviewStatus, cards } = await paymentInfo(PAYMENT.neverCame);
  assert.deepEqual([status, reviewStatus, cards[0]?.status], [4, 3, -1]);
  // Counting over the whole inbox relies on the seed giving this advisor no notice of the same
  // title.
  assert.equal(inboxOf(staffOf(ADVISOR)).filter(({ title }) => title === '收款被驳回').length, 1);
});

test('a refund that a member asks for is announced to the store, and then to finance', async () => {
  const { title } = orders.need(COURT_ORDER.soon);
  // Notices from this id on were sent during the test, which keeps seeded ones out of the counts.
  const before = notices.nextId;
  const announced = (person: Person) =>
    inboxOf(staffOf(person))
      .filter(({ id }) => id >= before)
      .filter(({ content }) => content.includes(`林晓雨的「${title}」申请退款`)).length;

  await connect(PEOPLE.regular)('POST /v1/platform/order/cancel', { order_id: COURT_ORDER.soon });
  // Finance hears nothing until the store has approved, and that approval does not tell the
  // manager a second time.
  assert.deepEqual([announced(PEOPLE.manager), announced(PEOPLE.finance)], [1, 0]);
  const refund = refunds.find(({ orderId }) => orderId === COURT_ORDER.soon);
  await manager(`POST ${REFUNDS}/${refund?.id}/store-review`, { approve: true });
  assert.deepEqual([announced(PEOPLE.manager), announced(PEOPLE.finance)], [1, 1]);
});

test('a payout that fails is told to finance, and its order stays on its way back until they try again', async () => {
  const member = connect(PEOPLE.regular);
  const orderId = COURT_ORDER.coming;
  const read = async () => {
    const order = await member(`GET /v1/platform/order/${orderId}`);
    return [order.status, order.refund_pending, order.refund_review];
  };
  await member('POST /v1/platform/order/cancel', { order_id: orderId });
  const refund = refunds.find((each) => each.orderId === orderId) ?? assert.fail('no refund');
  assert.deepEqual(await read(), [2, true, false]);

  // The failure is put in by hand through the ledger. The order keeps status 2 and stays pending;
  // of the three values only refund_review changes.
  failRefund(refund, '商户账户余额不足');
  assert.deepEqual(await read(), [2, true, true]);
  const [notice] = inboxOf(staffOf(PEOPLE.finance));
  assert.match(notice?.content ?? '', /没有打款成功：商户账户余额不足/);
  // A failed payout still counts as a refund under way, so the member cannot ask again.
  await assert.rejects(member('POST /v1/platform/order/cancel', { order_id: orderId }), /勿重复申请/);

  await finance(`POST ${REFUNDS}/${refund.id}/approve`, {
    method: 2,
    refundChannel: '微信',
    refundDate: today(),
  });
  assert.deepEqual(await read(), [4, false, false]);
});

test('an approval that does not fit the refund changes nothing', async () => {
  // Valid by itself, so a refusal below comes from the one thing that a case spoils, such as a day
  // that does not exist or one after today, or from the refund's own state.
  const offline = { method: 2, refundChannel: '现金', refundDate: today() };
  const cases: [id: number, body: object, words: RegExp][] = [
    [REFUND.atStore, { method: 1 }, /先完成门店审核/],
    [REFUND.ofCash, { method: 1 }, /不能原路退回/],
    [REFUND.ofCash, { ...offline, refundDate: '2026-02-30' }, /日期/],
    [REFUND.ofCash, { ...offline, refundDate: today(1) }, /日期/],
    [REFUND.noPayout, { method: 1 }, /无需实际退款/],
    [REFUND.toBank, offline, /打款凭证/],
    [REFUND.refused, { method: 1 }, /已被门店驳回/],
    [REFUND.done, offline, /已处理/],
  ];
  for (const [id, body, words] of cases) {
    // Read again for each case and compared whole, so a partial write before the refusal would
    // show.
    const before = await refundInfo(id);
    await assert.rejects(finance(`POST ${REFUNDS}/${id}/approve`, body), words);
    assert.deepEqual(await refundInfo(id), before);
  }
});

test("a refusal can be taken back: the store's by the store, a card's while the card still holds it", async () => {
  await manager(`POST ${REFUNDS}/${REFUND.refused}/approve`, { method: 1 });
  const { status, managerReview } = await refundInfo(REFUND.refused);
  assert.deepEqual([status, managerReview?.approve], [1, true]);

  const reject = () => finance(`POST ${REFUNDS}/${REFUND.noPayout}/reject`, { auditRemark: '再核对' });
  const retry = () => finance(`POST ${REFUNDS}/${REFUND.noPayout}/approve`, { method: 2 });
  const card = heldCards.need(refunds.need(REFUND.noPayout).snapshot?.cardId ?? 0);
  // Sets the card to a known balance at 5,000 a unit: 9 units leave 45_000 and 10 leave 50_000.
  // The refund needs the tenth unit, so 9 is refused and 10 passes.
  const leave = (worth: number) =>
    levelCard(card, { total: 10, worth, value: worth * 5000 }, staffOf(ADVISOR).id);
  await reject();
  await assert.rejects(reject(), /已处理/);
  leave(9);
  await assert.rejects(retry(), /剩余储值量/);
  leave(10);
  await retry();
  assert.equal((await refundInfo(REFUND.noPayout)).status, 2);
});

test('a card is refunded once, in the yuan that finance reads', async () => {
  const approve = () => finance(`POST ${REFUNDS}/${REFUND.ofCard}/approve`, { method: 1 });
  const before = (await refundInfo(REFUND.ofCard)).refundCalculation;
  await approve();
  // The clock has not moved yet, so this shows that a second approval is refused straight after
  // the first.
  await assert.rejects(approve(), /已处理/);
  moveClock(3 * MINUTE);
  const { status, amount, handlingFee, refundCalculation } = await refundInfo(REFUND.ofCard);
  // Of 200_000 fen handed back, 160_000 is paid out and 40_000 is kept as the fee; the worth,
  // 2000, is in yuan.
  assert.deepEqual(
    [status, amount, handlingFee, before?.snapshot?.originalWorth],
    [2, 160_000, 40_000, 2000],
  );
  // The card loses the full 200_000, fee included.
  assert.equal(refundCalculation?.card.surplusAmount, (before?.card.surplusAmount ?? 0) - 200_000);
  // Refunded worth is added back onto the card's total here, so the figure still tells what was
  // bought.
  assert.equal(refundCalculation?.card.purchaseWorth, 3000);
  assert.equal(orderToWire(orders.need(refunds.need(REFUND.ofCard).orderId)).status_text, '部分退款');
});

test('a receipt whose cash never came still names its payment, but no refund', async () => {
  const route = '/api/finance/general-receipts';
  const read = async () => {
    const [receipt] = await manager<{ status: number; paymentId?: number; refundStatus?: number }[]>(
      `GET ${route}?keyword=${receiptNoOf(RECEIPT.waiting)}`,
    );
    return [receipt?.status, receipt?.paymentId, receipt?.refundStatus];
  };
  const paymentTypeId = paymentTypeFor(BUSINESS.chenguang, 'cash').id;
  await manager(`POST ${route}/${RECEIPT.waiting}/collect`, { paymentTypeId });
  const [, paymentId] = await read();
  await finance(`POST ${PAYMENTS}/${paymentId}/reject-review`, { reason: '少了一笔现金' });
  assert.deepEqual(await read(), [2, paymentId, undefined]);
  // The comparison above would also hold with the id undefined on both sides.
  assert.ok(paymentId);
});

test('money that only somebody who left could confirm is confirmed by others', async () => {
  // With the finance person gone, the very call that was refused to the manager earlier has to go
  // through.
  staffMembers.update(staffOf(PEOPLE.finance), { state: 'left' });
  await manager(`POST ${PAYMENTS}/${PAYMENT.forFinanceOnly}/review`, {});
});
