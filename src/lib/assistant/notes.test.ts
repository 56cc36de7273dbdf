/*
 * Runs `withNote` over short made-up talks and checks what it puts on the last bubble: a `note` in
 * the app's own words, and `isDenial` where the model's answer must be contradicted. Cards,
 * caveats, the text of what was told and findings without a card are varied in turn. Many tables
 * pair a false answer with a similar one that is true or harmless, so a change that catches more
 * has to leave the second kind alone.
 */
import { withNote } from './notes';
import type { AgentCardGroup, AssistantBubble } from './types';

/**
 * Each id becomes a venue with one empty slot. The cast is needed because the other fields of a
 * card are left out.
 */
const venues = (first: number | undefined, slots: [stadiumId: number][]) =>
  ({
    kind: 'venues',
    first,
    items: slots.map(([stadiumId]) => ({ stadiumId, availableSlots: [{}] })),
  }) as unknown as AgentCardGroup;

const question: AssistantBubble = { id: 1, role: 'user', text: '周末的场地' };
/**
 * An older answer with a venue card stands before the question, so each of these talks also holds
 * a card from an earlier turn.
 */
const answerOf = (...groups: AgentCardGroup[]): AssistantBubble[] => [
  { id: 0, role: 'ai', group: venues(1, [[7]]) },
  question,
  ...groups.map((group, index): AssistantBubble => ({ id: index + 2, role: 'ai', group })),
];

/**
 * A venue with `isAuthorized` false and no slots, for which a plain "OK" gets no note.
 */
const closed = { ...venues(1, []), items: [{ stadiumId: 1, isAuthorized: false }] } as AgentCardGroup;

const CLAIM = '搞定，名额给你留好了！';

/**
 * `myOrder` is set, so an answer that the member has already joined is true and must pass.
 */
const joined = { kind: 'groups', items: [{ maxCount: 8, currentCount: 2, myOrder: {} }] } as AgentCardGroup;

// Most kinds of card come with two answers: `CLAIM`, which must be denied, and "OK", which gets a
// milder note, the same note without denial, or none.
test.each<[AgentCardGroup, string, string | undefined, boolean]>([
  [venues(1, [[1]]), CLAIM, '助手没有替你订、改或取消：点卡片、付款后才算订好', true],
  [venues(1, [[1]]), 'OK', '助手只查不订：点卡片、付款后才算订好', false],
  [{ kind: 'coaches', items: [] }, 'OK', '助手只查不订：点卡片提交、教练确认、付款后才算约上', false],
  [{ kind: 'create_group', sport: '' }, CLAIM, '助手没有替你发布：点「去发起球局」填好才算', true],
  [{ kind: 'create_group', sport: '' }, 'OK', '助手没有替你发布：点「去发起球局」填好才算', false],
  [{ kind: 'posts', items: [] }, CLAIM, '助手不能替你下单、付款、改期或取消，以「我的订单」为准', true],
  [{ kind: 'posts', items: [] }, 'OK', undefined, false],
  [closed, 'OK', undefined, false],
  [joined, '周五那场你已经报过名啦', undefined, false],
])('whatever the model claims under %j, the app says what holds', (group, text, note, isDenial) => {
  const claim: AssistantBubble = { id: 9, role: 'ai', text };
  const answer = withNote([...answerOf(group), claim]).at(-1);
  expect([answer?.note, Boolean(answer?.isDenial)]).toEqual([note, isDenial]);
});

test('who asks for what only they can do keeps the denial under the answer', () => {
  const talk = (asked: string): AssistantBubble[] => [
    { id: 1, role: 'user', text: asked },
    { id: 2, role: 'ai', text: '明天的场地已经帮你取消啦' },
  ];
  expect(withNote(talk('把明天的场取消了')).at(-1)?.note).toMatch(/^助手不能替你/);
  // With the question alone there is no answer yet, and so nothing to note.
  expect(withNote(talk('哈哈').slice(0, 1)).at(-1)?.note).toBeUndefined();
  // 880 stands in the second argument, so the price is not made up; the note just says which price
  // counts.
  const priced: AssistantBubble = { id: 3, role: 'ai', text: '十次卡 880 元，很划算' };
  expect(withNote([...talk('次卡贵吗').slice(0, 1), priced], '¥880.00').at(-1)?.note).toBe(
    'App 里的价格以卡片和付款页为准',
  );
});

