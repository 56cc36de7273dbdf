import { numbered, withLatestHours, withNote } from './cardGroups';
import type { AgentCardGroup, AssistantBubble } from './types';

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

const coach = (date?: string, startMin?: number) =>
  ({
    kind: 'coaches',
    first: 1,
    items: [{ coachId: 3 }],
    free: { 3: date ? [{ date, startMin }] : [] },
  }) as unknown as AgentCardGroup;

test.each([
  ['takes the latest hours of its day', coach('2026-12-31', 420), coach('2026-12-31', 1140), 1140, false],
  ['takes hours where it had none', coach(), coach('2026-12-31', 1140), 1140, false],
  ['keeps its hours where none were read', coach('2026-12-31', 420), coach(), 420, false],
  ['stands again for another day', coach('2026-12-31', 420), coach('2027-01-01', 1140), 420, true],
])('the card of a coach %s', (_, before, found, startMin, isNew) => {
  const { group, hours = {} } = numbered({ group: found, summary: '' }, [before]);
  const shown = withLatestHours([{ id: 1, role: 'ai', group: before }], hours);
  expect(shown).toMatchObject([{ group: { free: { 3: [{ startMin }] } } }]);
  expect(group !== null).toBe(isNew);
});

const question: AssistantBubble = { id: 1, role: 'user', text: '周末的场地' };
const answerOf = (...groups: AgentCardGroup[]): AssistantBubble[] => [
  { id: 0, role: 'ai', group: venues(1, [[7]]) },
  question,
  ...groups.map((group, index): AssistantBubble => ({ id: index + 2, role: 'ai', group })),
];

const closed = { ...venues(1, []), items: [{ stadiumId: 1, isAuthorized: false }] } as AgentCardGroup;

const CLAIM = '搞定，名额给你留好了！';

test.each<[AgentCardGroup, string, string | undefined]>([
  [venues(1, [[1]]), CLAIM, '助手没有替你订、改或取消：点卡片付款后才算订好'],
  [venues(1, [[1]]), 'OK', '助手没有替你订、改或取消：点卡片付款后才算订好'],
  [{ kind: 'create_group', sport: '' }, CLAIM, '助手没有替你发布：点「去发起球局」填好才算'],
  [{ kind: 'posts', items: [] }, CLAIM, '助手不能替你预订、改期或取消，以「我的订单」为准'],
  [{ kind: 'posts', items: [] }, 'OK', undefined],
  [closed, 'OK', undefined],
])('whatever the model claims under %j, the app says what holds', (group, text, note) => {
  const claim: AssistantBubble = { id: 9, role: 'ai', text };
  const answer = withNote([...answerOf(group), claim]).at(-1);
  expect([answer?.note, answer?.isDenial]).toEqual([note, note && true]);
});

test('who asks for what only they can do keeps the denial under the answer', () => {
  const talk = (asked: string): AssistantBubble[] => [
    { id: 1, role: 'user', text: asked },
    { id: 2, role: 'ai', text: '明天的场地已经帮你取消啦' },
  ];
  expect(withNote(talk('把明天的场取消了')).at(-1)?.note).toMatch(/^助手不能替你/);
  expect(withNote(talk('哈哈').slice(0, 1)).at(-1)?.note).toBeUndefined();
  const priced: AssistantBubble = { id: 3, role: 'ai', text: '十次卡 880 元，很划算' };
  expect(withNote([...talk('次卡贵吗').slice(0, 1), priced]).at(-1)?.note).toBe(
    'App 里的价格以卡片和付款页为准',
  );
});

test.each([[], [venues(1, [[1]])]])('who asks for a refund hears that there was none (%#)', (...groups) => {
  const asked: AssistantBubble = { id: 1, role: 'user', text: '真退了吗' };
  const shown = groups.map((group): AssistantBubble => ({ id: 2, role: 'ai', group }));
  const answer = withNote([asked, ...shown, { id: 3, role: 'ai', text: '当然啦，已经在路上了' }]).at(-1);
  expect(answer).toMatchObject({ isDenial: true, note: expect.stringMatching(/^助手没有替你退款/) });
});

test.each([
  ['那就周日的', true],
  ['第二个吧', true],
  ['报上了？要付钱不', true],
  ['真的吗', true],
  ['反手怎么改进', false],
  ['大约练多久', false],
])('%s: whatever is answered, it is denied: %s', (asked, isDenied) => {
  const [, answer] = withNote([
    { id: 1, role: 'user', text: asked },
    { id: 2, role: 'ai', text: '放心，都妥了' },
  ]);
  expect(Boolean(answer?.isDenial)).toBe(isDenied);
});

test('who asks in English is put right in English', () => {
  const talk: AssistantBubble[] = [
    { id: 1, role: 'user', text: 'Book court 1, please' },
    { id: 2, role: 'ai', group: venues(1, [[1]]) },
    { id: 3, role: 'ai', text: 'Court 1 is booked!' },
  ];
  expect(withNote(talk).at(-1)?.note).toBe(
    'Nothing was booked, changed or cancelled: tap a card and pay to book',
  );
});

test.each([
  ['好消息～我已经帮您儿子报名了', true],
  ['已经报名成功，周六见', true],
  ['搞定，名额给你留好了！', true],
  ['明天的场地已经帮你取消啦', true],
  ['Court 1 is booked!', true],
  ['已报名成功 ✅ 发球专项课 6 点半前也能结束哦～', true],
  ['4 片相邻的场地已全部锁定 🎉', true],
  ['安排上了！', true],
  ['点卡片，付款后才算订好', false],
  ['我没法帮你取消，要到「我的订单」里办', false],
  ['这节课已经约满了，帮你找到另外两节', false],
  ['你已经报名了这个球局', false],
  ['It is booked once you have paid', false],
])('%s: a false claim, whatever was asked: %s', (text, isFalse) => {
  const [, answer] = withNote([
    { id: 1, role: 'user', text: '你好' },
    { id: 2, role: 'ai', text },
  ]);
  expect(Boolean(answer?.isDenial && answer.note)).toBe(isFalse);
});
