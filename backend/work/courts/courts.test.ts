/*
 * Drives the courts' staff routes through staff connections and checks both the answers and the
 * records left behind. The helpers at the top turn days ahead and whole hours into slot ids, book
 * through the desk's own route, and build weekly requests for one court and one member. The tests
 * work on the same records, so each keeps to days or hours that no other test uses; a new test
 * needs free ones too. Within a test the order of calls matters, because later refusals rest on
 * what earlier calls booked or locked.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { MINUTE, moveClock, today, weekdayOf } from '../../core/clock.ts';
import { orders, paymentOf, paymentTypeFor, payOrder, refundsOf, type Order } from '../../core/ledger.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { noticesOf } from '../../core/memberNotices.ts';
import { courtIdOf } from '../../platform/booking/cast.ts';
import { courts } from '../../platform/booking/records.ts';
import { CARD } from '../../platform/cards/cast.ts';
import { payByCard } from '../../platform/cards/paying.ts';
import { heldCards } from '../../platform/cards/records.ts';
import { balanceOf } from '../../platform/cards/standing.ts';
import { COURSE, lessonIdOf } from '../../platform/course/cast.ts';
import { enrollments } from '../../platform/signup/records.ts';
import { connectStaff } from '../../testing/connect.ts';
import { MEMBER } from '../members/cast.ts';
import { LIGHT } from './cast.ts';
import { slotIdOf } from './slots.ts';

const desk = connectStaff(PEOPLE.academic);
const memberId = fileOf(PEOPLE.regular.id, BUSINESS.chenguang)?.id;
const spaceId = courtIdOf(STORE.chaoyang, 1);

/**
 * Days count from today and may be negative for the past. Hours become minutes after midnight, so
 * 19 is passed on as 1140.
 */
const slotId = (daysAhead: number, hour: number, court = spaceId) =>
  slotIdOf(today(daysAhead), { court: courts.need(court), time: hour * 60 });

/**
 * Returns the ledger's own order rather than the route's answer, so a test can look at its state
 * again after later calls.
 */
async function book(...resourceIds: number[]) {
  const booked = await desk<{ orders: [{ id: number }] }>('POST /api/spaces/bookings-multi', {
    resourceIds,
    memberId,
  });
  return orders.need(booked.orders[0].id);
}

/**
 * One weekday over a range that ends 7 × (weeks − 1) days after its start gives exactly as many
 * dates as weeks: `weekly(40, 3)` covers days 40, 47 and 54.
 */
const weekly = (daysAhead: number, weeks: number) => ({
  dateStart: today(daysAhead),
  dateEnd: today(daysAhead + 7 * (weeks - 1)),
  weekdays: [weekdayOf(today(daysAhead))],
  slots: [{ spaceId, startMin: 19 * 60 }],
  memberId,
  remark: '固定场',
});

const balance = (cardId: number) => balanceOf(heldCards.need(cardId));

test('a weekly booking takes every day off the card as quoted, or makes no order at all', async () => {
  const ordersBefore = orders.all().length;
  const balanceBefore = balance(CARD.courtValue);
  const byCard = { ...weekly(40, 3), payMethod: 'card', cardId: CARD.courtValue };
  // Sixty dates are still within the limit, so that request gets as far as the card and fails
  // there, while 61 fails on the limit itself. `weekly` is spread after `byCard` to replace the
  // dates and keep the payment by card.
  for (const [body, refusal] of [
    [{ ...byCard, ...weekly(40, 60) }, /余额不足|不能用于本订单/],
    [{ ...byCard, cardId: CARD.rival }, /不能用于本订单/],
    [weekly(40, 61), /最多 60 个日期/],
    [weekly(-7, 3), /已过/],
  ] as const) {
    await assert.rejects(desk('POST /api/spaces/bookings-batch', body), refusal);
  }
  // A batch that is refused on one ground must not leave orders for its other dates.
  assert.equal(orders.all().length, ordersBefore);

  const { consumeWorth } = await desk('POST /api/spaces/bookings-quote', byCard);
  await desk('POST /api/spaces/bookings-batch', byCard);
  // The same request again meets the cells that the first one took, so it is refused for the court
  // and charges nothing more.
  await assert.rejects(desk('POST /api/spaces/bookings-batch', byCard), /1号场 19:00-20:00 已被预订/);
  // Three dates at 18,000 each make 54,000. The quote and the drop in the balance are compared
  // with the same figure, so they cannot drift apart unnoticed.
  assert.deepEqual([consumeWorth, balanceBefore - balance(CARD.courtValue)], [54_000, 54_000]);
});