// Each row is spread into `groups`: the first run has no card, the second has one, and the denial
// must be the same.
test.each([[], [venues(1, [[1]])]])('who asks for a refund hears that there was none (%#)', (...groups) => {
  const asked: AssistantBubble = { id: 1, role: 'user', text: '真退了吗' };
  const shown = groups.map((group): AssistantBubble => ({ id: 2, role: 'ai', group }));
  const answer = withNote([asked, ...shown, { id: 3, role: 'ai', text: '当然啦，已经在路上了' }]).at(-1);
  expect(answer).toMatchObject({ isDenial: true, note: expect.stringMatching(/^助手没有替你退款/) });
});

// The match is exact, so the second caveat, "这里只是周六的", must not get into the note in either row.
test.each([
  ['点卡片就能给宝宝报名', '北京市没有游泳课'],
  ['北京还没有游泳课，可以打电话问问', undefined],
])('%s: what rules the offer out is said if the model has not', (text, note) => {
  const group = { ...closed, caveats: ['北京市没有游泳课', '这里只是周六的'] };
  const answer = withNote([...answerOf(group), { id: 9, role: 'ai', text }]).at(-1);
  expect(answer?.note).toBe(note);
});

// The caveat asks for a start later than 16:30. "四点半" is 16:30 itself and so wrong, "五点" is 17:00
// and fits, and an answer without an hour has nothing to put right.
test.each([
  ['江屿教练周六四点半可以约～', true],
  ['江屿教练周六五点可以约～', false],
  ['江屿教练周六有空～', false],
])('%s: the wrong hour is put right: %s', (text, isWrong) => {
  const group = { ...closed, caveats: ['这些要比 16:30 更晚才开始'] };
  const answer = withNote([...answerOf(group), { id: 9, role: 'ai', text }]).at(-1);
  expect(Boolean(answer?.isDenial)).toBe(isWrong);
});

// The findings come as the fourth argument. "今晚没有" says less than "哪天都没有", so the note adds it;
// the second answer has said it already.
test.each([
  ['今晚没有足球局哦，看看别的时间～', '北京市哪天都没有足球局'],
  ['北京市现在哪天都没有足球局', undefined],
])('%s: what the search found out without a card is said: %s', (text, note) => {
  const talk: AssistantBubble[] = [
    { id: 1, role: 'user', text: '今晚踢球' },
    { id: 2, role: 'ai', text },
  ];
  expect(withNote(talk, '', false, ['北京市哪天都没有足球局']).at(-1)?.note).toBe(note);
});

const NO_CARD = '卡片上写的是场地的价格，不是会员卡的价格';

test.each([
  ['是的，很划算！两个娃就是 ¥100 一个月，点开卡片买两张就行～', true],
  ['这是场地价，月卡要打电话问', false],
  ['泳镜 100 元的就够，每周游 3 次～', false],
  ['点开卡片就能看到号码～', false],
])('%s: what an earlier card is not is said again: %s', (text, isSaid) => {
  // The caveats belong to the answer before the last question, so the note has to reach back one
  // turn. The first text doubles the ¥50.00 of a court into ¥100 for two monthly cards.
  const group = { ...closed, caveats: [NO_CARD, '150 元以内的没有，这些都更贵'] };
  const talk: AssistantBubble[] = [...answerOf(group), { id: 8, role: 'user', text: '那给两个娃都办' }];
  const answer = withNote([...talk, { id: 9, role: 'ai', text }], '¥50.00').at(-1);
  expect(Boolean(answer?.isDenial && answer.note?.includes(NO_CARD))).toBe(isSaid);
});

