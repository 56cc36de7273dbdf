/*
 * Pins the wording for nearby stadiums and the texts that are hidden from a profile.
 */
import { hotspotsLine, shownBio, shownRegion } from './labels';

// A distance of 0 counts as unknown: that stadium is still counted, but the nearest is 0.5 km.
test.each([
  [[0.8, 0.5, 0], '甲 等 3 个球场 · 最近 500m'],
  [[0, 0], '甲 等 2 个球场'],
  [[], '看看附近哪些球场有人在打'],
])('stadiums at %j km', (distances, line) => {
  const hotspots = distances.map((distanceKm, index) => ({
    stadiumId: index,
    name: '甲乙丙'.charAt(index),
    lat: 0,
    lon: 0,
    buddyCount: 1,
    distanceKm,
  }));
  expect(hotspotsLine(hotspots, true)).toBe(line);
});

test('texts that only mean "nothing told" are not shown', () => {
  expect(['哈，这个人很懒。', ' 单打 '].map(shownBio)).toEqual(['', '单打']);
  expect([' 保密', '北京 '].map(shownRegion)).toEqual(['', '北京']);
});
