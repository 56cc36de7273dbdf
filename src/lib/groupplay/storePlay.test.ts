/*
 * Feeds raw records through the real parser and checks the price reduction, duration, button and
 * hint that a store's play shows.
 */
import { parseGroupPlayDetail } from './parse';
import { durationText, formingHint, reductionOf, storePlayButton } from './storePlay';

const playOf = (play: object) => parseGroupPlayDetail({ play }, null, 1);

// 6360 of 10000 is 63.6%, rounded to 64 and shown as 6.4. 9600 gives 9.6, too small a cut to name,
// yet the former price still shows.
test.each([
  [8000, 10_000, 8],
  [6360, 10_000, 6.4],
  [9600, 10_000, 0],
  [0, 0, 0],
  [12_000, 0, 0],
])('%i against a guide price of 10000', (price, formerPrice, tenths) => {
  expect(reductionOf(playOf({ play_price: price, guide_price: 10_000 }))).toEqual({ formerPrice, tenths });
});

// '9-11' is no clock time, so its hours are read as whole numbers. An unreadable start compares as
// false and gives no text.
test.each([
  [['09:00-10:00', '10:00-11:00'], '09:00-11:00'],
  [['9-11'], '9-11'],
  [['09:00-09:00'], ''],
  [['早上-11:00'], ''],
  [[], ''],
])('the duration of %j', (times, text) => expect(durationText(playOf({ times }))).toBe(text));

// An order with status 4 does not block a new booking. A play that starts at eight sharp is
// already closed.
test.each([
  [{ my_order: { platform_order_id: 7, status: 1 } }, 'pay'],
  [{ my_order: { platform_order_id: 7, status: 2 } }, 'view'],
  [{ my_order: { platform_order_id: 7, status: 4 }, max_count: 4, is_alternate: 1 }, 'book'],
  [{ max_count: 4, use_count: 5, is_alternate: 1 }, 'wait'],
  [{ max_count: 4, play_status: -1 }, undefined],
  [{ max_count: 4, play_date: '2026-05-01', times: ['09:00-10:00'] }, 'book'],
  [{ max_count: 4, play_date: '2026-05-01', times: ['08:00-10:00'] }, undefined],
  [{}, undefined],
])('the button of %j at eight', (play, action) =>
  expect(storePlayButton(playOf(play), Date.parse('2026-05-01T08:00+08:00')).action).toBe(action),
);

// Both limits are inclusive: the play has begun at 08:00 and ended at 10:00.
test.each([
  ['07:59', '已达到开场人数要求，可按时组织活动'],
  ['08:00', '球局已开始'],
  ['10:00', '球局已结束'],
])('at %s a full play from eight to ten reads "%s"', (clock, hint) => {
  const play = playOf({ play_date: '2026-05-01', times: ['08:00-09:00', '09:00-10:00'] });
  expect(formingHint(play, Date.parse(`2026-05-01T${clock}+08:00`))).toBe(hint);
});