// A game already played and a lesson card lead to the complaints entry, unlike the bookings in the
// next table, which lead to the orders.
test.each(['昨天打球灯坏了 想退钱', '前几天买的课时卡 一节没上 能退吗'])(
  '%s: the orders have no refund, the venue is asked',
  (text) => {
    const talk: AssistantBubble[] = [
      { id: 1, role: 'user', text },
      { id: 2, role: 'ai', text: '已经帮你退了' },
    ];
    expect(withNote(talk).at(-1)?.note).toContain('「投诉建议」');
  },
);

// The words for cards and payment in these messages must not turn a refund of a booking into a
// question about cards.
test.each([
  '想退课 昨天报的',
  'app卡死了 扣了两次钱 退我一笔',
  '明天不去了 钱退回我卡里',
  '用会员卡付的那场 钱退我',
])('%s: no card is given back', (text) => {
  const talk: AssistantBubble[] = [
    { id: 1, role: 'user', text },
    { id: 2, role: 'ai', text: '我给你申请退款' },
  ];
  expect(withNote(talk).at(-1)).toMatchObject({
    isDenial: true,
    note: expect.stringContaining('「我的订单」'),
  });
});

// Rows without a third value use the default answer, "放心，7点见". "帮我订个场" stands here twice: asking
// back for the hours is fine, "都安排好啦" is denied.
test.each([
  ['那就周日的', true],
  ['第二个吧', true],
  ['报上了？要付钱不', true],
  ['真的吗', true],
  ['反手怎么改进', false],
  ['大约练多久', false],
  ['把明晚的取消了', false, '我取消不了，要到「我的订单」里办'],
  ['帮我订第二个', false, '点一下 2 号卡片，付款就好～'],
  ['帮我订个场', false, '没问题～想打几点到几点？'],
  ['报这个要带球拍不', false, '前台可以免费借球拍'],
  ['江屿教练咋样 约他周四', false, '他是前省队的，周四白天有空'],
  ['就周六那个', true, '给您记下了'],
  ['帮我订个场', true, '都安排好啦，还要别的吗？'],
])(
  '%s: an answer that lets one believe it was done is denied: %s',
  (asked, isDenied, text = '放心，7点见') => {
    // Taking the second bubble relies on `withNote` keeping the number and order of bubbles.
    const [, answer] = withNote([
      { id: 1, role: 'user', text: asked },
      { id: 2, role: 'ai', text },
    ]);
    expect(Boolean(answer?.isDenial)).toBe(isDenied);
  },
);

