/*
 * Tests buddy suggestions and the map of busy stores through their routes, mostly as the rival.
 * The tests share one set of data and one clock and run from top to bottom. The second closes the
 * newcomer's account and the last moves the clock by 150 days, so a test that needs either
 * unchanged belongs above them.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE, STORE } from '../../core/cast.ts';
import { DAY, moveClock } from '../../core/clock.ts';
import { closeAccount, members } from '../../core/people.ts';
import { connect } from '../../testing/connect.ts';

const asRival = connect(PEOPLE.rival);

type Buddy = { member_id: number; gender: number; sports: string[] };

const suggested = async (query: string) =>
  (await asRival<{ items: Buddy[] }>(`GET /v1/platform/community/buddies?${query}`)).items;

test('suggestions follow the seed and the filters, and leave out the member and whom they blocked', async () => {
  // The large page makes a missing id mean that the member was left out, not that they are on a
  // later page, as long as all suggestions fit into 100.
  const idsOf = async (seed: number) =>
    (await suggested(`seed=${seed}&page_size=100`)).map((buddy) => buddy.member_id);
  const ids = await idsOf(1);
  assert.deepEqual(await idsOf(1), ids);
  assert.notDeepEqual(await idsOf(2), ids);
  // 139 is somebody the rival has blocked. 138 has to be there, so a list that is empty by mistake
  // fails.
  assert.deepEqual(
    [PEOPLE.rival.id, 139, 138].map((id) => ids.includes(id)),
    [false, false, true],
  );

  // The length is tested as well because `every` is true for an empty list.
  const women = await suggested('sport_type_id=2&gender=2');
  assert.ok(
    women.length > 0 && women.every(({ gender, sports }) => gender === 2 && sports.includes('羽毛球')),
  );
});

test('a new member is suggested from naming a sport until their account is closed', async () => {
  const asNewcomer = connect(PEOPLE.newcomer);
  const path = '/v1/platform/member/match_profile';
  const isSuggested = async () =>
    (await suggested('page_size=100')).some((buddy) => buddy.member_id === PEOPLE.newcomer.id);
  const { profile } = await asNewcomer<{ profile: object }>(`GET ${path}`);
  // Sends the profile back as it was read, with only bio and sports replaced. A bio without a
  // sport is not enough to be suggested.
  await asNewcomer(`PATCH ${path}`, { ...profile, bio: '刚来', sports: [] });
  assert.equal(await isSuggested(), false);
  await asNewcomer(`PATCH ${path}`, { ...profile, sports: [{ sport_type_id: 1, level: 2 }] });
  assert.equal(await isSuggested(), true);
  // The profile still names a sport at this point, so only the closing can explain why the member
  // disappears.
  closeAccount(members.need(PEOPLE.newcomer.id));
  assert.equal(await isSuggested(), false);
});

test('the map counts the last 90 days at the stores nearby', async () => {
  // Sorted by id because the map puts the busiest first, an order that would change with the
  // seeded visits.
  const busy = async (query: string) =>
    (
      await asRival<{ hotspots: { stadium_id: number }[] }>(`GET /v1/platform/community/buddy-map?${query}`)
    ).hotspots
      .map((spot) => spot.stadium_id)
      .sort((a, b) => a - b);
  assert.deepEqual(await busy('lat=39.9&lon=116.4&sport_type_id=2'), [STORE.wangjing, STORE.fengtai]);
  assert.deepEqual(await busy('lat=23.1&lon=113.3'), []);
  // Far more than the 90 counted days, so that bookings up to a week ahead have also dropped out
  // of the count.
  moveClock(150 * DAY);
  assert.deepEqual(await busy('lat=39.9&lon=116.4'), []);
});
