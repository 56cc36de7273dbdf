import { withoutOutdated } from './cardGroups';
import type { AgentCardGroup, AssistantBubble } from './types';

const venues = (isSecondBest: boolean, ...cards: [stadiumId: number, date?: string][]) =>
  ({
    kind: 'venues',
    isSecondBest,
    items: cards.map(([stadiumId, date]) => ({ stadiumId, ...(date && { availableSlots: [{ date }] }) })),
  }) as AgentCardGroup;

const SATURDAY = '2026-12-26';
const SUNDAY = '2026-12-27';

test.each<[string, AgentCardGroup, AgentCardGroup | null]>([
  ['a first try that failed goes', venues(true, [1], [9]), null],
  [
    'one for another sport stays',
    { ...venues(true, [9]), sportTypeId: 2 },
    { ...venues(true, [9]), sportTypeId: 2 },
  ],
  ['a venue that comes again goes', venues(false, [1], [9]), venues(false, [9])],
  ['a venue stays for another day', venues(false, [1, SATURDAY]), venues(false, [1, SATURDAY])],
  ['cards of another kind stay', { kind: 'create_group', sport: '' }, { kind: 'create_group', sport: '' }],
])('%s', (_, earlier, left) => {
  const before: AssistantBubble[] = [
    { id: 1, role: 'ai', group: venues(true, [1]) },
    { id: 2, role: 'user', text: '周末的场地' },
  ];
  expect(
    withoutOutdated([...before, { id: 3, role: 'ai', group: earlier }], venues(false, [1, SUNDAY])),
  ).toEqual([...before, ...(left ? [{ id: 3, role: 'ai', group: left }] : [])]);
});
