import { searchCoaches } from '@/lib/coach/api';
import { getScheduleDetail, searchCourses } from '@/lib/course/api';
import { getGroupPlayDetail } from '@/lib/groupplay/api';
import { fakeServer, gatewayError, platformReply } from '@/testing/fakeServer';

import { getStadiumDetail, searchVenues } from './api';
import { StadiumEvent, trackImpressions, trackStadium } from './trackApi';

const answer = (path: string, data: object) => fakeServer({ [path]: () => platformReply(data) });
const some = (count: number) => Array.from({ length: count }, (_, index) => ({ is_authorized: index < 5 }));

test.each([
  [{ items: some(20), page: { has_more: false, total: 99 } }, 1, false],
  [{ items: some(20), total: 45 }, 2, true],
  [{ items: some(20), page: { total: 45 } }, 3, false],
  [{ list: some(20) }, 1, true],
  [{ items: some(19), list: some(20) }, 1, false],
])(
  'whether more venues follow is judged before the unbookable are dropped (%#)',
  async (reply, page, hasMore) => {
    answer('/v1/platform/stadium/search', reply);
    const found = await searchVenues({ page, bookableOnly: true });
    expect([found.items.length, found.hasMore]).toEqual([5, hasMore]);
  },
);

test('searches leave out what is empty, but for a sport of 0', async () => {
  const sent = fakeServer({});
  await searchVenues({ cityCode: '110000', keyword: '', lat: 0, sportTypeId: 0 });
  await searchCoaches({ tags: [], teachingStyles: ['耐心'], priceMin: 0 });
  expect(sent.map((request) => request.body)).toEqual([
    { city_code: '110000', sport_type_id: 0, page: 1, page_size: 20 },
    { teaching_styles: ['耐心'], page: 1, page_size: 20 },
  ]);
});

test('lessons and coaches are searched by the position, and without one in the city', async () => {
  const sent = fakeServer({});
  for (const search of [searchCourses, searchCoaches]) {
    await search({ cityCode: '310000', lat: 31.2, lon: 121.4 });
    await search({ cityCode: '310000', lat: 0, lon: 0 });
  }
  const byPosition = { lat: 31.2, lon: 121.4, page: 1, page_size: 20 };
  const byCity = { city_code: '310000', page: 1, page_size: 20 };
  expect(sent.map((request) => request.body)).toEqual([byPosition, byCity, byPosition, byCity]);
});

test.each([
  [{ rating_score: '', review_summary: { avg_score: 42 } }, { ratingScore: 42 }],
  [{ rating_score: 0, review_summary: { avg_score: 42 } }, { ratingScore: 0 }],
  [{ is_authorized: false, auth_state: 1 }, { isAuthorized: false }],
  [
    { auth_state: 1, name: '网球 · 城东店' },
    { isAuthorized: true, name: '城东店', id: 7 },
  ],
  [{ cover_image: 'a', images: ['a', { url: 'b' }, { image: 'c' }, ''] }, { images: ['a', 'b', 'c'] }],
  [{ cover_image: 'a', media: {}, images: ['b'] }, { images: ['a'] }],
])('a venue is read from %j', async (reply, detail) => {
  answer('/v1/stadium/7', reply);
  expect(await getStadiumDetail(7)).toMatchObject(detail);
});

test('a lesson falls back on its course', async () => {
  const course = { course_price: 3000, course_content: '<p>A&amp;B&nbsp;</p>' };
  answer('/v1/platform/schedule/3', { consume_price: 0, course, stadium: { lng: '116.4' } });
  expect(await getScheduleDetail(3, 7)).toMatchObject({ consumePrice: 3000, content: 'A&B', lon: 116.4 });
});

test('a group play outlasts the failure of its venue, and a missing one asks for none', async () => {
  const play = {
    play_id: 3,
    stadium_name: '城东店',
    times: ['18:00-19:00', '19:00-20:00'],
    my_order: { platform_order_id: 9, status: '2' },
  };
  const sent = fakeServer({
    '/v1/platform/group_play/3': () => platformReply({ play }),
    '/v1/stadium/7': () => gatewayError(),
  });
  await expect(getGroupPlayDetail(4, 7)).rejects.toThrow('球局不存在或暂不可查看');
  expect(sent).toHaveLength(1);
  expect(await getGroupPlayDetail(3, 7)).toMatchObject({
    stadiumName: '城东店',
    times: ['18:00', '19:00', '19:00', '20:00'],
    myOrder: { orderId: 9, status: 2 },
  });
});

test('events go out once each, two seconds after the first of a batch, whatever becomes of them', async () => {
  jest.useFakeTimers();
  const sent = fakeServer({ '/v1/platform/track/stadium': () => gatewayError() });
  const event = (stadium_id: number, event_type: number) => ({ stadium_id, event_type });

  trackImpressions([3, 0, 5, 3]);
  await jest.advanceTimersByTimeAsync(1900);
  trackStadium(3, StadiumEvent.Click);
  await jest.advanceTimersByTimeAsync(100);
  trackImpressions([5, 8]);
  await jest.advanceTimersByTimeAsync(2000);
  jest.useRealTimers();

  expect(sent.map((request) => request.body)).toEqual([
    { events: [event(3, 1), event(5, 1), event(3, 2)] },
    { events: [event(8, 1)] },
  ]);
});
