import {
  branchAlone,
  distanceText,
  formatCount,
  friendlyDate,
  parseJsonArray,
  stripSportPrefix,
  withBranchInView,
} from './display';

test.each([
  [9999, '9999'],
  [10150, '1万'],
  [10500, '1.1万'],
  [99999999, '10000万'],
  [123456789, '1.2亿'],
])('a count of %p is %s', (count, text) => expect(formatCount(count)).toBe(text));

test.each([
  [0.35, '350m'],
  [0.9996, '1000m'],
  [1, '1.0km'],
  [1.15, '1.2km'],
  [-1, ''],
  [undefined, ''],
])('%p km are %p', (km, text) => expect(distanceText(km)).toBe(text));

test.each([
  ['2026-12-31 09:30', '今天'],
  ['2027-01-01', '明天'],
  ['2026-12-30T08:00', '12-30'],
  [null, ''],
])("on New Year's Eve %p is %p", (date, text) =>
  expect(friendlyDate(date, new Date(2026, 11, 31, 23))).toBe(text),
);

test.each([
  ['网球｜城东店', '城东店'],
  ['射击射箭 :  A馆', 'A馆'],
  ['网球：', '网球：'],
  ['网球中心', '网球中心'],
  [' 网球 · 城东店', '网球 · 城东店'],
  [undefined, undefined],
])('the venue %p is called %p', (title, name) => expect(stripSportPrefix(title)).toBe(name));

test.each([
  [
    ['a', 1, 'b'],
    ['a', 'b'],
  ],
  [' ["x","y"]', ['x', 'y']],
  ['{"a":"b"}', []],
  ['[x', []],
])('the tags of %j are %j', (value, tags) => expect(parseJsonArray(value)).toEqual(tags));

test.each([
  ['晨光网球中心（朝阳公园店）', '晨光…朝阳公园店', '朝阳公园店'],
  ['晨光网球中心（朝阳公园店）等3家', '朝阳公园店等3家', '朝阳公园店等3家'],
  ['晨光健身（亦庄店）', '晨光健身（亦庄店）', '亦庄店'],
  ['城东区羽毛球运动中心', '城东区羽毛球运动中心', '城东区羽毛球运动中心'],
])('of the store %p its branch stays in view', (name, short, alone) => {
  expect([withBranchInView(name), branchAlone(name)]).toEqual([short, alone]);
});
