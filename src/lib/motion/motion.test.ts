/*
 * Checks the pure helpers of the motion folder: trimming, the radar's markup, key moments, score
 * bands, time texts and the choice of a profile. Expected values are written out as literals, so a
 * changed constant in the radar or the track shows up here as a failure.
 */
import { colors } from '@/lib/theme/tokens';

import { clockText, lengthText, moveHandle, timeAt } from './clip';
import { barColor } from './labels';
import { momentsOf } from './moments';
import { radarSvg } from './radar';
import { initialProfileId, localDateTime } from './rules';

// Times are in seconds and become milliseconds in the body. In the first row the start goes to 10,
// and the 60 s limit then cuts the end from 90 to 70.
test.each([
  ['the start pulls the end along', [30, 90], 10, [10, 70]],
  ['the end pushes the start along', [0, 60], 100, [40, 100]],
  ['halfway between them, the start moves', [10, 30], 20, [20, 30]],
  ['the start stays a second before the end', [10, 11.2], 10.5, [10.2, 11.2]],
  ['the end stays a second after the start', [10, 11.2], 10.7, [10, 11]],
] as const)('trimming: %s', (_, [start, end], finger, expected) => {
  const bounds = { durationMs: 120_000, maxClipMs: 60_000 };
  const moved = moveHandle({ start: start * 1000, end: end * 1000 }, finger * 1000, bounds);
  expect([moved.start / 1000, moved.end / 1000]).toEqual(expected);
});

// A track of 104 has 100 usable units after an inset of 2 on both sides, so x = 52 is halfway:
// 4000 of 8000 ms.
test('a finger beyond the track stays on the video, and times round to seconds', () => {
  expect([-20, 52, 500].map((x) => timeAt(x, 104, 8000))).toEqual([0, 4000, 8000]);
  expect(timeAt(5, 0, 8000)).toBeNull();
  expect([499, 500, 600_000].map(clockText)).toEqual(['00:00', '00:01', '10:00']);
  expect([59_000, 59_500].map((end) => lengthText({ start: 0, end }, 60_000))).toEqual([
    '已选 59 秒',
    '已选 60 秒（上限 60 秒）',
  ]);
});

describe('the radar', () => {
  const draw = (scores: number[], label = '步法') =>
    radarSvg(
      scores.map((score) => ({ label, score })),
      { color: 'blue', ink: 'black', grid: 'grey' },
    );

  // The `points` are those of the outermost ring, whose top lies at 132 - 84 = 48, so they do not
  // depend on the score of 50.
  test.each([
    [3, 'points="180.0,48.0 252.7,174.0 107.3,174.0"'],
    [3, 'x="180.0" y="32.0" text-anchor="middle"'],
    [3, 'x="95.1" y="186.0" text-anchor="end"'],
    [4, 'x="180.0" y="242.0" text-anchor="middle"'],
    [4, 'x="278.0" y="137.0" text-anchor="start"'],
    [5, 'points="180.0,48.0 259.9,106.0 229.4,200.0 130.6,200.0 100.1,106.0"'],
  ])('of %i axes has %s', (count, markup) => {
    expect(draw(Array.from({ length: count }, () => 50))).toContain(markup);
  });

  test('keeps odd scores on the chart and labels out of the markup', () => {
    const svg = draw([NaN, 150, 72.5, -4], '<a>&');
    expect([...svg.matchAll(/>(\d+)<\/tspan>/g)].map(([, figure]) => figure)).toEqual([
      '0',
      '100',
      '73',
      '0',
    ]);
    // NaN counts as 0 but is drawn at 4 per cent of the radius: 132 - 3.36 gives 128.6.
    expect(svg).toContain('cx="180.0" cy="128.6"');
    expect(svg).toContain('&lt;a&gt;&amp;');
    expect(draw([50, 50])).toBe('');
  });
});

// The second frame has no address and the third is marked irrelevant, yet the fourth keeps number
// 4.
test('moments keep their frame numbers', () => {
  expect(momentsOf(['a', '', 'c', 'd'], ['p', 'q', '无关'])).toEqual([
    { url: 'a', index: 1, phase: 'p' },
    { url: 'd', index: 4, phase: '' },
  ]);
});

test('bands, unreadable times and the first person shown', () => {
  expect([80, 79.9, 60, NaN].map(barColor)).toEqual([colors.primary, '#F0A63C', '#F0A63C', colors.accent]);
  // The last text has no offset and is read as local time, so the result is the same in any time
  // zone.
  expect([0, '2024-13-40T25:99:00', '2024-03-05T07:08:09'].map(localDateTime)).toEqual([
    '',
    '2024-13-40 25:99',
    '2024-03-05 07:08',
  ]);
  const profiles = ['1', '2', '3'].map((id) => ({ id, isDefault: id === '2' }));
  expect(['3', '9', ''].map((wanted) => initialProfileId(profiles, wanted))).toEqual(['3', '2', '2']);
});
