/*
 * Checks the club routes from the outside: the search by city and words, the order of a club's
 * stores, the flag for venues that can be booked, and the binding of a member to a club. The tests
 * call the API as a guest or as a newcomer and compare the answers with the seeded clubs and
 * stores.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { connect } from '../../testing/connect.ts';
import { LISTED_CLUB } from './cast.ts';

interface Stadium {
  stadium_id: number;
}

const guest = connect();
const idsOf = (stadiums: Stadium[]) => stadiums.map((stadium) => stadium.stadium_id);

test('clubs are found by city, by name, and by their open stores in that city', async () => {
  // Each row pairs a query with the clubs expected and, for each club, the stores that matched the
  // words. A hit on the club's name alone, as for 飞羽运动, lists no store, while words from a store's
  // address bring up both the club and that store.
  for (const [query, found] of [
    ['city_code=440000', [[LISTED_CLUB.featured, []]]],
    ['city_code=440100&keyword=徐汇', []],
    ['city_code=330100', [[LISTED_CLUB.featured, []]]],
    ['city_code=110000&keyword=飞羽运动', [[BUSINESS.feiyu, []]]],
    ['city_code=110000&keyword=望京西路', [[BUSINESS.chenguang, [STORE.wangjing]]]],
    ['city_code=110000&keyword=徐汇', []],
    ['city_code=110000&keyword=荣华中路', []],
  ] as const) {
    const { list } = await guest<{ list: { club_id: number; matched_stadiums: Stadium[] }[] }>(
      `GET /v1/platform/clubs?${query}`,
    );
    // The query goes along as the failure message, so a failing row can be told from the others.
    assert.deepEqual(
      list.map((club) => [club.club_id, idsOf(club.matched_stadiums)]),
      found,
      query,
    );
  }
});

test("a club's open stores come nearest first", async () => {
  const { list } = await guest<{ list: Stadium[] }>(
    `GET /v1/platform/clubs/${BUSINESS.chenguang}/stadiums?user_lat=40&user_lon=116.46`,
  );
  // The order matters here: measured from the position in the query, the last store is the
  // farthest.
  assert.deepEqual(idsOf(list), [STORE.wangjing, STORE.chaoyang, STORE.haidian, STORE.xuhui]);
});

test('a claimed venue that sells nothing online does not pass for a bookable one', async () => {
  for (const [id, expected] of [
    [LISTED_CLUB.swimming, false],
    [BUSINESS.feiyu, true],
  ] as const) {
    const { list } = await guest<{ list: { is_authorized: boolean }[] }>(
      `GET /v1/platform/clubs/${id}/stadiums`,
    );
    // The set folds equal flags into one, so this holds only if the list has stores and they all
    // agree.
    assert.deepEqual(new Set(list.map((stadium) => stadium.is_authorized)), new Set([expected]));
  }
});

test('the first binding stands', async () => {
  // The default caller is connected anew on each call, yet the binding lasts, as it belongs to the
  // member and not to the connection.
  const bind = (id: number, as = connect(PEOPLE.newcomer)) =>
    as('POST /v1/user/origin-binding', { business_id: id });
  await assert.rejects(bind(BUSINESS.feiyu, guest), { status: 401 });
  await assert.rejects(bind(0), /俱乐部不存在/);
  const origin = { origin_business_id: BUSINESS.feiyu, origin_business_name: '飞羽运动' };
  assert.deepEqual(await bind(BUSINESS.feiyu), { ...origin, already_bound: false });
  // The second attempt names another club but gets the first one back, with `already_bound` set.
  assert.deepEqual(await bind(BUSINESS.chenguang), { ...origin, already_bound: true });
});
