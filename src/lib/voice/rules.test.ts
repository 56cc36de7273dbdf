/*
 * Checks the edges of the release zones and the clock's countdown.
 */
import { recordingClock, releaseModeAt, sendDisc, type ReleaseMode } from './rules';

// Its centre line is at 200, its top at 678.
const DISC = sendDisc(400, 700);

// Switching takes 18 past the centre line, hence 182 and 218. The send zone reaches 8 above the
// disc's top: 670 is still outside, 671 inside.
test.each<[ReleaseMode, number, number, ReleaseMode]>([
  ['send', 201, 600, 'convert'],
  ['send', 200, 600, 'cancel'],
  ['convert', 182, 600, 'convert'],
  ['convert', 181, 600, 'cancel'],
  ['cancel', 218, 600, 'cancel'],
  ['cancel', 219, 600, 'convert'],
  ['cancel', 200, 670, 'cancel'],
  ['cancel', 200, 671, 'send'],
  ['cancel', 100, 0, 'send'],
])('from %s, a finger at (%i, %i) means %s', (from, x, y, expected) => {
  expect(releaseModeAt(x, y, DISC, from)).toBe(expected);
});

test('a finger that stays on a button at the edge of a wide window sends', () => {
  // This point is outside the disc, about 1270 from a centre whose radius is 1210, but not above
  // the button's top at 700.
  expect(releaseModeAt(1050, 720, sendDisc(1100, 700), 'send')).toBe('send');
});

test('the clock counts down its last ten seconds', () => {
  expect([7, 49, 50, 61].map((seconds) => recordingClock(seconds).text)).toEqual([
    '0:07',
    '0:49',
    '还可以说 10 秒',
    '还可以说 0 秒',
  ]);
});
