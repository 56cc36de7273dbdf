/*
 * Checks how the matching forms narrow a search and what they send, mostly with tables of inputs
 * that sit on the bounds. The venue and lesson filters run over small fixed lists, while the coach
 * request, the search area and the link to the court grid are compared with whole or partial
 * results. Dates are passed in, so no clock has to be faked.
 */
import { parseAvailableSpaceVenue } from '@/lib/venue/parse';

import { firstSlotHref } from './cards';
import { coachMatchBody, NEW_COACH_FORM } from './coachForm';
import { filterCourseListings } from './courseForm';
import { searchAreaOf } from './place';
import { fitsBudget, NEW_VENUE_FORM, shownWishes } from './venueForm';

// The price 20_000 is kept both by the ¥200 cap and by the option above it.
test.each([
  [0, [0, 10_000, 20_000, 20_001]],
  [10_000, [0, 10_000]],
  [20_000, [0, 10_000, 20_000]],
  [20_001, [20_000, 20_001]],
])('the venue budget %i keeps the prices %j', (budget, kept) => {
  expect([0, 10_000, 20_000, 20_001].filter((price) => fitsBudget(price, budget))).toEqual(kept);
});

// All three wishes are on offer for sport 3 and none for sport 1, where the result must equal that
// of a new form.
test('wishes made for another sport do not narrow the search', () => {
  const wishes = { courtType: 'half_court', floorMaterial: 'wood', smartDevices: ['basketball_smart_hoop'] };
  expect(shownWishes({ ...NEW_VENUE_FORM, ...wishes, sport: 3 })).toMatchObject(wishes);
  expect(shownWishes({ ...NEW_VENUE_FORM, ...wishes, sport: 1 })).toEqual(shownWishes(NEW_VENUE_FORM));
});

test.each([
  [{ classType: 'one_to_one' }, [0]],
  [{ classType: 'small_group' }, [1, 2]],
  [{ classType: 'group' }, [3]],
  [{ budget: 'under100' }, [0]],
  [{ budget: '100to200' }, [1, 2]],
  [{ budget: 'over200' }, [2, 3]],
  [{ quota: 'available' }, [1, 2, 3]],
  [{ quota: 'enough' }, [3]],
  [{ quota: 'small_left', budget: 'over200' }, [2]],
])('%j keeps the lessons with %j places left', (wishes, kept) => {
  // Each lesson has a different number of places left, so that number identifies it in the
  // expected lists. Quotas and prices sit on or next to the limits of the options.
  const lessons = [
    { remainingQuota: 0, maxQuota: 0, price: 0 },
    { remainingQuota: 1, maxQuota: 2, price: 10_000 },
    { remainingQuota: 2, maxQuota: 6, price: 20_000 },
    { remainingQuota: 3, maxQuota: 7, price: 20_001 },
  ];
  const left = filterCourseListings(lessons, { classType: 'all', budget: 'all', quota: 'all', ...wishes });
  expect(left.map((lesson) => lesson.remainingQuota)).toEqual(kept);
});

test('a request for a coach names only the bounds that were chosen', () => {
  const place = { name: '徐汇滨江', cityCode: '310104', cityName: '上海市' };
  const form = { ...NEW_COACH_FORM, place, ntrp: 1, budget: 4, focus: ['发球', '正手'] };
  // `toEqual` ignores keys that are undefined, so bounds that were not chosen may be present
  // without a value. The district code 310104 becomes its city's 310000, not the member's 110000.
  expect(coachMatchBody(form, { date: '2026-06-01', startHour: 18, endHour: 20 }, '110000')).toEqual({
    sport_type_id: 1,
    date: '2026-06-01',
    start_min: 1080,
    end_min: 1200,
    radius_km: 10,
    ntrp_max: 29,
    price_min: 60_000,
    tags: ['发球', '正手'],
    place_name: '徐汇滨江',
    city_code: '310000',
  });
});

const OWN = { cityCode: '110000', lat: 39.9, lon: 116.4 };

// The member's coordinates fill in only when the city is their own; another city without
// coordinates gets 0 and 0.
test.each([
  [null, OWN],
  [{ cityCode: '110000' }, OWN],
  [{ cityCode: '310000' }, { cityCode: '310000', lat: 0, lon: 0 }],
  [
    { cityCode: '310104', lat: 31.2, lon: 121.4 },
    { cityCode: '310000', lat: 31.2, lon: 121.4 },
  ],
])('the place %j is searched as %j', (place, area) => {
  expect(searchAreaOf(place && { name: '某处', cityName: '', ...place }, OWN)).toEqual(area);
});

// The index 3 that is passed in counts only for a slot without a date, giving June 4. May 31 is
// already past and June 8 lies beyond the days of the grid, so neither gives a link.
test.each([
  ['2026-06-02', '2026-06-02'],
  ['', '2026-06-04'],
  ['2026-05-31', undefined],
  ['2026-06-08', undefined],
])('on June 1, a free court of "%s" opens the grid on %s', (date, day) => {
  const venue = parseAvailableSpaceVenue({ available_slots: [{ date, start_time: '18:00' }] });
  const href = firstSlotHref(venue, 3, new Date(2026, 5, 1));
  expect(href?.params).toEqual(day && expect.objectContaining({ date: day, pre: '18:00' }));
});
