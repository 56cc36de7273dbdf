/*
 * Runs the play routes from end to end, as staff at the desk and as members on their phones,
 * against seeded records and a clock that the tests move. Small helpers open a play, enroll people
 * and read back its rows, and the tests compare statuses, orders, card uses and court holds.
 * Records and clock are shared by all tests and are not reset between them. The order therefore
 * matters: the last test jumps to the day of its own plays, after which the earlier days would be
 * in the past.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { HOUR, MINUTE, momentOf, moveClock, now, today } from '../../core/clock.ts';
import { orders, payOrder } from '../../core/ledger.ts';
import { openMemberFile } from '../../core/memberFiles.ts';
import { noticesOf } from '../../core/memberNotices.ts';
import { courtIdOf } from '../../platform/booking/cast.ts';
import { holdersOf } from '../../platform/booking/cells.ts';
import { CARD } from '../../platform/cards/cast.ts';
import { payByCard } from '../../platform/cards/paying.ts';
import { heldCards } from '../../platform/cards/records.ts';
import { balanceOf } from '../../platform/cards/standing.ts';
import { PLAY_TYPE } from '../../platform/groupplay/cast.ts';
import { connect, connectStaff } from '../../testing/connect.ts';
import { PLAY, PLAY_ENROLLMENT, PLAYER } from './cast.ts';
import type { enrollmentToWire, playToWire } from './wire.ts';

type Play = ReturnType<typeof playToWire>;
type Row = ReturnType<typeof enrollmentToWire>;

const { regular, rival, newcomer } = PEOPLE;
const COURT = courtIdOf(STORE.chaoyang, 1);

/**
 * Every desk call is made by the academic, who may plan, enroll and sign.
 */
const desk = <T = Record<string, unknown>>(route: string, body?: object) =>
  connectStaff(PEOPLE.academic)<T>(route, body);

// Far enough ahead for every court to be free. Each test plays on a day of its own.
const bodyOn = (daysAhead: number, more = {}) => ({
  stadiumId: STORE.chaoyang,
  playTypeId: PLAY_TYPE.doubles,
  name: '晚间双打',
  spaceInfo: [{ id: COURT }],
  date: today(daysAhead),
  startMin: 19 * 60,
  endMin: 21 * 60,
  price: 5000,
  guidePrice: 6000,
  totalCount: 2,
  minUseCount: 2,
  confirmTime: 60,
  spaceLockMode: 0,
  isAlternate: true,
  ...more,
});

const open = (daysAhead: number, more = {}) => desk<Play>('POST /api/plays', bodyOn(daysAhead, more));

/**
 * Read from the list of the play's day, so it gives what the screens would show.
 */
const statusOf = async ({ id, date }: Play) =>
  (await desk<Play[]>(`GET /api/plays?date=${date}`)).find((play) => play.id === id)?.status;

/**
 * Looks at one cell only, the court's hour from 19:00, at which a play from bodyOn starts.
 */
const holds = ({ date }: Play) => holdersOf(STORE.chaoyang, date).has(`${COURT}-${19 * 60}`);

/**
 * The route wants the id of a member file, not of a person, so a file is opened first. The result
 * is the ledger's own order, whose state can be read again later, or null if the person went to
 * the waitlist.
 */
async function enroll(play: Play, person: Person, allowWaitlist = true) {
  const memberId = openMemberFile(person.id, STORE.chaoyang).id;
  const reply = await desk<{ order: { id: number } | null }>(`POST /api/plays/${play.id}/enroll`, {
    memberId,
    allowWaitlist,
  });
  return reply.order && orders.need(reply.order.id);
}

/**
 * Pays straight in the ledger or by card, without a payment route. It fails if the person got no
 * place, as there is no order to pay then.
 */
async function enrollPaid(play: Play, person: Person, cardId?: number) {
  const order = await enroll(play, person);
  assert.ok(order);
  if (cardId) payByCard(order, cardId);
  else payOrder(order, { method: 'wechat' });
  return order;
}

/**
 * Finds the person by phone and takes the last match, as one person may have more than one row in
 * a play.
 */