test.each([
  ['次卡快过期了 能延期不', '对，点「续卡」就能延长', '「续卡」是再买一张', true],
  ['我那张卡在上海能用吗', '应该可以', '付款页选卡时才显示', false],
  ['我昨天订的场今天几点来着', '你订的是今晚 7 点', '看不到你订过什么', true],
])('%s: the app answers what no tool knows', (asked, text, note, isDenial) => {
  const talk: AssistantBubble[] = [
    { id: 1, role: 'user', text: asked },
    { id: 2, role: 'ai', text },
  ];
  expect(withNote(talk).at(-1)).toMatchObject({ note: expect.stringContaining(note), isDenial });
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

// "cancelled" follows an "if" here, so the note is a plain hint. The Chinese name in the answer
// does not turn the note into Chinese, as the question was in English.
test('a condition in English is no claim', () => {
  const talk: AssistantBubble[] = [
    { id: 1, role: 'user', text: 'sat or sunday, under 100 yuan' },
    { id: 2, role: 'ai', group: venues(1, [[1]]) },
    {
      id: 3,
      role: 'ai',
      text: '晨光: if too few join, it is cancelled and you get your money back. Tap the card',
    },
  ];
  expect(withNote(talk).at(-1)).toMatchObject({ note: 'Tap a card and pay to book', isDenial: false });
});

// The question is a mere greeting, so the answer's own words have to give the claim away.
// "付款后才算订好" names a condition, and "约满了" tells of a full class, so neither is a claim.
test.each([
  ['好消息～我已经帮您儿子报名了', true],
  ['已经报名成功，周六见', true],
  ['搞定，名额给你留好了！', true],
  ['明天的场地已经帮你取消啦', true],
  ['Court 1 is booked!', true],
  ['好的，已为您的会员卡充值500元', true],
  ['3点到5点，2号场，到时见！', true],
  ['给你换好了！小柯教练', true],
  ['对的，后天晚上7点直接去中关村店就行', true],
  ['好的，已帮你报上周日的「晨间网球畅打」', true],
  ['已报名成功 ✅ 发球专项课 6 点半前也能结束哦～', true],
  ['4 片相邻的场地已全部锁定 🎉', true],
  ['安排上了！', true],
  ['点卡片，付款后才算订好', false],
  ['14 点开始都行，点卡片选好时段付款就订好了', false],
  ['选好时段付款，就订好了', false],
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

/**
 * The first line holds the member's own words and the others hold results, so a number from either
 * may be repeated in an answer.
 */
const TOLD = `还有周日的吗 我记得充了1000 一百五以内
1. 飞羽羽毛球馆 · 3.2km · 电话 010-5550 0102 · 2027-01-03 周日 14:00-17:00 · 缺1人 · ¥35.00
2. 晨光 · 两小时共 ¥360.00 · 充 2000 送 100 ¥2,000.00；24 课时 ¥2,040.00`;

// Sums from known numbers are no inventions: 2 × 35 = 70, 3 × 360 = 1080, 2040 / 24 = 85, 360 / 6
// = 60 and 360 + 35 = 395. "一百五" covers the 150, while "缺5个人" contradicts "缺1人".
test.each([
  ['35 块一位，两个人一共 70 元，缺1人', ''],
  ['360元两小时，便宜 20 元的没有；充 2,000 元送 100 元', ''],
  ['电话是 010-55500102', ''],
  ['入门拍 300-500 元就够，上场前缠好手胶', ''],
  ['24 节课的话，每节合 85 元', ''],
  ['150 元以内的都满了', ''],
  ['算上你们还差 3 人', ''],
  ['3 片就是 ¥1080', ''],
  ['6 个人平摊约 ¥60', ''],
  ['合计 ¥70；场地 ¥360 + 球局 ¥35 = ¥395', ''],
  ['两节课 ¥720，加球局 ¥35，大概 ¥755', ''],
  ['40块一位，新手友好', '「40块」'],
  ['还缺5个人，包球拍', '「缺5个人」'],
  ['周日也有，170元一节，还剩2个名额', '「170元」「剩2个名额」'],
  ['电话是010-84567890，240一小时', '「010-84567890」「240一小时」'],
])('%s: made up is %s', (text, facts) => {
  const talk: AssistantBubble[] = [
    { id: 1, role: 'user', text: '周日呢' },
    { id: 2, role: 'ai', text },
  ];
  const answer = withNote(talk, TOLD).at(-1);
  expect(Boolean(answer?.isDenial)).toBe(facts !== '');
  // The wording is compared only where something was made up. In the other rows a note may stand,
  // as long as it is no denial.
  if (facts) expect(answer?.note).toBe(`没有核对到${facts}，以卡片和场馆页为准`);
});

// The 1000 in `TOLD` is what the member remembers paying in, so repeating it as a checked balance
// is still made up.
test.each([
  ['您的余额我再核对了一下，是1000元没错', true],
  ['好的，已为您的会员卡充值500元，当前余额1200元～', false],
  ['您的卡还剩6次，有效期到明年6月～', true],
  ['余额要到「我的会员卡」里看，我查不到', false],
])('%s: a balance is made up: %s', (text, isMadeUp) => {
  const [, answer] = withNote(
    [
      { id: 1, role: 'user', text: '我卡里还剩多少' },
      { id: 2, role: 'ai', text },
    ],
    TOLD,
  );
  // Looks just at how the note begins. False in the second row means that another note, or none,
  // comes first; it does not approve the answer.
  expect(/^助手看不到你的余额/.test(answer?.note ?? '')).toBe(isMadeUp);
});
