/*
 * Sells cards, discounts them at the checkout and tops them up, mostly through the routes that
 * staff call, and then looks at the stored records. Payments are confirmed or rejected straight in
 * the ledger, to show when money turns into balance. Balances and order counts are compared with
 * what was read beforehand, so the tests do not depend on the seeded figures.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, CHANNEL, PEOPLE, STORE } from '../../../core/cast.ts';
import { today } from '../../../core/clock.ts';
import {
  amountDue,
  confirmPayment,
  orders,
  paymentOf,
  paymentTypeFor,
  rejectPayment,
  type Channel,
} from '../../../core/ledger.ts';
import { logOf } from '../../../core/log.ts';
import { memberFiles } from '../../../core/memberFiles.ts';
import { staffOf } from '../../../core/staff.ts';
import { COURT_ORDER } from '../../../platform/booking/cast.ts';
import { CARD, CARD_TYPE } from '../../../platform/cards/cast.ts';
import { heldCards } from '../../../platform/cards/records.ts';
import { awaitedOn, balanceOf } from '../../../platform/cards/standing.ts';
import { contractsOf, signContract } from '../../../platform/esign/contracts.ts';
import { contractHtml, SAMPLE_SIGNATURE } from '../../../platform/esign/document.ts';
import { connect, connectStaff } from '../../../testing/connect.ts';
import { MEMBER } from '../../members/cast.ts';

const manager = connectStaff(PEOPLE.manager);
const advisor = connectStaff(PEOPLE.advisor);

/**
 * An item's id is built from that of its type: type 11 has 1101 as its first item.
 */
const firstItemOf = (typeId: number) => typeId * 100 + 1;

/** 12 lessons for ¥2,160: at least ¥1,944, or ¥144 a lesson. */
const LESSONS = {
  memberId: MEMBER.keen.id,
  stadiumId: STORE.chaoyang,
  cardTypeId: firstItemOf(CARD_TYPE.lessons),
  openMethod: 2,
};

/**
 * Lays the terms over `LESSONS`, so a case names only what differs from a plain sale. The manager
 * sells unless another caller is given.
 */
async function sell(terms: object, by = manager) {
  const reply = await by<Record<'card' | 'order', { id: number }>>('POST /api/cards/sell-with-contract', {
    ...LESSONS,
    ...terms,
  });
  // The reply holds only ids and the order number, so the records are fetched to let tests see
  // what was stored.
  return { card: heldCards.need(reply.card.id), order: orders.need(reply.order.id) };
}

test('a sale beyond what staff may give is refused, and leaves no order', async () => {
  // One of the cases below needs a buyer whose state is not normal.
  memberFiles.update(memberFiles.need(MEMBER.double.id), { state: 'blacklisted' });
  const before = orders.all().length;
  // The price cases miss by one cent. 216,000 − 21,601 leaves 194,399, under the floor of 194,400,
  // and 20 lessons at 14,400 each need 288,000, not 287,999.
  for (const [terms, words, by] of [
    [{ reduceAmount: 21_601 }, /不能低于/],
    [{ reduceAmount: -1 }, /不小于 0/],
    [{ giveWorth: 2 }, /最大赠送/],
    [{ customWorth: 20, salesAmount: 287_999 }, /不能低于/],
    [
      { cardTypeId: firstItemOf(CARD_TYPE.courtValue), customWorth: 900, salesAmount: 200_000 },
      /不支持自定义/,
    ],
    [{ cardTypeId: firstItemOf(CARD_TYPE.summer) }, /已下架/],
    [{ cardTypeId: firstItemOf(CARD_TYPE.withContract) }, /不在本门店/],
    [{ openMethod: 3, delayOpenAt: today(-1) }, /不能早于今天/],
    [{ stadiumLimit: [STORE.fengtai] }, /门店不存在/],
    [{ advisorId: staffOf(PEOPLE.coach).id }, /员工不存在/],
    [{ esignTplId: 1 }, /合同模板/],
    [{ memberId: MEMBER.double.id }, /会员状态/],
    [{ memberId: MEMBER.colleagues.id }, /归属范围/, advisor],
  ] as const) {
    // Where a case names no seller, `by` is undefined and the default of `sell` steps in. The
    // terms serve as the message, so a failure tells which case it was.
    await assert.rejects(sell(terms, by), words, JSON.stringify(terms));
  }
  // The count covers all the cases at once: none of them got as far as `orderCard`.
  assert.equal(orders.all().length, before);
});

