/*
 * Plays out card histories against one shared ledger and clock, checking what stays on a card
 * after charges, refunds, transfers and leveling. A test sells a card, moves worth off it and
 * compares its status, worth and value with figures worked out by hand. At the default size 1000
 * of worth cost 900 cents, so 100 of worth carry 90 cents. Nothing here turns the clock back, so
 * tests build fresh cards and measure time from the present.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { DAY, dayOf, MINUTE, moveClock, now, today } from '../../core/clock.ts';
import * as ledger from '../../core/ledger.ts';
import { runDueWork } from '../../core/queue.ts';
import '../../testing/connect.ts';
import { openCard, orderCard, topUp, type Sale } from './buying.ts';
import { CARD_TYPE } from './cast.ts';
import { levelCard, penaltyRateOf, refundCard, transferCard } from './moving.ts';
import { payBatchByCard, payByCard } from './paying.ts';
import { cardTypes, type HeldCard } from './records.ts';
import { COOLING_OFF_DAYS, PENALTY_RATE } from './refundTerms.ts';
import { awaitedOn, balanceOf, CARD_STATUS, statusOf, totalOf, valueLeftOf } from './standing.ts';

const memberId = PEOPLE.newcomer.id;
const CASH = { method: 'desk', typeId: ledger.paymentTypeFor(BUSINESS.chenguang, 'cash').id } as const;
const STAFF = { by: 501, approved: true };

/**
 * `paysFor` refuses orders without a line and those of kind 'general'. This kind is neither, and
 * it has no entry in `SCENE_OF_KIND`, so no member price applies and a stored-value card is
 * charged exactly the order's amount.
 */
const goods = ledger.defineOrderKind<null>('goods', { line: 'other' });
const wish = (amount: number, batchId?: number) =>
  goods.place({ memberId, storeId: STORE.chaoyang, title: '商品', amount, batchId, detail: null });

const sizeOf = (worth: number, price: number) => ({
  id: 1,
  name: '定制',
  worth,
  price,
  listPrice: price,
  validDays: 0,
});

/** Unless told otherwise: a general card of 1000 cents that costs 900. */
function sell(
  tender: ledger.Tender,
  sale: Sale = {},
  typeId: number = CARD_TYPE.gold,
  size = sizeOf(1000, 900),
) {
  const { order, card } = orderCard(memberId, cardTypes.need(typeId), size, sale);
  return { order, card, payment: ledger.payOrder(order, tender) };
}

/**
 * Paid at once, whereas a sale with `CASH` leaves the card pending until finance confirms or
 * rejects the payment.
 */
const sold = (sale?: Sale) => sell({ method: 'wechat' }, sale);
/**
 * Worth in the card's unit first, then value in cents.
 */
const leftOn = (card: HeldCard) => [balanceOf(card), valueLeftOf(card)];

test('a card paid offline is good only once finance has found the money, and worth what was found', () => {
  const found = sell(CASH, { gift: 200 });
  const missing = sell(CASH);
  assert.equal(statusOf(found.card), CARD_STATUS.pending);
  assert.throws(() => payByCard(wish(1), found.card.id), /不能用于本订单/);

  ledger.confirmPayment(found.payment, STAFF, { cash: 800 });
  ledger.rejectPayment(missing.payment, STAFF);
  assert.deepEqual(
    [statusOf(found.card), statusOf(missing.card)],
    [CARD_STATUS.inUse, CARD_STATUS.cancelled],
  );
  // The gift adds worth but no value: 1000 + 200 are left to spend, valued at the 800 that finance
  // found instead of the price of 900.
  assert.deepEqual(leftOn(found.card), [1200, 800]);
});

test('a card opens at its first use or on its day, and pays nothing before that day', () => {
  const onUse = sold({ opening: 'first-use' }).card;
  const delayed = sold({ opening: { at: now() + DAY } }).card;
  assert.equal(onUse.openedAt, null);
  payByCard(wish(1), onUse.id);
  assert.notEqual(onUse.openedAt, null);

  assert.throws(() => payByCard(wish(1), delayed.id), /不能用于本订单/);
  moveClock(DAY);
  // `faultOf` looks at `openedAt`, not at the agreed moment, so the passing of the day alone would
  // not let this card pay.
  runDueWork();
  payByCard(wish(1), delayed.id);
});

