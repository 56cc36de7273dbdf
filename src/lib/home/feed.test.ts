/*
 * Follows raw feed items through parseHomeFeedItem into the places that use them: the texts of a
 * card, its estimated height, and the address and data handed to the next screen. Most
 * expectations are worked examples of the fallbacks between these steps.
 */
import { takeHandoff } from '@/lib/navigation/handoff';
import type { Raw } from '@/lib/read/fields';

import { availabilityText, coverRatioFor, estimateBodyHeight, priceText, timeText } from './feedCard';
import { handOverFeedItem } from './handOver';
import { parseHomeFeedItem } from './parse';

/**
 * Months count from 0, so this is 18 May 2026, half an hour before midnight. The 19th must read as
 * tomorrow by calendar day, not by hours elapsed.
 */
const NOW = new Date(2026, 4, 18, 23, 30);
const chars = (count: number) => '球'.repeat(count);

// A ratio that is no number becomes 1.2. A price of null gives way to the lowest price, but a
// price of 0 stays. Empty tags are kept while the number 3 is dropped.
test.each<[Raw, object]>([
  [
    { image_ratio: 'tall', price: null, min_price: 30 },
    { imageRatio: 1.2, price: 30 },
  ],
  [
    { image_ratio: '0.8', price: 0, min_price: 30 },
    { imageRatio: 0.8, price: 0 },
  ],
  [
    { tags: ['', '夜场', 3], comment: 'none' },
    { tags: ['', '夜场'], comment: undefined },
  ],
  [{ comment: {} }, { comment: { authorName: '球友', reviewId: 0 } }],
])('%j is read as %j', (raw, item) => {
  expect(parseHomeFeedItem(raw)).toMatchObject(item);
});

test('a cover keeps the shape of its id, also where the hash overflows', () => {
  expect(['1', '2', '3', '12', '1024', '2026051800101'].map(coverRatioFor)).toEqual([
    0.62, 0.86, 0.75, 0.75, 0.62, 0.86,
  ]);
});

// At width 174 a line holds floor(154 / 13) = 11 characters. Thirty characters take 3 lines, so
// the first body is 50 + 3 * 20 = 110.
test.each<[Raw, number]>([
  [{ type: 'post', title: chars(30), post: {} }, 110],
  [{ type: 'post', post: {} }, 70],
  [{ type: 'stadium', title: chars(8) }, 94],
  [{ type: 'comment', stadium_name: '球馆', comment: { content: chars(40) } }, 110],
  [{ type: 'comment', comment: {} }, 68],
])('the body of %j is estimated at %i', (raw, height) => {
  expect(estimateBodyHeight(parseHomeFeedItem(raw), 174)).toBe(height);
});

// A court ignores surplus_count, and a venue shows no time even when it has one.
test.each<[Raw, string[]]>([
  [
    { type: 'group_play', date: '2026-05-19', start_time: '19:00', surplus_count: 5 },
    ['AA', '余5', '明天 19:00'],
  ],
  [
    { type: 'space', price: -1, start_time: '9:00', end_time: '10:00', surplus_count: 5 },
    ['面议', '', '9:00-10:00'],
  ],
  [{ type: 'stadium', start_time: '19:00' }, ['', '', '']],
])('the card of %j says %j', (raw, texts) => {
  const item = parseHomeFeedItem(raw);
  expect([priceText(item), availabilityText(item), timeText(item, NOW)]).toEqual(texts);
});

const COURT = {
  type: 'space',
  stadium_id: 3,
  title: '望京店',
  start_time: '9:00',
  end_time: '10:30',
  price: 9000,
};
const booking = (date: string, pre = '09:00-10:30') => ({
  pathname: '/venue/book',
  params: { id: '3', date, pre, price: '9000' },
});

// Booking needs a start time; without one the venue's own page opens. A price is passed on for a
// court only. Hours are padded, so '9:00' arrives as '09:00'.
test.each<[Raw, unknown]>([
  [{ ...COURT, date: '2026-05-20' }, booking('2026-05-20')],
  [{ ...COURT, end_time: '' }, booking('', '09:00')],
  [
    { ...COURT, type: 'stadium', date: '2026-05-20' },
    { pathname: '/venue/book', params: { id: '3', date: '2026-05-20', pre: '09:00-10:30' } },
  ],
  [{ ...COURT, start_time: '' }, '/venue/3'],
  [{ type: 'post', post: { post_id: 7, video_url: 'a.mp4' } }, '/video?postId=7'],
  [{ type: 'post', post: { post_id: 7 } }, '/post?id=7'],
  [{ type: 'schedule', id: 12, stadium_id: 3 }, '/course/12?sid=3'],
  [{ type: 'group_play', id: 12, stadium_id: 3 }, '/groupplay/12?sid=3'],
  [{ type: 'comment', stadium_id: 3 }, '/venue/3'],
  [{ type: 'post' }, null],
])('%j opens %j', (raw, href) => {
  expect(handOverFeedItem(parseHomeFeedItem(raw))).toEqual(href);
});

// The handoff is read back under the same key that carries the review's id.
test('a review that names no target is handed over as one of its item’s venue', () => {
  const raw = {
    type: 'comment',
    cover_image: 'a.jpg',
    stadium_id: 3,
    stadium_name: '望京店',
    comment: { id: 9 },
  };
  expect(handOverFeedItem(parseHomeFeedItem(raw))).toBe('/review?id=9');
  expect(takeHandoff('review:9')).toMatchObject({ cover: 'a.jpg', targetId: 3, targetName: '望京店' });
});
