/*
 * Checks what `heardFrom` and `isPerHead` read out of a member's Chinese messages, mostly as
 * tables of a sentence and the wishes expected from it. `NOTHING`, the result for no words at all,
 * is the base that the first table adds to.
 */
import { heardFrom, isPerHead } from './memberWords';

/** What stands in every message, and so tells nothing of this one. */
const { isHourNamed: _, ...NOTHING } = heardFrom({});

// An empty object means that the sentence must add no wish. "5对5" gives twice 5, so 10 people;
// "高一" gives 1 + 15, so 16 years; "我38" drops out because ages under 18 go first.
test.each<[string, Partial<ReturnType<typeof heardFrom>>]>([
  ['一小时100以内 提前两小时能取消吗', {}],
  ['室外的啊 那太冷了 换一个', { roof: '室内' }],
  ['室外的，室内也行', {}],
  ['那个场是室外的吧', {}],
  ['游泳算了 别的也行', {}],
  ['有别的球吗 不一定羽毛球', {}],
  ['不要室外的', { roof: '室内', refused: ['室外'] }],
  ['别给我飞羽 行不行', { refused: ['飞羽'] }],
  ['5对5 打全场', { courtKind: '全场', people: 10 }],
  ['找个人单打 就俩人那种', { isSingles: true }],
  ['跟同龄人一起上课', {}],
  ['找个教练一对一', {}],
  ['我们在望京', {}],
  ['要3号场和4号场', { courtNumbers: ['3号场', '4号场'] }],
  ['能来我们小区教吗', {}],
  ['我38 儿子6岁 老二11岁', { ages: [6, 11], isForChildren: true }],
  ['他11了', { ages: [11], isForChildren: true }],
  ['一个6岁一个11', { ages: [6, 11], isForChildren: true }],
  ['我14 想学打球', { ages: [14], isForChildren: true }],
  ['7岁 一节课一个娃150以内', { ages: [7], isForChildren: true }],
  ['小孩身高130 娃1米3 一个孩子150以内', { isForChildren: true }],
  ['周日那节 老二6岁也想去', { ages: [6], isForChildren: true }],
  ['孩子 2 个', { isForChildren: true }],
  ['闺女上高一', { ages: [16], isForChildren: true }],
  ['我妈六十多', { ages: [60], isForAdults: true }],
  ['周四那节去不了了 改到周日', { wantsMove: true }],
  ['约了周四10点 单位有事去不成 周五行不', { wantsMove: true }],
  ['那改到周日呢', {}],
  ['换个女的', { gender: '女', asksForGender: true }],
  ['男的也行 打两小时也行', { asksForGender: true }],
  ['用我的卡付', {}],
  ['卡里还有多少', { asksForBalance: true }],
  ['办张卡多少钱', { asksForCards: true, wantsPage: true }],
  ['付款卡死了', {}],
  ['不要钱的有没有', { wantsFree: true }],
  ['1点到5点都有空', {}],
])('%s wishes for %j', (said, wishes) => {
  // `isHourNamed` is true when nothing was said, so it would differ from `NOTHING` for most
  // sentences. It is taken out on both sides.
  const { isHourNamed: __, ...heard } = heardFrom({ said, talk: [said] });
  expect(heard).toEqual({ ...NOTHING, ...wishes });
});

test('who wants to learn, too, is no longer asked for the children', () => {
  const talk = ['儿子7岁想学网球', '我自己也想学'];
  expect(heardFrom({ said: talk.at(-1), talk })).toMatchObject({ ages: [], isForChildren: false });
});

// The last message that tells a number decides: "周六的呢" tells none, so the friend before it still
// counts, while "单独" sets the number back to one.
test.each([
  [['两个孩子想学'], true],
  [['老大9岁老二7岁 都想学网球'], true],
  [['我和老公一起学'], true],
  [['想学网球 我和老公 一共500'], true],
  [['我们俩'], true],
  [['姐弟俩 一个6岁一个11'], true],
  [['我媳妇也想去'], true],
  [['6个人打羽毛球'], true],
  [['我跟朋友想找个局', '周六的呢'], true],
  [['两个孩子想学', '那老大单独请个教练'], false],
  [['我们在望京'], false],
  [['帮我们老总约个教练'], false],
  [['和老公吵架了 想自己打球'], false],
  [['找个人单打 就俩人那种'], false],
  [['还差两个人的局有吗'], false],
  [['5人制足球局'], false],
  [['能来我们小区教吗'], false],
  [['闺女8岁 我朋友推荐的'], false],
])('%j speak of two: %s', (talk, isParty) => {
  expect(heardFrom({ said: talk.at(-1), talk }).isParty).toBe(isParty);
});

test.each([
  ['人均别超20', true],
  ['一个人20顶天了', true],
  ['20一小时', false],
])('%s is a price for each: %s', (talk, isIt) => expect(isPerHead(20, { talk })).toBe(isIt));
