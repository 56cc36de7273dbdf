/*
 * Walks through group plays over the HTTP routes: a member's own play from its creation to a paid
 * place, the search across stores, and one store's list for a day. Orders are paid directly in the
 * ledger, and the clock is moved forward instead of waiting. The expected stores and plays come
 * from the seeds, so a change there can break these tests.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { momentOf, moveClock, now, today } from '../../core/clock.ts';
import { orders, payOrder } from '../../core/ledger.ts';
import { connect } from '../../testing/connect.ts';

const { regular, rival, newcomer } = PEOPLE;

test("a member's play takes its split fee, and a joiner is in it once that is paid", async () => {
  // The organizer takes one of the two places, which leaves one to fill. The split is by
  // `max_players`: 30,000 / 2 = 15,000 cents each.
  const { play_id: id } = await connect(newcomer)('POST /v1/platform/user_group_play/create', {
    title: '单打',
    location_name: '工人体育场',
    start_at: `${today(1)} 19:00`,
    end_at: `${today(1)} 21:00`,
    fee_mode: 'split',
    total_fee_cent: 30_000,
    max_players: 2,
    organizer_participates: true,
  });
  const join = async (person: Person) =>
    (
      await connect(person)<{ order: { platform_order_id: number; pay_amount_cent: number } }>(
        `POST /v1/platform/user_group_play/${id}/join`,
      )
    ).order;
  // The list of own plays holds those the member runs or is a player in, so it shows whether the
  // payment has counted.
  const isAmongOwn = async () =>
    (
      await connect(rival)<{ items: { user_group_play_id: number }[] }>(
        'GET /v1/platform/user_group_play/list?mode=mine',
      )
    ).items.some((play) => play.user_group_play_id === id);

  const order = await join(rival);
  assert.equal(order.pay_amount_cent, 15_000);
  // Joining again before paying answers the same order and takes no second place.
  assert.deepEqual(await join(rival), order);
  // The unpaid order already holds the last place: organizer 1 + order 1 = 2.
  await assert.rejects(join(regular), /已满员/);
  assert.equal(await isAmongOwn(), false);

  payOrder(orders.need(order.platform_order_id), { method: 'wechat' });
  assert.equal(await isAmongOwn(), true);
  await assert.rejects(join(rival), /已加入/);
});

test("the search for stores' plays narrows by every condition", async () => {
  const nearWangjing = { lat: 39.99, lon: 116.46, distance: 3 };
  // The ids are compared in order, so each case also fixes the sequence of the results.
  const cases: [query: object, storeIds: number[]][] = [
    [{ sport_type_id: 2 }, [STORE.fengtai, STORE.wangjing]],
    [{ keyword: '江景' }, [STORE.xuhui]],
    [{ time_start: '20:00', time_end: '22:00' }, [STORE.chaoyang]],
    [{ keyword: '夜场', people_count: 1 }, []],
    [nearWangjing, [STORE.wangjing]],
    [{ sport_type_id: 1, mode: 'venue' }, [STORE.chaoyang, STORE.xuhui, STORE.haidian]],
  ];
  for (const [query, storeIds] of cases) {
    const { items } = await connect()<{ items: { stadium_id: number }[] }>(
      'POST /v1/platform/group_play/search',
      {
        date: today(1),
        ...query,
      },
    );
    // The query is the message, to tell which case failed.
    assert.deepEqual(
      items.map((play) => play.stadium_id),
      storeIds,
      JSON.stringify(query),
    );
  }
});

test("a store's day offers only the plays that have yet to begin", async () => {
  const day = today(1);
  const startsAt = async (hour: number) => {
    // `moveClock` takes a distance, not a moment, hence the subtraction. The hours must be asked
    // for in rising order to move forward.
    moveClock(momentOf(day, hour * 60) - now());
    const { list } = await connect()<{ list: { start_time: number }[] }>(
      `GET /v1/platform/group_play/list?stadium_id=${STORE.chaoyang}&play_date[]=${day}&number=50`,
    );
    return list.map((play) => play.start_time);
  };
  const plays = await startsAt(0);
  // Starts are minutes of the day, 17:00 being 1020. A play that starts at exactly 17:00 is no
  // longer offered.
  assert.deepEqual(
    await startsAt(17),
    plays.filter((start) => start > 17 * 60),
  );
  // Without an earlier play the comparison above would hold even if nothing were filtered.
  assert.ok(plays.some((start) => start < 17 * 60));
});