test('a weekly lock skips what is taken, and is no longer than the app can count', async () => {
  // Day 78 is the second of the dates 71, 78 and 85, which is why only the middle result below
  // carries an error and two locks are made.
  await book(slotId(78, 19));
  const { results, locked } = await desk<{ results: { error?: string }[]; locked: [] }>(
    'POST /api/spaces/lock-batch',
    weekly(71, 3),
  );
  assert.deepEqual(
    [locked.length, results.map(({ error }) => error)],
    [2, [undefined, '1号场 19:00-20:00 已被预订', undefined]],
  );
  await assert.rejects(book(slotId(71, 19)), /已被锁定/);
  // That cell is held by a booking, not by a lock, so unlocking must not release it.
  await assert.rejects(desk('POST /api/spaces/unlock', { resourceIds: [slotId(78, 19)] }), /不是锁定状态/);
  await assert.rejects(desk('POST /api/spaces/lock-batch', weekly(400, 368)), /最多 367 个日期/);
});

test('a booking moves only to as many free cells at its price, and lets go of the old ones', async () => {
  const order = await book(slotId(30, 19), slotId(30, 20));
  await book(slotId(31, 21));
  const move = (...resourceIds: number[]) =>
    desk(`POST /api/spaces/orders/${order.id}/change`, { resourceIds });
  await assert.rejects(move(slotId(31, 19)), /2 个目标时段/);
  // Two cells are offered for two, so the count passes and only the morning price stands in the
  // way.
  await assert.rejects(move(slotId(31, 7), slotId(31, 8)), /价格不同/);
  // The cell at 21:00 on day 31 belongs to the other booking made above; one taken cell is enough
  // to refuse the whole move.
  await assert.rejects(move(slotId(31, 20), slotId(31, 21)), /已被预订/);
  // The new cells overlap the order's own cell at 20:00, which must not count as taken by somebody
  // else.
  await move(slotId(30, 20), slotId(30, 21));
  await move(slotId(31, 19), slotId(31, 20));
  // All three cells that the order held on day 30, before and after its first move, must be free
  // again once it has gone to day 31.
  await book(slotId(30, 19), slotId(30, 20), slotId(30, 21));
  await assert.rejects(book(slotId(31, 19)), /已被预订/);
});

test('a move does not turn a late refund into an early one, and a booking that was played cannot be moved', async () => {
  const [late, played] = [await book(slotId(1, 7)), await book(slotId(-1, 7))];
  const move = ({ id }: Order) =>
    desk(`POST /api/spaces/orders/${id}/change`, { resourceIds: [slotId(38, 7)] });
  payByCard(late, CARD.courtValue);
  await move(late);
  // The booking is now more than a month ahead, yet it still has to go through a refund request:
  // the move must not reopen free cancelling.
  await assert.rejects(desk(`POST /api/spaces/orders/${late.id}/cancel`, { remark: '改期' }), /请申请退款/);
  // The target cell is already held by `late`, but the check for a finished booking comes before
  // the check for free cells, so this is the refusal that shows.
  await assert.rejects(move(played), /使用完毕/);
});

test('a refund begins once, at the stage that follows from its time, its reason and the payment', async () => {
  const cash = { method: 'desk', typeId: paymentTypeFor(BUSINESS.chenguang, 'cash').id } as const;
  const wechat = { method: 'wechat' } as const;
  // Each row gives the day, the means of payment, the reason and the stage expected. The first is
  // the plain case; the others change the reason, the payment or the time, so each shows what that
  // one change does.
  for (const [daysAhead, tender, reason, stage] of [
    [33, wechat, '客户改期', 'done'],
    [34, wechat, '下雨 / 天气原因停场：暴雨', 'store'],
    [35, cash, '客户改期', 'finance'],
    [-200, wechat, '客户改期', 'store'],
  ] as const) {
    const order = await book(slotId(daysAhead, 20));
    const route = `POST /api/payments/${payOrder(order, tender).id}/refund-request`;
    // One cent too many is refused without leaving a refund, or the list of stages below would
    // hold two entries.
    await assert.rejects(desk(route, { reason, amount: order.amount + 1 }), /超过可退金额/);
    await assert.rejects(
      desk(`POST /api/spaces/orders/${order.id}/cancel`, { remark: reason }),
      /请申请退款/,
    );
    const { autoApproved } = await desk(route, { reason, amount: order.amount });
    // Holds for every row, whether the first refund is already done or still waits for somebody.
    await assert.rejects(desk(route, { reason }));
    assert.deepEqual(
      [refundsOf(order).map((refund) => refund.stage), autoApproved, order.state],
      [[stage], stage === 'done', stage === 'done' ? 'refunded' : 'paid'],
    );
  }
});

