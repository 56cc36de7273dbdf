/*
 * Checks the rules of cards against the seeded members and stores: which cards are offered, what
 * they charge, who may reach them, when contracts allow payment and when a card's days begin. Some
 * tests hand bare orders straight to the paying functions, others go through the routes as a
 * connected member. All share one set of records and one clock, so payments, opened cards and
 * clock moves carry over into the tests that follow.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { COURT_ORDER } from '../booking/cast.ts';
import { PEOPLE, STORE } from '../../core/cast.ts';
import { DAY, HOUR, moveClock, now } from '../../core/clock.ts';
import { defineOrderKind, orders, payOrder, refundOrder, type Order } from '../../core/ledger.ts';
import { contractsOf, unsignedContractsOf } from '../esign/contracts.ts';
import { SAMPLE_SIGNATURE } from '../esign/document.ts';
import { connect } from '../../testing/connect.ts';
import { orderCard } from './buying.ts';
import { CARD, CARD_TYPE } from './cast.ts';
import { cardsUsableFor, payByCard, quoteOnCard } from './paying.ts';
import { cardTypes, heldCards, type HeldCard } from './records.ts';
import { balanceOf, CARD_STATUS, saleOf, statusOf, usesOf } from './standing.ts';

/** A bare order of the kind, without its subject's rules, so far off that no seeded order shares its day. */
function place(kind: string, amount: number, changes: Partial<Order> = {}): Order {
  const startsAt = now() + 30 * DAY;
  const draft = { memberId: PEOPLE.regular.id, storeId: STORE.chaoyang, title: '订单', amount, detail: null };
  const order = defineOrderKind<null>(kind, { line: 'other' }).place({
    ...draft,
    period: { startsAt, endsAt: startsAt + 1.5 * HOUR },
  });
  // The changes go on after placing, so placing has no say in them.
  return Object.assign(order, changes);
}

const orderOf = (cardId: number) => saleOf(heldCards.need(cardId)) ?? assert.fail('no sale');

test('a card is offered only to its holder, where it is good, and the one that costs least first', () => {
  // The lists are compared in order. Another store drops the cards not good there, and 60 lesson
  // units make the lesson cards dearer than gold, which then moves to the front. The last two
  // orders are themselves sales of cards: gold may pay for one, nothing for the other.
  const cases: [Order, number[]][] = [
    [place('space', 100), [CARD.gold, CARD.courtValue, CARD.courtUses]],
    [place('space', 100, { storeId: STORE.wangjing }), [CARD.gold, CARD.courtValue]],
    [place('space', 100, { storeId: STORE.fengtai }), []],
    [place('space', 100, { memberId: PEOPLE.rival.id }), [CARD.rival]],
    [place('schedule', 100), [CARD.lessons, CARD.unopened, CARD.gold]],
    [
      place('schedule', 100, { usage: { seats: 1, lessonUnits: 60 } }),
      [CARD.gold, CARD.lessons, CARD.unopened],
    ],
    [place('group_play', 100), [CARD.playMonths, CARD.playUses, CARD.gold]],
    [place('fee', 100, { line: null }), []],
    [orderOf(CARD.courtUses), [CARD.gold]],
    [orderOf(CARD.courtValue), []],
  ];
  for (const [order, ids] of cases) {
    assert.deepEqual(
      cardsUsableFor(order).map((card) => card.id),
      ids,
    );
  }
  // Naming the card directly must fail too, not just leave it out of the offer.
  assert.throws(() => payByCard(place('space', 100), CARD.rival), /不能用于本订单/);
});

test('a quote is in the unit of the card', () => {
  const coupon = { id: 1, name: '券', worth: 2000 };
  // The coupon comes off first: 30000 - 2000 leaves 28000 on the court card, while gold asks 23500
  // for the same order. The slot of an hour and a half costs two uses, and the time card gives up
  // no days.
  const cases: [Order, number, string][] = [
    [place('space', 30_000, { coupon }), CARD.courtValue, '28000元'],
    [place('space', 30_000, { coupon }), CARD.gold, '23500元'],
    [place('space', 30_000, { coupon }), CARD.courtUses, '2次'],
    [place('schedule', 30_000, { usage: { seats: 1, lessonUnits: 1.5 } }), CARD.lessons, '1.5课时'],
    [place('group_play', 8000), CARD.gold, '5000元'],
    [place('group_play', 8000), CARD.playMonths, '0天'],
  ];
  for (const [order, cardId, expected] of cases) {
    const { actualWorth, unit } = quoteOnCard(order, cardId);
    assert.equal(actualWorth + unit, expected);
  }
});