test('a custom card is sold on its own terms and to the credit of those named', async () => {
  const credit = { advisorId: staffOf(PEOPLE.advisor).id, coachId: staffOf(PEOPLE.coach).id };
  const terms = {
    ...credit,
    memberId: MEMBER.cardless.id,
    salesOrigin: CHANNEL.street,
    customWorth: 20,
    salesAmount: 300_000,
    cardName: '亲子课时卡',
    validDays: 0,
    stadiumLimit: [STORE.haidian],
  };
  const { card, order } = await sell(terms);

  // 300,000 is more than the item's own 216,000, so it becomes the list price too and nothing is
  // reduced. It also clears the floor of 20 × 14,400 = 288,000.
  assert.deepEqual([amountDue(order), balanceOf(card), order.title], [300_000, 20, '亲子课时卡 · 20 课时']);
  // The 0 days must survive as sent, and not give way to the item's own validity.
  assert.partialDeepStrictEqual(card.terms, { validDays: 0, storeIds: [STORE.haidian] });
  assert.partialDeepStrictEqual(order.credit, { ...credit, channelId: CHANNEL.street });
});

test("the checkout's discount adds to the sale's, renews the contract, and ends with the signature", async () => {
  // The sale leaves 206,000 of 216,000, which is 11,600 above the floor of 194,400.
  const { card, order } = await sell({ reduceAmount: 10_000 }, advisor);
  const discount = (manualDiscountAmount: number) =>
    advisor(`PUT /api/cards/member-cards/${card.id}/pay-discount`, { manualDiscountAmount });
  const [first] = contractsOf(order);

  // One cent more than the room that is left. The next call uses that room up exactly.
  await assert.rejects(discount(11_601), /不能低于/);
  assert.deepEqual(await discount(11_600), { cashAmount: 194_400, regeneratedContracts: true });
  const shown = await advisor<{ card: { reduceAmount: number }; order: { discountAmount: number } }>(
    `GET /api/cards/member-cards/${card.id}`,
  );
  // The two figures together make the whole discount, 10,000 + 11,600, so neither may include the
  // other's part.
  assert.equal(shown.card.reduceAmount + shown.order.discountAmount, 21_600);
  // Taking back the checkout's discount leaves the sale's 10,000 in place. The price has changed
  // again, so the contract is renewed again.
  assert.deepEqual(await discount(0), { cashAmount: 206_000, regeneratedContracts: true });

  const [renewed, ...others] = contractsOf(order);
  // The renewed contract replaces the first one and does not stand beside it.
  assert.ok(renewed && renewed !== first && others.length === 0);
  assert.match(contractHtml(renewed), /金额：2,?060/);
  // Signing fixes the price: after this even a discount well above the floor is refused.
  signContract(renewed, SAMPLE_SIGNATURE);
  await assert.rejects(discount(100), /合同已签署/);
});