test('a charge that is taken back leaves a card as it found it, in whatever order', () => {
  // Each use falls on a day of its own, so the day of `openedAt` tells which charge the opening
  // rests on.
  const use = (card: HeldCard) => {
    moveClock(DAY);
    return ledger.orders.need(payByCard(wish(1), card.id).orderId);
  };
  for (const isFirstTakenFirst of [true, false]) {
    const { card } = sold({ opening: 'first-use' });
    const [first, second] = [use(card), use(card)];
    const [next, last] = isFirstTakenFirst ? [first, second] : [second, first];
    ledger.refundOrder(next, '', 'done');
    // Taking back the first use moves the opening to the second; taking back the second leaves it
    // alone, as `openedBy` names the first. Either way it matches the use that remains.
    assert.equal(dayOf(card.openedAt ?? 0), dayOf(ledger.paymentOf(last)?.paidAt ?? 0));
    ledger.refundOrder(last, '', 'done');
    assert.equal(card.openedAt, null);
    use(card);
    assert.ok(card.openedAt);
  }

  const { card } = sold({ opening: 'first-use' });
  openCard(card);
  const { openedAt } = card;
  // The card is already open, so the charge does not put its order in `openedBy`, and the refund
  // has no opening to take back.
  ledger.refundOrder(use(card), '', 'done');
  assert.equal(card.openedAt, openedAt);
});

test('an unused card goes back whole for as long as its contract promises', () => {
  const [unused, used] = [sold().card, sold().card];
  payByCard(wish(1), used.id);
  const rates = () => [unused, used].map((card) => penaltyRateOf(card));
  moveClock(COOLING_OFF_DAYS * DAY - MINUTE);
  assert.deepEqual(rates(), [0, PENALTY_RATE]);
  moveClock(MINUTE);
  assert.deepEqual(rates(), [PENALTY_RATE, PENALTY_RATE]);
  // The period is measured at the time of asking, so a request made within it keeps its zero rate
  // however long approval takes.
  assert.equal(penaltyRateOf(unused, now() - DAY), 0);
});

test('the charges of a card add up to its price, whatever rounding takes from each', () => {
  const { card } = sold();
  // By proportion the charges carry 299.7, 299.7 and 300.6 cents. The last one empties the card
  // and takes whatever value remains, 900 - 299 - 300 = 301, so no cent is lost or left behind.
  const values = [333, 333, 334].map((cents) => payByCard(wish(cents), card.id).card?.value);
  assert.deepEqual(values, [299, 300, 301]);
});

test("a batch is charged whole or not at all, and one card's limit is no other's", () => {
  const limited = sold().card;
  const free = sold().card;
  // `terms` is the card's own copy; were it shared with the card type, `free` would refuse the
  // batch as well.
  limited.terms.dailyLimit = 2;
  const batchId = ledger.newBatchId();
  const [first, , last] = [wish(300, batchId), wish(300, batchId), wish(300, batchId)];
  const dear = wish(300, batchId);

  // Four orders need 1200 of the 1000 on the card. Once `dear` is cancelled the other three need
  // 900, which fits, but they are three uses on one day against a limit of two. Both refusals come
  // before the first charge, so nothing has to be undone.
  assert.throws(() => payBatchByCard(first, free.id), /余额不足/);
  ledger.cancelOrder(dear);
  assert.throws(() => payBatchByCard(first, limited.id), /每日最多/);
  payBatchByCard(last, free.id);
  assert.deepEqual([balanceOf(limited), balanceOf(free), first.state], [1000, 100, 'paid']);
});

test('a card is frozen while a part of it is refunded, and closes with its order when nothing is left', () => {
  const { order, card } = sold();
  assert.throws(() => refundCard(card, '', 'finance', { worth: 1001, amount: 0 }), /剩余储值量/);
  assert.throws(() => refundCard(card, '', 'finance', { worth: 500, amount: 451 }), /超过可退金额/);

  // 500 of worth carry 450 cents, so 360 back leaves a fee of 90. Worth leaves the card only when
  // finance approves; until then the open refund freezes it.
  const [part = assert.fail()] = refundCard(card, '', 'finance', { worth: 500, amount: 360, kind: 'none' });
  assert.deepEqual([statusOf(card), part.fee], [CARD_STATUS.refunding, 90]);
  ledger.reviewInFinance(part, STAFF);
  assert.deepEqual([order.state, ...leftOn(card)], ['paid', 500, 450]);

  payByCard(wish(400), card.id);
  refundCard(card, '', 'done', { worth: 100, amount: 90 });
  assert.deepEqual([order.state, statusOf(card), ...leftOn(card)], ['refunded', CARD_STATUS.deleted, 0, 0]);
});