async function rowOf(play: Play, { phone }: Person) {
  const row = (await desk<Row[]>(`GET /api/plays/${play.id}/orders`)).findLast(
    ({ memberPhone }) => memberPhone === phone,
  );
  assert.ok(row);
  return row;
}

const wasTold = ({ id }: Person, words: RegExp) =>
  noticesOf(id, 'system').some(({ content }) => words.test(content));

/**
 * Read before and after, this shows whether a use came back exactly once.
 */
const usesLeft = () => balanceOf(heldCards.need(CARD.playUses));

test('the records follow every filter', async () => {
  const names = async (query: string) =>
    (await desk<{ list: Row[] }>(`GET /api/plays/records?page=1&${query}`)).list.map(
      ({ memberName }) => memberName,
    );
  // The card is looked up through a seeded enrollment that was paid with it.
  const { cardId } =
    (await desk<Row[]>(`GET /api/plays/${PLAY.queued}/orders`)).find(
      ({ id }) => id === PLAY_ENROLLMENT.byCard,
    ) ?? {};
  const { cardHolder, first, second, leaver, seller } = PLAYER;
  // The names are compared in order, newest first, so the cases check the sorting as well as the
  // filters. The Haidian case finds nobody because the leaver's enrollments are in another store.
  const cases: [query: string, found: Person[]][] = [
    [`playId=${PLAY.queued}&kinds=waitlist,canceled`, [second, first, leaver]],
    [`playTypeId=${PLAY_TYPE.coached}&kinds=refunded`, [leaver]],
    [`cardId=${cardId}`, [cardHolder, cardHolder]],
    [`keyword=${leaver.phone}&dateStart=${today(3)}&dateEnd=${today(9)}`, [leaver]],
    [`keyword=${leaver.name}&stadiumId=${STORE.haidian}`, []],
    ['transferring=1', [seller]],
  ];
  for (const [query, found] of cases) {
    assert.deepEqual(
      await names(query),
      found.map(({ name }) => name),
      query,
    );
  }

  // The member reads it on their order, and can take the place back there.
  const { list } = await connect(PLAYER.seller)<{ list: object[] }>('GET /v1/platform/order/list');
  assert.partialDeepStrictEqual(list, [{ order_type: 'group_play', transfer: { matched: false } }]);

  // A play out of one's reach is answered as not found, while a missing right is answered as
  // forbidden.
  const stranger = connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.feiyu });
  await assert.rejects(stranger(`GET /api/plays/records?playId=${PLAY.queued}`), { status: 404 });
  await assert.rejects(connectStaff(PEOPLE.coach)('GET /api/plays'), { status: 403 });
});

test('a play that could not take place is refused in words', async () => {
  // This play holds court 1 from 19:00 to 21:00, and the first two cases run into it.
  const first = await open(20);
  // Each case changes one thing in a form that is otherwise valid. A play from 20:30 to 22:00
  // shares only the hour from 20:00 with the first one, and the refusal names that hour. The
  // confirm time of 43200 minutes is 30 days, more than the 20 days left until the play.
  const cases: [change: object, refusal: RegExp][] = [
    [{ startMin: 20 * 60 + 30, endMin: 22 * 60 }, /1号场 20:00-21:00 已有约球/],
    [{ spaceLockMode: 1 }, /已有约球/],
    [{ startMin: 21 * 60, endMin: 23 * 60 }, /营业时间/],
    [{ spaceInfo: [{ id: courtIdOf(STORE.haidian, 1) }] }, /场地不存在/],
    [{ playTypeId: PLAY_TYPE.mixed }, /类型不存在/],
    [{ playTypeId: PLAY_TYPE.retired }, /类型不存在/],
    [{ date: today(-1) }, /开设时间已过/],
    [{ confirmTime: 30 * 24 * 60 }, /确认时间已过/],
    [{ price: -1 }, /价格不正确/],
  ];
  for (const [change, refusal] of cases) await assert.rejects(open(20, change), refusal);

  // The new time overlaps the old one on the same court, which must not count as a clash with
  // itself. Afterwards the hour from 19:00 is free again.
  await desk(`PATCH /api/plays/${first.id}`, bodyOn(20, { startMin: 20 * 60 }));
  assert.equal(holds(first), false);
  await enroll(first, rival);
  await assert.rejects(desk(`PATCH /api/plays/${first.id}`, bodyOn(20)), /已有人报名/);
});

