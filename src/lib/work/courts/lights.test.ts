/*
 * Checks the light rules against a fixed second, so no result depends on the real clock. The first
 * test covers the edges of the countdown and elapsed time, the second covers order, filters and
 * expiry.
 */
import { lightIsOn, lightsBySpace, lightsJustExpired, lightTimeText, visibleLights } from './lights';
import { parseSpaceLight } from './types';

const light = (raw: object) => parseSpaceLight({ switchStatus: 1, ...raw });

const NOW = 1_000_000;
const stamp = (second: number) => new Date(second * 1000).toISOString();

// The stop second itself still counts as on. 360,000 seconds are 100 hours, and an update 5
// seconds ahead gives no time.
test.each([
  [{ stopTime: NOW + 65 }, true, '00:01:05'],
  [{ stopTime: NOW }, true, '00:00:00'],
  [{ stopTime: NOW - 1 }, false, ''],
  [{ updatedAt: stamp(NOW - 360_000) }, true, '100:00:00'],
  [{ updatedAt: stamp(NOW + 5) }, true, ''],
  [{ switchStatus: 0, stopTime: NOW + 65 }, false, ''],
])('%j is on: %s', (raw, on, time) => {
  expect([lightIsOn(light(raw), NOW), lightTimeText(light(raw), NOW)]).toEqual([on, time]);
});

test('lights are ordered, filtered, and one is taken for each court', () => {
  const lights = [
    light({ id: 1, sort: 2, spaceId: 7, stadiumId: 1 }),
    light({ id: 2, sort: 1, spaceId: 7, stadiumId: 2, stopTime: NOW - 1 }),
    light({ id: 3 }),
  ];
  const ids = (status: string, stores: number[] | null) =>
    visibleLights(lights, status, NOW, stores).map(({ id }) => id);
  // Light 2 has expired, so it appears under '2' and not under '1'.
  expect([ids('', null), ids('1', []), ids('2', null), ids('', [1])]).toEqual([[3, 2, 1], [3, 1], [2], [1]]);
  expect([...lightsBySpace(lights)]).toEqual([[7, lights[1]]]);
  expect([lightsJustExpired(lights, NOW - 1, NOW), lightsJustExpired(lights, NOW, NOW + 1)]).toEqual([
    true,
    false,
  ]);
});
