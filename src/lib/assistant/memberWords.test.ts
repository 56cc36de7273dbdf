import { cityNamed, heardFrom, isPerHead, placeSaid, priceSaid } from './memberWords';

/** What stands in every message, and so tells nothing of this one. */
const { isHourNamed: _, ...NOTHING } = heardFrom({});

test.each<[string, Partial<ReturnType<typeof heardFrom>>]>([
  ['两个半小时 要2片场', { hoursSaid: 2.5, courtsSaid: 2 }],
  ['4张台子一起 三个钟', { hoursSaid: 3, courtsSaid: 4 }],
  ['不用两片场 一片就够', { courtsSaid: 1 }],
  ['两小时太累了 打一小时', { hoursSaid: 1 }],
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
  ['1号场付好了 再来两片', { courtsSaid: 2 }],
  ['能来我们小区教吗', {}],
  ['我38 儿子6岁 老二11岁', { ages: [6, 11], isForChildren: true }],
  ['他11了', { ages: [11], isForChildren: true }],
  ['一个6岁一个11', { ages: [6, 11], isForChildren: true }],
  ['我14 想学打球', { ages: [14], isForChildren: true }],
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
  ['打1点到5点', { hoursThroughout: 4 }],
  ['1点到5点都有空', {}],
])('%s wishes for %j', (said, wishes) => {
  const { isHourNamed: __, ...heard } = heardFrom({ said, talk: [said] });
  expect(heard).toEqual({ ...NOTHING, ...wishes });
});

test.each([
  [['两个孩子想学'], true],
  [['我和老公一起学'], true],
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
  [['要两片场 打两小时', '怎么是六点 我说的八点'], 2, 2],
  [['周五羽毛球 两片场', '那周六呢'], 2, 0],
  [['周五羽毛球 两片场 两小时', '不用两片 一片就够'], 1, 2],
  [['要两片场 打两小时', '不用两小时'], 2, 0],
  [['羽毛球 两片场', '我自己想打网球'], 0, 0],
])('%j wish for %d courts and %d hours', (talk, courtsSaid, hoursSaid) => {
  expect(heardFrom({ said: talk.at(-1), talk })).toMatchObject({ courtsSaid, hoursSaid });
});

test.each([
  [['我在广州啊', '那直接订个场'], '广州'],
  [['从上海来 在北京找球友'], '北京'],
  [['苏州桥附近', '上海和杭州'], ''],
])('%j names %s', (talk, city) => expect(cityNamed({ talk })).toBe(city));

test.each([
  ['人均别超20', true],
  ['一个人20顶天了', true],
  ['20一小时', false],
])('%s is a price for each: %s', (talk, isIt) => expect(isPerHead(20, { talk })).toBe(isIt));

test.each([
  [['住五道口', '想打球'], '五道口'],
  [['我住在望京附近'], '望京'],
  [['太远了，五道口近点'], '五道口'],
  [['我在国贸上班'], '国贸'],
  [['我住望京', '哪里都行'], ''],
  [['我住望京', '去上海出差 想打球'], ''],
  [['附近有吗'], ''],
  [['离我近一点'], ''],
])('%j speak of %s', (talk, place) => expect(placeSaid(talk)).toBe(place));

test.each([
  [['最多给200一节'], 200],
  [['两百以内', '周六的呢'], 200],
  [['别超50', '贵一点也行'], 0],
  [['16岁以下', '3公里以内', '水平3.5以下'], 0],
])('%j allow %d yuan', (talk, price) => expect(priceSaid(talk)).toBe(price));
