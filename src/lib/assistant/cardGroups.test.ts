/*
 * Feeds hand-made groups to `numbered` and checks which cards it numbers on, which it drops as
 * shown already, and what `withLatestFound` then writes into the bubbles. The builders fill in
 * little beyond what tells cards apart, hence their casts. `numbered` gives the new cards as
 * `group`, while `latest` carries fresher data for the old ones.
 */
import { numbered, withLatestFound } from './cardGroups';
import type { AgentCardGroup } from './types';

type Slot = [stadiumId: number, startTime?: string, spaceId?: number];

const venues = (first: number | undefined, slots: Slot[]) =>
  ({
    kind: 'venues',
    first,
    items: slots.map(([stadiumId, startTime, spaceId]) => ({
      stadiumId,
      availableSlots: [{ startTime, spaceId }],
    })),
  }) as AgentCardGroup;

// Columns: title, earlier groups, group expected, numbered lines. In the second row venue 1
// already stands as 1, so the group holds venue 2 alone with `first` 2, yet the lines name both.
test.each<[string, AgentCardGroup[], AgentCardGroup | null, string]>([
  [
    'count on from the earlier ones',
    [venues(1, [[8], [9]])],
    venues(3, [
      [1, '12:00'],
      [2, '12:00'],
    ]),
    '3. 甲\n4. 乙',
  ],
  [
    'stand once, under their first number',
    [venues(1, [[1, '12:00']])],
    venues(2, [[2, '12:00']]),
    '1. 甲\n2. 乙',
  ],
  [
    'stand again at another time',
    [venues(1, [[1, '08:00']])],
    venues(2, [
      [1, '12:00'],
      [2, '12:00'],
    ]),
    '2. 甲\n3. 乙',
  ],
  [
    'stand again with a court for another sport',
    [venues(1, [[1, '12:00', 9]])],
    venues(2, [
      [1, '12:00'],
      [2, '12:00'],
    ]),
    '2. 甲\n3. 乙',
  ],
  [
    'need no second group',
    [
      venues(1, [
        [2, '12:00'],
        [1, '12:00'],
      ]),
    ],
    null,
    '2. 甲\n1. 乙',
  ],
])('cards of one answer %s', (_, answer, group, lines) => {
  const found = venues(undefined, [
    [1, '12:00'],
    [2, '12:00'],
  ]);
  const placed = numbered({ group: found, summary: '找到', cards: ['甲', '乙'] }, answer);
  expect(placed.group).toEqual(group);
  expect(placed.summary).toBe(`找到\n卡片编号：\n${lines}`);
});

test('what the model is ordered to say stands over the cards as well', () => {
  // The last sentence starts with 没有用上, which `caveatsIn` skips, so it yields no caveat. The
  // distance line comes from `from` instead, as these are not venues.
  const summary = `找到 2 节课（⚠️ 这里只是 周六 的，回复时必须说清楚，或再查）。⚠️ 30 元以内的没有，都更贵，回复时必须说清楚这一点。⚠️ 换个时段就有，回复时可以这样提议。
⚠️ 没有用上 style「x」，因为没有这样的条件，回复时必须说清楚这一点。`;
  const group = { kind: 'courses', items: [{ scheduleId: 1 }] } as AgentCardGroup;
  expect(numbered({ group, summary, from: '国贸' }, []).group?.caveats).toEqual([
    '这里只是 周六 的',
    '30 元以内的没有，都更贵',
    '换个时段就有',
    '距离从「国贸」算起',
  ]);
});

test('a class that is found again gains its other lessons', () => {
  const lessons = (...ids: number[]) =>
    ({
      kind: 'courses',
      items: [{ scheduleId: 1, campusSessions: ids.map((scheduleId) => ({ scheduleId })) }],
    }) as AgentCardGroup;
  // The id `lesson 1` is shown already, so `group` is null and the longer lesson list travels in
  // `latest`. The default only satisfies the type.
  const { group, latest = lessons() } = numbered({ group: lessons(1, 2), summary: '' }, [lessons(1)]);
  expect(group).toBeNull();
  expect(withLatestFound([{ id: 1, role: 'ai', group: lessons(1) }], latest)).toMatchObject([
    { group: lessons(1, 2) },
  ]);
});

const coach = (date?: string, startMin?: number) =>
  ({
    kind: 'coaches',
    first: 1,
    items: [{ coachId: 3 }],
    free: { 3: date ? [{ date, startMin }] : [] },
  }) as unknown as AgentCardGroup;

// The last two columns are the start then shown and whether a new card appears. 420 is 07:00 and
// 1140 is 19:00.
test.each([
  ['takes the latest hours of its day', coach('2026-12-31', 420), coach('2026-12-31', 1140), 1140, false],
  ['takes hours where it had none', coach(), coach('2026-12-31', 1140), 1140, false],
  ['keeps its hours where none were read', coach('2026-12-31', 420), coach(), 420, false],
  ['stands again for another day', coach('2026-12-31', 420), coach('2027-01-01', 1140), 420, true],
])('the card of a coach %s', (_, before, found, startMin, isNew) => {
  const { group, latest = found } = numbered({ group: found, summary: '' }, [before]);
  const shown = withLatestFound([{ id: 1, role: 'ai', group: before }], latest);
  expect(shown).toMatchObject([{ group: { free: { 3: [{ startMin }] } } }]);
  expect(group !== null).toBe(isNew);
});