test('a card pays no more than it holds or its limit allows, and a refund gives back', async () => {
  const card = heldCards.need(CARD.courtValue);
  const balance = balanceOf(card);
  const uses = usesOf(card).length;
  const paid = (amount: number) => orders.need(payByCard(place('space', amount), card.id).orderId);
  // The refused payment must take nothing, or the next one, for exactly the whole balance, would
  // fail.
  assert.throws(() => paid(balance + 1), /余额不足/);

  const order = paid(balance);
  assert.equal(statusOf(card), CARD_STATUS.usedUp);
  refundOrder(order, '', 'done');
  assert.deepEqual(
    [balanceOf(card), usesOf(card).length, statusOf(card)],
    [balance, uses, CARD_STATUS.inUse],
  );

  payByCard(place('group_play', 8000), CARD.playMonths);
  // Both plays start 30 days from now and so share a day, for which this card covers one play.
  const second = place('group_play', 8000);
  assert.throws(() => payByCard(second, CARD.playMonths), /每日最多/);
  const ids = { platform_order_id: second.id, card_id: CARD.playMonths };
  await assert.rejects(connect(PEOPLE.regular)('POST /v1/payment/compute', ids), /每日最多/);
});

test('nobody else can read or open a card, or see what it paid for or was signed for it', async () => {
  const stranger = connect(PEOPLE.rival);
  const [contract] = contractsOf(orderOf(CARD.unopened));
  const at = `stadium_id=${STORE.haidian}&card_id=${CARD.unopened}`;
  const routes = [
    `GET /v1/platform/card/${CARD.unopened}`,
    'GET /v1/platform/other/card_paid_extension/list',
    'POST /v1/platform/schedule_order/list',
    'POST /v1/platform/space_order/list',
    'POST /v1/platform/other/common_card_order/list',
    'POST /v1/platform/card/open',
    `GET /v1/platform/space_order/${COURT_ORDER.comingByCard}`,
    `GET /v1/platform/esign/${contract?.id}`,
    `POST /v1/platform/esign/${contract?.id}/download-link`,
  ];
  for (const route of routes) {
    // The stranger goes first, so that the attempt to open meets a card its holder has not opened
    // here yet. The holder's same call must then succeed, which shows that the refusal came from
    // who asked and not from a wrong route or field.
    await assert.rejects(stranger(`${route}?${at}`), /不存在/, route);
    await connect(PEOPLE.regular)(`${route}?${at}`);
  }
});

test('a card with contracts can be paid only when its buyer has signed them all', async () => {
  const buyer = connect(PEOPLE.newcomer);
  const stranger = connect(PEOPLE.rival);
  const at = { stadium_id: STORE.haidian };
  const cards = [{ card_type_id: CARD_TYPE.withTwoContracts, item_id: CARD_TYPE.withTwoContracts * 100 + 1 }];
  const bought = await buyer<{ order: { platform_order_id: number } }>('POST /v1/platform/card/buy', {
    ...at,
    cards,
  });
  const order = orders.need(bought.order.platform_order_id);
  // Picks the first contract still unsigned at each call, so a refused attempt leaves the same
  // contract next in line.
  const signNext = (person: typeof buyer, m_sign_url: string) =>
    person('POST /v1/platform/esign/sign', {
      ...at,
      esign_id: unsignedContractsOf(order)[0]?.id,
      m_sign_url,
    });

  await assert.rejects(signNext(stranger, SAMPLE_SIGNATURE), /不存在/);
  await assert.rejects(signNext(buyer, ''), /手写签名/);
  await signNext(buyer, SAMPLE_SIGNATURE);
  // One signature of two is not enough: payment stays refused until the second contract, signed by
  // consent, is done as well.
  assert.throws(() => payOrder(order, { method: 'wechat' }), /请先签署/);
  await signNext(buyer, '');
  payOrder(order, { method: 'wechat' });
});

test('a card bought while one of its type is still good loses no day before its first use', () => {
  const type = cardTypes.need(CARD_TYPE.playMonths);
  const [month = assert.fail('no size')] = type.items;
  // The regular member already holds a card of this type in use, so orderCard lets the new one
  // wait for its first use; the newcomer's opens when paid.
  const [first, renewal] = [PEOPLE.newcomer, PEOPLE.regular].map(({ id }) => {
    const { order, card } = orderCard(id, type, month);
    payOrder(order, { method: 'wechat' });
    return card;
  }) as [HeldCard, HeldCard];
  const daysLeft = () => [balanceOf(first), balanceOf(renewal)];

  // The month has 30 days. Ten days on, the newcomer has 20 left and the unopened renewal all 30.
  // Paying with the renewal starts its days, so after ten more they stand at 10 and 20.
  moveClock(10 * DAY);
  assert.deepEqual(daysLeft(), [20, 30]);
  assert.notEqual(cardsUsableFor(place('group_play', 8000))[0], renewal);
  payByCard(place('group_play', 8000), renewal.id);
  moveClock(10 * DAY);
  assert.deepEqual(daysLeft(), [10, 20]);

  // A sale counts as a renewal only if its item has validDays above 0, so this card opens on
  // payment although the member already holds gold.
  const endless = cardTypes.need(CARD_TYPE.gold);
  const { order, card } = orderCard(PEOPLE.regular.id, endless, endless.items[0] ?? assert.fail('no size'));
  payOrder(order, { method: 'wechat' });
  assert.ok(card.openedAt);
});