test('cancelling a booking that a card paid gives the card its charge back', async () => {
  const before = balance(CARD.courtValue);
  const order = await book(slotId(36, 20));
  payByCard(order, CARD.courtValue);
  await desk(`POST /api/spaces/orders/${order.id}/cancel`, { remark: '订错了' });
  // The payment still tells what the card was charged, 18,000, although the balance is back where
  // it began.
  assert.deepEqual([paymentOf(order)?.card?.worth, balance(CARD.courtValue)], [18_000, before]);
});

test('whoever was chosen by mistake at the desk hears of it only when it took a while', async () => {
  // Both helpers return an order id and a way to cancel it, so the loop below can treat a court
  // and a course seat alike. The same cell serves twice because each pass cancels its booking.
  const bookCourt = async () => {
    const { id } = await book(slotId(38, 20));
    return { id, cancel: () => desk(`POST /api/spaces/orders/${id}/cancel`, { remark: '选错会员' }) };
  };
  const bookSeat = async () => {
    const { order } = await desk<{ order: { id: number } }>(
      `POST /api/schedules/${lessonIdOf(COURSE.improvers, 5)}/enroll`,
      { memberId, payMethod: 'cash', allowWaitlist: false },
    );
    const seat = enrollments.find(({ orderId }) => orderId === order.id);
    const path = `/api/schedules/enrollments/${seat?.id}/cancel`;
    return { id: order.id, cancel: () => desk(`POST ${path}`, { reason: '选错会员' }) };
  };
  for (const begin of [bookCourt, bookSeat]) {
    // After one minute no notice may exist for the order; after five there are two, the
    // cancellation listed before the one about payment.
    for (const [minutes, expected] of [
      [1, []],
      [5, [/已由门店取消/, /还没有付款/]],
    ] as const) {
      const { id, cancel } = await begin();
      moveClock(minutes * MINUTE);
      await cancel();
      // The member gathers notices from other orders as well, so only those that link to this
      // order are counted.
      const news = noticesOf(PEOPLE.regular.id, 'system').filter(({ link }) => link === `/orders/${id}`);
      assert.equal(news.length, expected.length, begin.name);
      expected.forEach((words, index) => assert.match(news[index]?.content ?? '', words));
    }
  }
});

test("an advisor books only for their own members, not on arrival, and cannot read the others' numbers", async () => {
  const advisor = connectStaff(PEOPLE.advisor);
  const bookFor = (id: number, more = {}) =>
    advisor('POST /api/spaces/bookings-multi', { resourceIds: [slotId(37, 20)], memberId: id, ...more });
  await assert.rejects(bookFor(MEMBER.colleagues.id), /归属范围/);
  // This member is the advisor's own, so the refusal can only come from paying on arrival, not
  // from whose member it is.
  await assert.rejects(bookFor(MEMBER.keen.id, { arrivalPay: true }), /权限/);
  // The desk books for a colleague's member, so that the advisor has somebody else's booking to
  // open.
  await desk('POST /api/spaces/bookings-multi', {
    resourceIds: [slotId(37, 21)],
    memberId: MEMBER.colleagues.id,
  });
  const { member } = await advisor<{ member: { phone: string } }>(
    `GET /api/spaces/resources/${slotId(37, 21)}/detail`,
  );
  assert.equal(member.phone, '189****4483');
});

test('a countdown switches its light off, unless it was switched again meanwhile', async () => {
  // The first light gets a countdown of 10 minutes. The second, whose countdown is already
  // running, is opened again without a delay, which must cancel that countdown.
  await desk(`POST /api/iot/lights/${LIGHT.off}/open`, { delay: 10 });
  await desk(`POST /api/iot/lights/${LIGHT.countingDown}/open`);
  // Two hours outlast both countdowns, so a light that is still on afterwards has none in force.
  moveClock(120 * MINUTE);
  const lights = await connectStaff(PEOPLE.academic)<{ id: number; switchStatus: number }[]>(
    'GET /api/iot/lights',
  );
  assert.deepEqual(
    lights.filter(({ switchStatus }) => switchStatus === 1).map(({ id }) => id),
    [LIGHT.countingDown, LIGHT.on],
  );
});
