/*
 * Checks venue search, free courts and follows through the routes, as a guest or a signed-in
 * member would call them, against the seeded data. A booking is made by calling the booking code
 * directly, and the next search sees it, so both work on the same tables. Expected names,
 * distances and prices come from the seeds, and a change there can fail a test here.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { sumOf } from '../../core/sums.ts';
import { courtIdOf } from '../booking/cast.ts';
import { bookCourts } from '../booking/booking.ts';
import { courts } from '../booking/records.ts';
import { PEOPLE, STORE } from '../../core/cast.ts';
import { today } from '../../core/clock.ts';
import { connect } from '../../testing/connect.ts';

interface Found {
  stadium_id: number;
  name: string;
  distance_km: number;
  available_slots: { space_id: number; time: string }[];
}

const guest = connect();
const search = async (what: 'stadium' | 'space', body: object) =>
  (await guest<{ items: Found[] }>(`POST /v1/platform/${what}/search`, body)).items;

/**
 * Close enough to the Wangjing store that it comes first by distance and is the only venue within
 * 1000 metres.
 */
const AT_WANGJING = { lat: 39.997, lon: 116.466 };

test('a city pages nearest first, and is counted alike by the list, the map and the city picker', async () => {
  const query = { city_code: '110000', ...AT_WANGJING, sort_by: 'distance' };
  // Two pages must hold the whole city, since the counts below are compared with their sum. More
  // venues than that would need a third page here.
  const found = [...(await search('stadium', query)), ...(await search('stadium', { ...query, page: 2 }))];
  const distances = found.map((venue) => venue.distance_km);
  assert.equal(found[0]?.stadium_id, STORE.wangjing);
  assert.deepEqual(
    distances,
    distances.toSorted((a, b) => a - b),
  );

  const counts = await guest('GET /v1/platform/stadium/location-counts?city_code=110000');
  const { districts } = await guest<{ districts: { stadium_count: number }[] }>(
    'GET /v1/platform/stadium/map?city_code=110000',
  );
  assert.equal(counts.city_count, found.length);
  assert.equal(
    sumOf(districts, (district) => district.stadium_count),
    found.length,
  );
});

test('every filter narrows the venues', async () => {
  // The keyword cases cover words that must all match, a half-width bracket that finds a
  // full-width one, and a street found in the address alone. `distance` is in metres.
  const cases: [object, string[]][] = [
    [{ district_code: '110108', sport_type_id: 6 }, ['清河浪花游泳中心']],
    [{ city_code: '310000', keyword: '晨光 网球中心(徐汇' }, ['晨光网球中心（徐汇滨江店）']],
    [{ keyword: '丰体南路' }, ['飞羽羽毛球馆（丰台店）']],
    [{ ...AT_WANGJING, distance: 1000 }, ['晨光羽毛球馆（望京店）']],
    [{ keyword: '晨光健身' }, []],
  ];
  for (const [query, names] of cases) {
    assert.deepEqual(
      (await search('stadium', query)).map((venue) => venue.name),
      names,
    );
  }
});

test('the search for free courts stops offering a slot once it is booked', async () => {
  const query = { keyword: '中关村店', date: today(1), time_start: '10:00', time_end: '11:00' };
  const offered = async () => (await search('space', query)).flatMap((venue) => venue.available_slots);
  const court = courts.need(courtIdOf(STORE.haidian, 1));
  // One slot is shown per starting time, that of the first free court; the other courts free at
  // ten stay hidden behind it.
  assert.partialDeepStrictEqual(await offered(), [{ space_id: court.id, time: '10:00-11:00' }]);

  bookCourts({
    memberId: PEOPLE.rival.id,
    storeId: STORE.haidian,
    day: today(1),
    cells: [{ court, time: 600 }],
  });
  // With the first court taken, the next one moves up to stand for ten o'clock.
  assert.partialDeepStrictEqual(await offered(), [{ space_id: court.id + 1, time: '10:00-11:00' }]);

  // A search for two hours offers a court that is free for both before it offers single hours.
  Object.assign(query, { time_start: '09:00' });
  // The first court is still free at nine but no longer at ten, so the whole time falls to the
  // second. Its price is the sum of both hours.
  assert.partialDeepStrictEqual(await offered(), [
    { space_id: court.id + 1, time: '09:00-11:00', price: 32_000 },
    { time: '09:00-10:00' },
  ]);

  // A store that lets nobody book less than two half hours offers both at once.
  const hour = { keyword: '望京店', date: today(1), time_start: '10:00', time_end: '11:00' };
  // The full comparison also shows that no single half hour is offered and that the hour is not
  // listed twice.
  const [badminton] = await search('space', hour);
  assert.deepEqual(
    badminton?.available_slots.map(({ time }: { time: string }) => time),
    ['10:00-11:00'],
  );
});

test('an hour that has begun is offered only to those who ask for it', async () => {
  const from = (time_start: string, time_end: string) =>
    search('space', { keyword: '中关村店', date: today(), time_start, time_end });
  // A span of up to two hours counts as naming the time, so the hour under way is included.
  assert.partialDeepStrictEqual(await from('13:00', '14:00'), [
    { available_slots: [{ time: '13:00-14:00' }] },
  ]);
  // Five hours are a part of the day, so the hour under way is dropped. Both checks hold only
  // while the clock stands between 13:00 and 14:00.
  assert.partialDeepStrictEqual(await from('13:00', '18:00'), [
    { available_slots: [{ time: '14:00-15:00' }] },
  ]);
});

test('a follow is the member’s own, and sent twice counts once', async () => {
  const member = connect(PEOPLE.newcomer);
  const follow = { stadium_id: STORE.haidian, action: 'follow' };
  // The refusal comes before anything is stored.
  await assert.rejects(guest('POST /v1/stadium/follow', follow), /请先登录/);
  await member('POST /v1/stadium/follow', follow);
  await member('POST /v1/stadium/follow', follow);
  // Relies on the newcomer starting without follows; the venue seed gives them to another member.
  assert.equal((await member('GET /v1/member/follows')).total, 1);
  assert.equal((await connect(PEOPLE.rival)(`GET /v1/stadium/${STORE.haidian}`)).is_followed, false);
});