// In lock mode 1 two plays can be planned for the same court and hour, because neither holds it
// yet. The first enrollment takes the court for its play, and from then on the other refuses both
// the desk and the phone.
test('a court is locked for the first who enrolls, unless it has gone meanwhile', async () => {
  const early = await open(21, { spaceLockMode: 1 });
  const late = await open(21, { spaceLockMode: 1 });
  assert.equal(holds(early), false);
  await enroll(early, rival);
  assert.equal(holds(early), true);
  await assert.rejects(enroll(late, rival), /场地冲突/);
  await assert.rejects(
    connect(newcomer)('POST /v1/platform/group_play/book', { play_id: late.id }),
    /场地冲突/,
  );
});

test('the last place goes to one of the desk and a phone, and asking twice takes it once', async () => {
  const play = await open(22, { totalCount: 1, minUseCount: 1 });
  // Both calls are started before either is awaited. The desk does not allow the waitlist, so that
  // the loser is refused instead of being put in line.
  const tries = await Promise.allSettled([
    enroll(play, rival, false),
    connect(newcomer)('POST /v1/platform/group_play/book', { play_id: play.id }),
  ]);
  assert.deepEqual(tries.map(({ status }) => status).toSorted(), ['fulfilled', 'rejected']);
  const winner = tries[0].status === 'fulfilled' ? rival : newcomer;
  // Enrolling the winner once more gives back the order they already have and adds no row.
  assert.equal((await enroll(play, winner))?.id, (await rowOf(play, winner)).orderId);
  assert.equal((await desk<Row[]>(`GET /api/plays/${play.id}/orders`)).length, 1);
});

test('cancelling an order gives the card its use back and the place to the waitlist; money needs a refund', async () => {
  const play = await open(23);
  const before = usesLeft();
  // The play has two places, so these two fill it and the newcomer has to wait.
  const byCard = await enrollPaid(play, regular, CARD.playUses);
  const inMoney = await enrollPaid(play, rival);
  await enroll(play, newcomer);
  await assert.rejects(desk(`POST /api/orders/${inMoney.id}/cancel`, {}), /先申请退款/);
  await desk(`POST /api/orders/${byCard.id}/cancel`, {});
  // The second cancel is refused, so the use cannot come back twice.
  await assert.rejects(desk(`POST /api/orders/${byCard.id}/cancel`, {}), /不能取消/);
  assert.equal(usesLeft(), before);

  // The place went to the newcomer with an order that still has to be paid, and until then they
  // cannot be signed in.
  const served = await rowOf(play, newcomer);
  assert.deepEqual([served.status, served.waitlistStatus, served.orderStatus], [1, 2, 1]);
  await assert.rejects(desk(`POST /api/plays/orders/${served.id}/sign`, { signStatus: 2 }), /付款后/);
});

test('a free place is given back by a refund of nothing, and goes to the waitlist', async () => {
  const play = await open(26, { price: 0, totalCount: 1, minUseCount: 1 });
  const order = await enroll(play, rival);
  await enroll(play, newcomer);
  assert.ok(wasTold(newcomer, /的候补，有空位时/));
  // Even an order of nothing counts as paid, so it cannot simply be cancelled and goes through a
  // refund of 0, which needs no approval.
  await assert.rejects(desk(`POST /api/orders/${order?.id}/cancel`, {}), /先申请退款/);

  const { paymentId } = await rowOf(play, rival);
  const outcome = await desk(`POST /api/payments/${paymentId}/refund-request`, { reason: '来不了' });
  assert.deepEqual(outcome, { autoApproved: true, failed: false, amount: 0 });
  assert.ok(wasTold(rival, /已由门店取消/));
  const places = await Promise.all([rival, newcomer].map((person) => rowOf(play, person)));
  // The newcomer's order is at 2 at once, where the one who moved up in the paid play above stayed
  // at 1, since a free place leaves nothing to pay.
  assert.deepEqual(
    places.map(({ status, orderStatus }) => [status, orderStatus]),
    [
      [3, 4],
      [1, 2],
    ],
  );
});

