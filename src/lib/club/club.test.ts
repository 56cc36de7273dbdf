/*
 * Checks paging, parsing and the display rules of clubs together, feeding raw replies through the
 * real parsers rather than building typed clubs by hand. Only the paging test needs the fake
 * server.
 */
import { fakeServer, platformReply } from '@/testing/fakeServer';

import { getClubs } from './api';
import { FEATURED_CLUB_ID } from './brand';
import { parseClub, parseClubStadium } from './parse';
import { bookingOf, distanceTo, sportChips } from './rules';

// Two pages of 20 cover 40 rows, so a total of 41 is the first that leaves one over.
test.each([
  [40, false],
  [41, true],
  [undefined, false],
])('with a total of %s, more follows page 2: %s', async (total, hasMore) => {
  fakeServer({ '/v1/platform/clubs': () => platformReply({ total }) });
  expect(await getClubs('110000', 2)).toEqual({ items: [], hasMore });
});

// Either the id or the trimmed name is enough to match the featured club; part of the name is not.
test.each([
  [{ club_id: FEATURED_CLUB_ID, club_name: '改过名' }, false],
  [{ club_id: 99, club_name: ' Halvesk体育 ' }, false],
  [{ club_id: 99, club_name: 'Halvesk' }, true],
  [{}, true],
])('%j keeps the intro that was sent: %s', (raw, keeps) => {
  expect(parseClub({ ...raw, club_intro: '简介' }).intro === '简介').toBe(keeps);
});

// Without 999 five names are left: three are shown and two counted.
test('unknown sports are dropped before the rest are counted', () => {
  const club = parseClub({ sport_type_ids: ['2', 999, 1, 3, 4, 5] });
  expect(sportChips(club)).toEqual(['羽毛球', '网球', '篮球', '+2']);
});

// Once `bookable_at` is set, a service needs both its support flag and its bookable flag.
test.each([
  [{ support_space: 1, support_edu: 1 }, '订场'],
  [{ support_space: 1, support_edu: 1, bookable_at: 'now', bookable_course: 1 }, '约课'],
  [{ support_edu: 1, bookable_at: 'now', bookable_space: 1 }, undefined],
])('a stadium with %j offers %s', (raw, label) => {
  expect(bookingOf(parseClubStadium(raw))?.label).toBe(label);
});

// One degree of latitude is about 111.2 km. A distance that was sent wins over the computed one,
// and unreadable coordinates give 0.
test.each([
  [{ lat: '40000000', lon: 116_000_000 }, 111.2],
  [{ lat: 40, lon: 116 }, 111.2],
  [{ lat: 40, lon: 116, distance: 3 }, 3],
  [{ lat: '', lon: 'x' }, 0],
])('a stadium at %j is %d km away', (raw, km) => {
  expect(distanceTo(parseClubStadium(raw), { lat: 39, lon: 116 })).toBeCloseTo(km, 1);
});
