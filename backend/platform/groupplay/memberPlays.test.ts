/*
 * Follows members' plays through their life: creation, listing, joining, leaving, invitations,
 * calling off and the deadline. Requests go through the routes, while orders, notices and wallets
 * are read straight from their modules to see what a request has caused. `start` creates a play
 * and returns helpers bound to it, so that each test has its own. The clock and the data are
 * shared by the tests and are not reset here, and days are therefore counted from `today`.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { CROWD, PEOPLE, type Person } from '../../core/cast.ts';
import { DAY, MINUTE, moveClock, today } from '../../core/clock.ts';
import { orders, payOrder } from '../../core/ledger.ts';
import { noticesOf } from '../../core/memberNotices.ts';
import { closeAccount, members } from '../../core/people.ts';
import { stores } from '../../core/stores.ts';
import { connect } from '../../testing/connect.ts';
import { block } from '../community/relations.ts';
import { walletOf } from '../wallet/rules.ts';

const { regular, rival, newcomer: host, owner } = PEOPLE;
const ROOT = '/v1/platform/user_group_play';

/**
 * By default the host takes one of four places, three players are needed, and joining closes at
 * noon on the day before the play. `more` replaces single fields.
 */
async function start(more = {}) {
  const { play_id: id } = await connect(host)<{ play_id: number }>(`POST ${ROOT}/create`, {
    title: '双打',
    location_name: '工人体育场',
    city_code: '110000',
    start_at: `${today(3)} 19:00`,
    end_at: `${today(3)} 21:00`,
    deadline_at: `${today(2)} 12:00`,
    fee_mode: 'fixed',
    fixed_fee_cent: 5000,
    min_players: 3,
    max_players: 4,
    organizer_participates: true,
    ...more,
  });
  const post = <T>(person: Person, step: string, body = {}) =>
    connect(person)<T>(`POST ${ROOT}/${id}/${step}`, body);
  // Looks up the ledger's own order, so that a test can watch its state change later. Works only
  // where there is a fee, as a free play answers no order.
  const join = async (person: Person) =>
    orders.need(
      (await post<{ order: { platform_order_id: number } }>(person, 'join')).order.platform_order_id,
    );
  return {
    id,
    ask: post,
    join,
    cancel: (person: Person) => post(person, 'cancel'),
    invite: (ids: number[], by = host) => post<Record<string, number>>(by, 'invite', { member_ids: ids }),
    // Always read as the host, whoever acted before.
    read: async () => (await connect(host)<{ item: Record<string, number> }>(`GET ${ROOT}/${id}`)).item,
    async joinAndPay(person: Person) {
      const order = await join(person);
      payOrder(order, { method: 'wechat' });
      return order;
    },
  };
}

/**
 * The link ties the notice to this play, since other plays send notices with the same titles.
 */
const wasTold = (person: Person, playId: number, title: string) =>
  noticesOf(person.id, 'system').some((told) => told.title === title && told.link === `/usergroup/${playId}`);

const isListed = async (person: Person, query: string, playId: number) =>
  (
    await connect(person)<{ items: { user_group_play_id: number }[] }>(`GET ${ROOT}/list?${query}`)
  ).items.some((play) => play.user_group_play_id === playId);

test('a play is refused unless its times make sense; its fee may be left to be agreed', async () => {
  // Each case spoils a single field, so that only the expected check can refuse: the play starts
  // at 19:00, which puts an end at 18:00 before it and a deadline at 19:30 after it.
  const cases: [object, RegExp][] = [
    [{ end_at: `${today(3)} 18:00` }, /结束时间/],
    [{ deadline_at: `${today(3)} 19:30` }, /不能晚于开始/],
    [{ deadline_at: `${today(-1)} 19:30` }, /截止时间需晚于当前/],
    [{ fixed_fee_cent: -500 }, /费用不正确/],
  ];
  for (const [more, refusal] of cases) await assert.rejects(start(more), refusal);

  const play = await start({ fixed_fee_cent: 0 });
  // Uses `ask`, because `join` would look for an order that a fee of 0 does not create. The member
  // is in at once: host 1 + rival 1 = 2.
  await play.ask(rival, 'join');
  assert.equal((await play.read()).current_players, 2);
});

test('a play without a position is found, and its fee is booked, in its own city', async () => {
  // The position says nothing here, so both the list and the choice of a store for the order have
  // to go by the city code.
  const play = await start({ lat: 0, lon: 0 });
  const listedIn = (city: string) => isListed(rival, `city_code=${city}`, play.id);
  assert.deepEqual([await listedIn('110000'), await listedIn('310000')], [true, false]);
  assert.equal(stores.need((await play.join(rival)).storeId).cityCode, '110000');
});