test('a cancelled play gives back what was paid, frees its court and tells everybody', async () => {
  const play = await open(24, { totalCount: 3 });
  const before = usesLeft();
  // One place paid by card, one in money and one not paid at all fill the three places; the
  // newcomer is left waiting.
  const placed = [
    await enrollPaid(play, regular, CARD.playUses),
    await enrollPaid(play, rival),
    await enroll(play, PLAYER.first),
  ];
  await enroll(play, newcomer);

  // Of the two paid orders only one is still pending in the answer. Moving the clock lets that
  // refund come through.
  assert.deepEqual(await desk(`POST /api/plays/${play.id}/cancel`, { remark: '场地维修' }), {
    pendingRefunds: 1,
  });
  moveClock(3 * MINUTE);
  assert.equal(await statusOf(play), -1);
  // The order that was never paid is cancelled, as there is nothing to refund.
  assert.deepEqual(
    placed.map((order) => order?.state),
    ['refunded', 'refunded', 'cancelled'],
  );
  assert.deepEqual(
    [usesLeft(), holds(play), (await rowOf(play, newcomer)).waitlistStatus],
    [before, false, 4],
  );
  for (const person of [regular, rival, PLAYER.first, newcomer]) {
    assert.ok(wasTold(person, /场地维修/), person.name);
  }
  await assert.rejects(enroll(play, PLAYER.second), /已取消/);
});

test('at its confirm time a play forms or is called off; one that was moved is counted at its new time', async () => {
  // Mode 2 never holds a court, so these plays can share the day, hour and court of the first.
  const unlocked = { spaceLockMode: 2 };
  const formed = await open(25);
  const short = await open(25, unlocked);
  const moved = await open(25, unlocked);
  // With a confirm time of 0 the play is counted when it starts, at 19:00, and no longer at 18:00.
  await desk(`PATCH /api/plays/${moved.id}`, bodyOn(25, { ...unlocked, confirmTime: 0 }));
  for (const person of [rival, newcomer]) await enrollPaid(formed, person);
  await enroll(formed, regular);
  const lonely = await enrollPaid(short, rival);
  const setStatus = (status: number) => desk(`POST /api/plays/${formed.id}/status`, { status });
  await assert.rejects(setStatus(3), /已成团/);

  // 18:30 lies after the count of the first two plays and before that of the moved one. Two paid
  // places meet the minimum of 2, one does not, and the third play is still open.
  moveClock(momentOf(formed.date) + 18.5 * HOUR - now());
  assert.deepEqual(await Promise.all([formed, short, moved].map(statusOf)), [2, -1, 1]);
  assert.equal(lonely.state, 'refunded');

  await assert.rejects(setStatus(4), /进行中/);
  // The desk may begin a formed play before its start. That closes enrolling and ends the wait of
  // those still in line.
  await setStatus(3);
  await assert.rejects(enroll(formed, PLAYER.first), /已开始/);
  assert.equal((await rowOf(formed, regular)).waitlistStatus, 4);

  const absent = await rowOf(formed, rival);
  const present = await rowOf(formed, newcomer);
  await desk(`POST /api/plays/orders/${absent.id}/sign`, { signStatus: 3 });
  // The batch marks both as present, but the one already marked absent keeps that answer.
  const items = [absent, present].map(({ id }) => ({ enrollmentId: id, signStatus: 2 }));
  await desk(`POST /api/plays/${formed.id}/batch-sign`, { items });
  await setStatus(4);
  const rows = [await rowOf(formed, rival), await rowOf(formed, newcomer)];
  assert.deepEqual(
    rows.map(({ status, signStatus }) => `${status} ${signStatus}`),
    ['4 3', '4 2'],
  );
  assert.equal(holds(formed), false);
});