test('a closed card is good again for what is given back to it, and that can be handed back too', () => {
  const { order, card } = sold();
  const lesson = wish(400);
  payByCard(lesson, card.id);
  refundCard(card, '', 'done', { worth: 600, amount: 400 });
  assert.deepEqual([order.state, statusOf(card)], ['refunded', CARD_STATUS.deleted]);

  // The lesson's 400 of worth and 360 cents return to a closed card. Its sale must become 'paid'
  // again too, since `fundingOf` passes over orders in any other state and the next refund would
  // find no money to return.
  ledger.refundOrder(lesson, '', 'done');
  assert.deepEqual([order.state, statusOf(card), ...leftOn(card)], ['paid', CARD_STATUS.inUse, 400, 360]);
  refundCard(card, '', 'done', { worth: 400, amount: 300 });
  assert.deepEqual([order.state, statusOf(card)], ['refunded', CARD_STATUS.deleted]);
});

test('until finance has found the money of a top-up, the card is worth, spent and refunded as without it', () => {
  const { card } = sold();
  const review = (order: ledger.Order, decide: typeof ledger.rejectPayment) =>
    decide(ledger.paymentOf(order) ?? assert.fail(), STAFF);
  // Only files the request, so a top-up can be decided before `handBack` completes it.
  const askBack = (worth: number, amount: number) =>
    refundCard(card, '', 'finance', { worth, amount })[0] ?? assert.fail();
  const handBack = (refund: ledger.Refund) =>
    ledger.reviewInFinance(refund, STAFF, { via: 'offline', channel: '现金', day: today() });

  const missing = topUp(card, 2000, 500, CASH);
  assert.deepEqual([awaitedOn(card), ...leftOn(card)], [2500, 1000, 900]);
  assert.throws(() => payByCard(wish(1001), card.id), /待财务核验/);
  payByCard(wish(100), card.id);
  const first = askBack(400, 360);
  review(missing, ledger.rejectPayment);
  handBack(first);
  assert.deepEqual(leftOn(card), [500, 450]);

  const found = topUp(card, 2000, 0, CASH);
  const second = askBack(200, 180);
  review(found, ledger.confirmPayment);
  handBack(second);
  // The 200 were asked back when 500 of worth held 450 cents, so they take 180 of value. Priced
  // after the top-up, at 2450 cents for 2500, they would take 196.
  assert.deepEqual(leftOn(card), [2300, 2270]);

  // The latest money goes back first. The top-up returns its full 2000 with floor(2300 * 2000 /
  // 2200) = 2090 of the worth; the sale returns the other 200 with the remaining 210 and bears the
  // whole fee, 2270 - 2200 = 70.
  const refunds = refundCard(card, '', 'done', { worth: 2300, amount: 2200 });
  assert.deepEqual(
    refunds.map(({ amount, worth, fee }) => [amount, worth, fee]),
    [
      [2000, 2090, 0],
      [200, 210, 70],
    ],
  );
  assert.deepEqual([statusOf(card), ...leftOn(card)], [CARD_STATUS.deleted, 0, 0]);
});

test('a card that another card paid for is not refunded, for its whole charge would return', () => {
  const { order, card } = orderCard(memberId, cardTypes.need(CARD_TYPE.courtUses), sizeOf(10, 500));
  payByCard(order, sold().card.id);
  // The new card is valued at what the paying card gave up, 450 cents for 500 of worth, not at its
  // price.
  assert.deepEqual(leftOn(card), [10, 450]);
  assert.throws(() => refundCard(card, '', 'done', { worth: 10, amount: 0 }), /没有可退的收款/);
});

test('a transfer makes a card without an order, of no more value than was given up', () => {
  const { card } = sold();
  const transfer = {
    worth: 500,
    toMemberId: PEOPLE.rival.id,
    type: cardTypes.need(CARD_TYPE.courtUses),
    by: 501,
  };
  assert.throws(() => transferCard(card, { ...transfer, item: sizeOf(4, 451) }), /不能高于/);
  // The old card loses the full 450 cents its 500 carried; the 50 that the new price falls short
  // are the fee.
  const received = transferCard(card, { ...transfer, item: sizeOf(4, 400) });
  assert.deepEqual(
    [leftOn(card), leftOn(received), statusOf(received)],
    [[500, 450], [4, 400], CARD_STATUS.inUse],
  );
});

test('leveling sets the figures of any card, also of one that has run down by the day', () => {
  const stored = sold().card;
  const timed = sell({ method: 'wechat' }, {}, CARD_TYPE.playMonths, sizeOf(30, 900)).card;
  payByCard(wish(400), stored.id);
  moveClock(10 * DAY);
  assert.deepEqual(leftOn(timed), [20, 600]);
  for (const card of [stored, timed]) {
    // The movement holds differences, so the same target takes 950 off the total of `stored` and
    // adds 20 to that of `timed`.
    levelCard(card, { total: 50, worth: 25, value: 700 }, 501);
    assert.deepEqual([totalOf(card), ...leftOn(card)], [50, 25, 700]);
  }
});
