/*
 * Pins down what is understood from a member's messages, listed oldest first. The tables go from
 * the parts to the whole: the standing wish, the city, the place, and then the tool call that
 * `fillIn` completes from them. Many rows expect nothing, since a wrongly guessed wish narrows a
 * search as much as a real one.
 */
import { cityNamed, fillIn, placeSaid, wishOf } from './fillIn';

const NOTHING = wishOf([]);

// Each row lists only what differs from an empty wish, so a field that is left out must stay
// empty. "打1点到5点" gives 5 - 1 = 4 hours because 打 marks a game, while "1点到5点都有空" gives none, as it
// tells when somebody is free.
test.each<[string[], Partial<typeof NOTHING>]>([
  [['两个半小时 要2片场'], { hours: 2.5, courts: 2 }],
  [['4张台子一起 三个钟'], { hours: 3, courts: 4 }],
  [['不用两片场 一片就够'], { courts: 1 }],
  [['两小时太累了 打一小时'], { hours: 1 }],
  [['1号场付好了 再来两片'], { courts: 2 }],
  [['打1点到5点'], { hours: 4 }],
  [['1点到5点都有空'], {}],
  [['6点到10点闲着 想打会儿'], {}],
  [['周六2点到5点团建'], { date: '周六' }],
  [['一小时100以内 提前两小时能取消吗'], { price_max: 100 }],
  [['要两片场 打两小时', '怎么是六点 我说的八点'], { courts: 2, hours: 2 }],
  [['周五羽毛球 两片场', '那周六呢'], { sport: '羽毛球', date: '周六', courts: 2 }],
  [['两片场 两小时', '不用两片 一片就够'], { courts: 1, hours: 2 }],
  [['要两片场 打两小时', '不用两小时'], { courts: 2 }],
  [['羽毛球 两片场', '我自己想打网球'], { sport: '网球' }],
  [['明晚羽毛球 两片场', '周日想打网球'], { sport: '网球', date: '周日' }],
  [['周日游泳', '游泳算了 别的也行'], { date: '周日' }],
  [['周日羽毛球', '有别的球吗 不一定羽毛球'], { date: '周日' }],
  [['今晚羽毛球', '那明天呢', '还是今天吧 晚点也行'], { sport: '羽毛球', date: '今天' }],
  [['周日羽毛球', '那哪天有'], { sport: '羽毛球' }],
  [['上周六下午打羽毛球多收我60块 给我退了'], {}],
  [['昨天打了两小时羽毛球'], {}],
  [['平时周二打羽毛球 这周二没空'], {}],
  [['一周三次吃不消'], {}],
  [['下周有教练吗 周三下午'], { date: '下周三' }],
  [['刚学羽毛球 晚上周三有吗'], { sport: '羽毛球', date: '周三' }],
  [['周三周四都行'], { date: '周三、周四' }],
  [['我周一三五晚上有空'], { date: '周一三五' }],
  [['周六八点 元旦也行'], {}],
  [['周二到周四'], { date: '周二到周四' }],
  [['周六那场先退款 再给我订周日的'], { date: '周日' }],
  [['后天飞上海 第二天打球'], {}],
  [['打两个小时 二十来个人'], { hours: 2 }],
  [['明晚7点到9点 100以内一小时'], { date: '明晚', hours: 2, price_max: 100 }],
  [['最多给200一节'], { price_max: 200 }],
  [['两百以内', '周六的呢'], { price_max: 200, date: '周六' }],
  [['别超50', '75也超了'], { price_max: 50 }],
  [['别超50', '贵一点也行'], {}],
  [['16岁以下', '3公里以内', '水平3.5以下'], {}],
])('%j wish for %j', (talk, wish) => expect(wishOf(talk)).toEqual({ ...NOTHING, ...wish }));

// "苏州桥" is a bridge and not the city, and two cities in one message leave the choice open.
test.each([
  [['我在广州啊', '那直接订个场'], '广州'],
  [['从上海来 在北京找球友'], '北京'],
  [['苏州桥附近', '上海和杭州'], ''],
])('%j names %s', (talk, city) => expect(cityNamed({ talk })).toBe(city));

// A later "哪里都行" or another city ends an earlier place, and a city alone is no place.
test.each([
  [['住五道口', '想打球'], '五道口'],
  [['我住在望京附近'], '望京'],
  [['太远了，五道口近点'], '五道口'],
  [['我在国贸上班'], '国贸'],
  [['想打球 在望京'], '望京'],
  [['有没有朝阳那边的局'], '朝阳'],
  [['在成都 川大那边'], '川大'],
  [['在学网球'], ''],
  [['我住望京', '哪里都行'], ''],
  [['我住望京', '去上海出差 想打球'], ''],
  [['附近有吗'], ''],
  [['离我近一点'], ''],
])('%j speak of %s', (talk, place) => expect(placeSaid(talk)).toBe(place));

// A total is shared out: 400 for two people becomes 200 each. "一节100" is already a price for one,
// so three children leave it at 100, and a 200 given in the call is not halved again.
test.each<[string, string[], object, object]>([
  ['recommend_courses', ['俩人一共四百以内'], {}, { price_max: 200 }],
  ['recommend_courses', ['我们一共3个娃 一节100以内'], {}, { price_max: 100 }],
  ['recommend_courses', ['俩人一共四百以内'], { price_max: 200 }, { price_max: 200 }],
  [
    'recommend_coaches',
    ['想约女教练 周六下午', '那周日呢'],
    { date: '周日' },
    { gender: '女', time_start: '下午' },
  ],
  [
    'recommend_coaches',
    ['想约女教练 周六下午', '有会教小孩的吗'],
    {},
    { gender: undefined, date: undefined },
  ],
  [
    'recommend_venues',
    ['课上迟到 我要投诉', '晨光女教练周六有空吗'],
    { keyword: '晨光' },
    { date: undefined },
  ],
  [
    'recommend_venues',
    ['找个教练 周日下午 400以内', '望京有场吗'],
    {},
    { date: undefined, price_max: undefined },
  ],
])('%s after %j with %j is filled in: %j', (tool, talk, args, filled) => {
  const result = fillIn(tool, { ...args, said: talk.at(-1), talk });
  // `toMatchObject` wants an expected key to exist even when its value is undefined. A question
  // about a venue itself returns before `date` is set, hence the default.
  expect({ date: undefined, ...result }).toMatchObject(filled);
});