test('a play is closed to whoever its creator has blocked, and to closed accounts', async () => {
  const play = await start();
  block(host.id, PEOPLE.coach.id);
  // The play disappears from the list, and joining by its id is refused as well.
  assert.equal(await isListed(PEOPLE.coach, '', play.id), false);
  await assert.rejects(play.join(PEOPLE.coach), /无法加入/);
  closeAccount(members.need(140));
  await assert.rejects(play.invite([140]), /已注销/);
});

test('leaving frees the place at once; calling it off gives every fee back', async () => {
  const play = await start();
  const left = await play.joinAndPay(rival);
  await assert.rejects(play.cancel(regular), /没有加入/);
  await play.cancel(rival);
  // The refund is still under way, but its place no longer counts: 4 - 1 = 3.
  assert.equal((await play.read()).missing_count, 3);

  // The rival gets a new order, as the first one is being refunded. The owner joins without
  // paying, so both ways of releasing a place are covered.
  const fees = [left, await play.joinAndPay(rival), await play.joinAndPay(regular), await play.join(owner)];
  // Full with one order unpaid: host 1 + paid 2 + unpaid 1 = 4.
  assert.equal((await play.read()).status, 2);
  await play.cancel(host);
  await assert.rejects(play.cancel(host), /已取消/);
  await assert.rejects(play.join(owner), /已取消/);

  // The money is a moment on its way, and is only told of once it has arrived.
  const toldOfRefund = () =>
    noticesOf(regular.id, 'system').some(
      ({ title, link }) => title === '退款成功' && link === `/orders/${fees[2]?.id}`,
    );
  // The cancellation is told of at once, the refund not yet.
  assert.ok(wasTold(regular, play.id, '球局已取消') && !toldOfRefund());
  // Long enough for the refunds to arrive.
  moveClock(3 * MINUTE);
  assert.equal((await play.read()).status, 3);
  // Paid orders are refunded; the unpaid one is merely cancelled, as there is nothing to give
  // back.
  assert.deepEqual(
    fees.map(({ state }) => state),
    ['refunded', 'refunded', 'refunded', 'cancelled'],
  );
  // Each of the three payments credited the host with 5,000 cents, and each refund took them back
  // again.
  assert.equal(walletOf(host.id).available, 0);
  assert.ok(toldOfRefund());
  // The cancelled play has no live orders left; the member still finds it because `dismissedIds`
  // recorded who was in it.
  assert.ok(await isListed(regular, 'mode=mine', play.id));
});

test('invitations are the creator’s, count once, and follow what the invitee does', async () => {
  const play = await start();
  const answers = async (person = host) =>
    (await connect(person)<{ items: { status: number }[] }>(`GET ${ROOT}/${play.id}/invites`)).items.map(
      ({ status }) => status,
    );
  // Here the invitee has blocked the host, the other way round from the test above, and it stops
  // the invitation just the same.
  block(owner.id, host.id);
  // The rival could be invited but shares the call with somebody who cannot. The count of 1
  // further down shows that nothing was stored here.
  await assert.rejects(play.invite([rival.id, owner.id]), /无法邀请/);
  await assert.rejects(play.invite([rival.id], regular), /只有发起人/);
  await assert.rejects(answers(regular), /只有发起人/);

  assert.partialDeepStrictEqual(await play.invite([rival.id]), { invited: 1, remaining_today: 9 });
  // A repeated invitation changes nothing and uses up none of the day's allowance.
  assert.partialDeepStrictEqual(await play.invite([rival.id]), {
    invited: 0,
    already_invited: 1,
    remaining_today: 9,
  });
  // Ten new ones with nine left, so the whole call is refused.
  await assert.rejects(play.invite(CROWD.slice(0, 10).map(({ id }) => id)), /次数已用完/);
  assert.ok(wasTold(rival, play.id, '球局邀请'));

  // Pending, then accepted once the fee is paid, then declined after leaving, all on the same
  // invitation.
  assert.deepEqual(await answers(), [1]);
  await play.joinAndPay(rival);
  assert.deepEqual(await answers(), [2]);
  await play.cancel(rival);
  assert.deepEqual(await answers(), [3]);
});

test('at its deadline a play that is short is called off; one that has begun cannot be', async () => {
  // Needs three and gets two, the host and the rival; the next one needs only two and gets the
  // same.
  const short = await start();
  const formed = await start({ min_players: 2 });
  const fees = [await short.joinAndPay(rival), await formed.joinAndPay(rival)];
  // Past the deadline and also past the start and end of both plays.
  moveClock(4 * DAY);
  // The play that formed still reads 1, recruiting: the status goes by free places, 4 - 2 = 2, and
  // not by time.
  assert.deepEqual([(await short.read()).status, (await formed.read()).status], [3, 1]);
  assert.deepEqual(
    fees.map(({ state }) => state),
    ['refunded', 'paid'],
  );
  assert.ok(wasTold(host, short.id, '球局未成行'));
  // The start decides here, so a paid place can no longer be given up.
  await assert.rejects(formed.cancel(rival), /已开始/);
});