test('a top-up counts as often as it arrives, with its gift', async () => {
  const card = heldCards.need(CARD.courtValue);
  const before = awaitedOn(card);
  // The default gift of 2,000 is within a tenth of 50,000. The limit is 5,000, so 5,001 is refused
  // below.
  const topUp = (channel: Channel, giftAmount = 2000) =>
    manager('POST /api/cards/recharge', {
      cardId: card.id,
      amount: 50_000,
      giftAmount,
      paymentTypeId: paymentTypeFor(BUSINESS.chenguang, channel).id,
    });

  await assert.rejects(topUp('wechat'), /扫码/);
  await assert.rejects(topUp('cash', 5001), /十分之一/);
  await topUp('cash');
  await topUp('cash');
  // Two identical requests are two top-ups of 50,000 + 2,000 each. Neither is taken for a repeat
  // of the other, and both wait for finance.
  assert.equal(awaitedOn(card), before + 2 * 52_000);
  assert.equal(logOf('card', card.id)[0]?.detail.content, '500.00 元，赠送 20.00 元');
});

test('finance looks for the money of a top-up, whatever type it was registered under', async () => {
  const card = heldCards.need(CARD.courtValue);
  const before = balanceOf(card);
  // One payment is confirmed and the other rejected, so the final balance shows what each decision
  // does.
  for (const [channel, decide] of [
    ['alipay_isv', confirmPayment],
    ['meituan', rejectPayment],
  ] as const) {
    const { orderId } = await manager<{ orderId: number }>('POST /api/cards/recharge', {
      cardId: card.id,
      amount: 10_000,
      paymentTypeId: paymentTypeFor(BUSINESS.chenguang, channel).id,
    });
    const payment = paymentOf(orders.need(orderId));
    // The review is pending although neither channel is cash.
    assert.equal(payment?.review?.state, 'pending');
    decide(payment, { by: staffOf(PEOPLE.finance).id });
  }
  // Only the confirmed 10,000 arrives. The rejected top-up adds nothing.
  assert.equal(balanceOf(card), before + 10_000);
});

test('until finance has found the money of a top-up, every page tells it beside what can be spent', async () => {
  const card = heldCards.need(CARD.gold);
  const member = connect(PEOPLE.regular);
  const before = balanceOf(card);
  const { orderId } = await manager<{ orderId: number }>('POST /api/cards/recharge', {
    cardId: card.id,
    amount: 10_000,
    paymentTypeId: paymentTypeFor(BUSINESS.chenguang, 'cash').id,
  });

  type Shown = Record<string, number>;
  // Reads the same card in four places: the member's card page and payment page, and the two that
  // staff see. Each gives a pair of spendable and awaited worth, under its own field names.
  async function shown() {
    const [page, offered, { card: atDesk }, offeredAtDesk] = await Promise.all([
      member<Shown>(`GET /v1/platform/card/${card.id}?stadium_id=${card.storeId}`),
      member<{ cards: Shown[] }>(`GET /v1/payment/info?platform_order_id=${COURT_ORDER.unpaid}`),
      manager<{ card: Shown }>(`GET /api/cards/member-cards/${card.id}`),
      manager<Shown[]>(`GET /api/spaces/orders/${COURT_ORDER.unpaid}/cards`),
    ]);
    // A card missing from a list gives an empty record, whose undefined figures make the
    // comparison fail.
    const ownOf = (cards: Shown[], key: string) => cards.find((each) => each[key] === card.id) ?? {};
    const inPayment = ownOf(offered.cards, 'card_id');
    const inDeskPayment = ownOf(offeredAtDesk, 'id');
    return [
      [page.surplus_worth, page.awaited_worth],
      [inPayment.balance, inPayment.awaited_worth],
      [atDesk.surplusWorth, atDesk.awaitedWorth],
      [inDeskPayment.surplusWorth, inDeskPayment.awaitedWorth],
    ];
  }
  assert.deepEqual(await shown(), Array(4).fill([before, 10_000]));
  // `assert.fail` throws, so from here on the payment is known to exist.
  const payment = paymentOf(orders.need(orderId)) ?? assert.fail();
  confirmPayment(payment, { by: staffOf(PEOPLE.finance).id });
  // Confirming moves the 10,000 from awaited to spendable, and all four places must follow.
  assert.deepEqual(await shown(), Array(4).fill([before + 10_000, 0]));
});
