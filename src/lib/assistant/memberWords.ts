// What the member has said. It fills in what the model leaves out of a call, and takes nothing out of it.

import { CITIES, shortCityName } from '@/lib/location/cities';
import type { Raw } from '@/lib/read/fields';
import { SPORTS } from '@/lib/sports/catalogue';

import { namesChildren } from './names';
import { inDigits } from './numerals';
import { wordsOf } from './readArgs';

/** Numbers as digits, and one word for each thing. */
const plain = (words: string) =>
  inDigits(words.replaceAll('俩', '两个').replaceAll('仨', '三个'))
    .replace(/(\d)\s*(个钟头?|个点(?!儿)|钟头|h\b)/gi, '$1小时')
    .replace(/(\d(?:点半?)?)[~～](?=\d)/g, '$1到')
    .replace(/不[要花]钱/g, '免费')
    .replaceAll('露天', '室外')
    .replaceAll('整场', '全场');

/** What is refused, taken back or over, or stands in the way. "行不行" and "别的" are none of these. */
const REFUSED =
  /^(不用|不要|不想|不是|别(?![的人])|除了|怕|怎么|.{2}好$)|太(?![好棒])|(?<!行)不行|(?<!够)不够|(?<!对)不对|没空|有[事会]|开会|昨[天晚]|打了|[付订报约买]好?了|不[打学游踢练去]了|(?<!还是.{0,6})算了|[加上]班|上课了|刚|打[完过]|提前|迟到|地铁|开车|车程/;

/** "那个场是室外的吧" */
const ASKED = /是.*[吧吗么啊呢]$/;

/** "男的也行" */
const OPEN = /也.?(行|可以|能|成|好)|无所谓|不1定|别的(球|项目|运动)/;

/** A message in what it wishes for, what would do as well, and what it refuses. People part their clauses by blanks. */
export function wishesIn(said: string) {
  const clauses = plain(said).split(/[\s，,。！？!?；;~～]+/);
  const kindOf = (clause: string, index: number) => {
    if (OPEN.test(clause)) return 'open';
    const isTurnedDown = /^[那这]?太(?![好棒])/.test(clauses[index + 1] ?? '');
    return REFUSED.test(clause) || isTurnedDown ? 'refused' : ASKED.test(clause) ? 'asked' : 'wished';
  };
  const of = (kind: string) => clauses.filter((clause, index) => kindOf(clause, index) === kind);
  return { wished: of('wished').join(' '), open: of('open').join(' '), refused: of('refused') };
}

/** The one of its kind that is wished for, if no other would do as well. */
export function wishIn({ wished, open }: { wished: string; open: string }, kind: RegExp): string {
  const [wish = '', other] = new Set(wished.match(kind));
  return other || open.search(kind) >= 0 ? '' : wish;
}

/** The last number of its kind: whoever names two corrects the first. */
const lastNumber = (words: string, kind: RegExp) =>
  Number([...words.matchAll(kind)].at(-1)?.slice(1).find(Boolean) ?? 0);

/** "一个半小时". An hour is also what prices are for. */
function hoursIn(wished: string): number {
  const hours = lastNumber(wished.replace(/个?半小时/g, '.5小时'), /(\d(?:\.\d)?)个?小时(?![后内前])/g);
  return hours === 1 && /多少|以[内下]|[块元]|\d{2}/.test(wished) ? 0 : hours;
}

function only<T>(found: T[]): T | undefined {
  const [first, other] = new Set(found);
  return other === undefined ? first : undefined;
}

/** "从上海来", "南京西路" and "苏州桥" mean no city to play in. */
const CITY = new RegExp(
  `(?<![从离])(${CITIES.map(({ name }) => shortCityName(name)).join('|')})(?![路街大站东西南北桥港湾人菜队来]|时间)`,
  'g',
);

/** That of the call, or else the one that was named last, perhaps some messages ago. */
export function cityNamed(args: Raw): string {
  const cities = [args.talk, args.near].flat().map((words) => wordsOf(words).match(CITY) ?? []);
  return wordsOf(args.city) || (only(cities.findLast(({ length }) => length > 0) ?? []) ?? '');
}

const ADULT = 18;

/** "6岁", "他11了", "六十多" and the years of school: "三年级", "初一" */
const AGE =
  /(\d{1,2})\s*岁|(?:我(?=\d\d(?:[\s，,。了]|$))|[他她娃都]|孩子|儿子|女儿|闺女|老[大2]|今年|刚?满|(?<=岁.{0,4}1个))\s?(\d{1,2})(?![\d\s]*[点:：月号日个人块元片次节])|([5-9]0)多(?![分块元人个])|([1-6])年级|初([1-3])|高([1-3])/g;
const YEARS_BEFORE = [0, 0, 0, 6, 12, 15];

/** Of those for whom it is, as they were named last: "我38，儿子6岁，女儿11岁". A parent is not meant. */
function agesIn(talk: string[]): number[] {
  const named = talk
    .map((words) =>
      [...plain(words).matchAll(AGE)].map(([, ...found]) => {
        const index = found.findIndex(Boolean);
        return Number(found[index]) + (YEARS_BEFORE[index] ?? 0);
      }),
    )
    .filter(({ length }) => length > 0);
  const last = named.at(-1) ?? [];
  // "7岁不行啊" does not forget the other child.
  const ages = named.find((each) => last.every((age) => each.includes(age))) ?? [];
  const children = ages.filter((age) => age < ADULT);
  if (children.length > 1 && /大的那?个|老大/.test(talk.at(-1) ?? '')) return [Math.max(...children)];
  if (children.length > 1 && /小的那?个|老二/.test(talk.at(-1) ?? '')) return [Math.min(...children)];
  return children.length > 0 ? children : ages;
}

const RELATIVES =
  '老[公婆]|媳妇|朋友|同[事学]|闺蜜|室友|家人|爸|妈|对象|[男女]朋?友|孩子|儿子|女儿|闺女|娃|弟弟|妹妹|哥哥?|姐姐?';

/** Two who both want a place, and nothing less: "我们在望京" and "帮我们老总约" are said by one, for one. */
const PARTY = new RegExp(
  [
    '([我咱]们?|姐[弟妹]|兄[弟妹]|[父母][子女]|夫妻)(2个|1起)',
    '[2-9]个([男女]?[孩娃]|小[孩朋]|大人|儿子|女儿)(?!的[爸妈])|双胞胎',
    `[和跟带]我?(${RELATIVES}).{0,3}(1起|1块|都|想|要|去|来|打|学|上课|报)`,
    `(${RELATIVES}|我们)[也都](想|要|去|来|打|学|报|1起)`,
  ].join('|'),
);

const PEOPLE = /(?<![缺差满]|\d)(\d{2,}|[2-9]) ?个?(?:人(?![均民制局场])|老?同[学事]|朋友|队友)/g;

/** "那老大单独请个教练" */
const ALONE = /单独|1对1|就我?1个人|老[大2]|[大小]的那个/;

/** How many take part, if the message speaks of it. */
function partyIn(message: string): number | undefined {
  // "找个人单打，就俩人那种" is said by one.
  const own = plain(message).replace(/找\d?个?(人|搭子|球友|伴).{0,12}/g, '');
  const counted = lastNumber(own, PEOPLE) || (PARTY.test(own) ? 2 : 0);
  return counted || (ALONE.test(own) ? 1 : undefined);
}

/** Who puts one thing right holds on to the rest. */
const CORRECTS = /我(说|要)的是?|[选弄搞订看]错|不对/;

/** One wish: all that was said since its sport was named. */
export const wishSince = (talk: string[]) =>
  talk.slice(
    Math.max(
      talk.findLastIndex(
        (words) => SPORTS.some(({ name }) => wishesIn(words).wished.includes(name)) && !CORRECTS.test(words),
      ),
      0,
    ),
  );

/** What stands until the wish speaks of its kind again: "两片场", and then "八点到十点". */
function standing(talk: string[], kind: RegExp): string {
  const latest = wishSince(talk).findLast((words) => plain(words).search(kind) >= 0);
  return wishesIn(latest ?? '').wished;
}

const COURTS = /(\d)个?(?:片|块场|场地|张(?=[台桌球\s，,。]|$)|台子)/g;

const COURT_KIND = /[全半]场(?!时间)|VIP/gi;

const CLOCK = /\d(点|:\d\d|个?小时)/;

/** "8点到10点" and "8-10点", the part of the day perhaps said apart from it. */
export const FROM_TO = /(\d{1,2})(?::(\d\d)|点(半?))?(?:到|-|至)(?:下午|晚上?)?(\d{1,2})(?::(\d\d)|点(半?))/g;

/** The one time from when to when the wish names, with the hours it takes. */
export function fromToSaid(talk: string[]): { words: string; hours: number } {
  const words = wishIn({ wished: standing(talk, CLOCK), open: '' }, FROM_TO);
  const [[, from, fromMinutes, fromHalf, to, toMinutes, toHalf] = []] = words.matchAll(FROM_TO);
  const clock = (hour = '', minutes = '', half = '') => Number(hour) + (half ? 0.5 : Number(minutes) / 60);
  const hours = clock(to, toMinutes, toHalf) - clock(from, fromMinutes, fromHalf);
  return { words, hours: hours < 0 ? hours + 12 : hours };
}

export const saysNumber = (number: number, args: Raw) =>
  new RegExp(`(?<!\\d)${number}(?!\\d)`).test(plain([args.talk].flat().map(wordsOf).join('\n')));

/** "200以内", "别超50" and "最多给200一节"; 0 where nothing is said, or it no longer matters. */
export function priceSaid(talk: string[]): number {
  const words = standing(talk, /\d[块元]?[以之][内下]|超|最多|顶多|预算|贵.?点|不差钱|价格/);
  const price = '(?<![\\d.])(\\d{2,})(?![\\d.]|岁|分|公里|小时|人|点|米)';
  return lastNumber(
    words,
    new RegExp(`${price}[块元]?[以之][内下]|(?:超过?|(?:最多|顶多|预算).{0,3}?)${price}`, 'g'),
  );
}

const ANYWHERE = /哪[里儿]?都[行可]|多远都|远近/;

/** "住五道口" and "五道口近点": where the member is, whatever the sport, since they spoke of another city. */
export function placeSaid(talk: string[]): string {
  const city = cityNamed({ talk });
  const isElsewhere = (words: string) => words.search(CITY) >= 0 && !words.includes(city);
  const here = talk.slice(talk.findLastIndex(isElsewhere) + 1);
  const latest = here
    .slice(Math.max(city ? here.findIndex((words) => words.includes(city)) : 0, 0))
    .findLast((words) => ANYWHERE.test(words) || PLACE.test(words));
  const place =
    PLACE.exec(latest ?? '')
      ?.slice(1)
      .find(Boolean) ?? '';
  return ANYWHERE.test(latest ?? '') || NOWHERE.test(place) ? '' : place;
}

/** "人均别超20" */
export function isPerHead(price: number, args: Raw): boolean {
  const talk = plain([args.talk].flat().map(wordsOf).join('\n'));
  const amount = `(?<!\\d)${price}(?!\\d)`;
  const shared = `(人均|[每1]个?人|AA)\\D{0,4}${amount}|${amount}\\D{0,2}([每1]个?人|人均)`;
  return price > 0 && new RegExp(shared, 'i').test(talk);
}

const PLACE =
  /(?:住在?|家在|我人?在|我们在)([\p{Script=Han}A-Za-z]{2,8}?)(?=附近|[这那]边|周边|一带|上班|[\s，,。！？]|$)|(?:^|[\s，,。！？在找去到离个的])(?![在找去到离想要就我你有个])([\p{Script=Han}A-Za-z]{2,8}?)(?=附近|[这那]边|周边|一带|近一?点)/u;

const NOWHERE = /家|公司|单位|学校|小区|[我你他她它哪]|地铁|有没有/;

const ROOF = /室[内外]/g;

const OWN_CARD = /余额|卡[里内上]?.{0,3}(还有|还?剩|够不够)|(够不够|还剩).*卡/;
const CARD_PRICE = /[办买充开].{0,6}卡|卡.{0,6}(多少|价|贵|便宜|哪|怎么|吗)|有.{0,6}卡/;

export function heardFrom(args: Raw) {
  const said = wordsOf(args.said);
  const keyword = wordsOf(args.keyword);
  const talk = [args.talk].flat().map(wordsOf);
  const all = plain(talk.join('\n'));
  const party = talk.map(partyIn).findLast(Boolean) ?? 0;
  const ages = agesIn([...talk, keyword]);
  const { refused, ...wishes } = wishesIn(said);
  const { wished } = wishes;
  const refusedRoof = wishIn({ wished: refused.join(' '), open: '' }, ROOF);
  return {
    sport: only(SPORTS.filter(({ name }) => wished.includes(name)))?.id,
    hoursSaid: hoursIn(standing(talk, /小时/)),
    courtsSaid: lastNumber(standing(talk, COURTS), COURTS),
    /** "10个人"; 0 where nobody has counted them. */
    people: (party > 1 && party) || 2 * lastNumber(all, /([2-9]|\d{2,}) ?(?:对|v|vs|打) ?\d/gi),
    /** What a venue may have beside other courts. */
    courtKind: (standing(talk, COURT_KIND) + keyword).match(COURT_KIND)?.at(-1) ?? '',
    courtNumbers: [...new Set((wished + keyword).match(/\d+号场/g))],
    roof:
      wishIn({ ...wishes, wished: `${keyword} ${wished}` }, ROOF) ||
      (refusedRoof && (refusedRoof === '室内' ? '室外' : '室内')),
    /** Perhaps names: "别给我飞羽" */
    refused: refused.flatMap(
      (clause) => /^(?:别(?:再?给我|推荐|来|选)?|不(?:要|想去)|除了)([^\d]{2})/.exec(clause)?.[1] ?? [],
    ),
    ages,
    isForChildren: ages.some((age) => age < ADULT) || namesChildren(all + keyword),
    isForAdults: /我[爸妈]|老人|爷爷|奶奶|外[公婆]|成人|大人/.test(said) && !namesChildren(said),
    isParty: party > 1,
    /** "下周三才到上海" */
    isFromThen: /才(到|回|能|有空)|还没[到回]|[以之]后/.test(all),
    isSingles: /单打/.test(wished) && !/双打/.test(wished),
    /** "晚上" begins at no hour. */
    isHourNamed: !said || /\d\s*[点:：]/.test(standing(talk, /\d\s*[点:：]|[早晚]|[上中下]午/)),
    /** "打1点到5点" is played throughout; "1点到5点都有空" is not. */
    hoursThroughout: /之间|都[行可]|有空|随便|哪/.test(standing(talk, CLOCK)) ? 0 : fromToSaid(talk).hours,
    hasBudget: /预算|总共|1共|合计|加起来/.test(all) && !/[每1]小时\D{0,4}\d/.test(all),
    wantsNear: /近(?!期|况)|旁边/.test(wished),
    wantsFree: /免费(?!停车|体验|试|[借取])/.test(wished),
    wantsRegular: /固定|长期|每个?(周|星期|礼拜|天|晚)/.test(said),
    wantsTrial: /先试|试1?[次节堂]|试听|试课|体验(?![卡好差])/.test(wished),
    /** Who was in has to get out first. */
    wantsMove:
      (/[换改挪调延推](到|成|期|去|个)|改期/.test(said) &&
        /[报订约]的|[报订约买]了|那[节场]|我.{0,6}[场课局节]/.test(said)) ||
      /[约报订]了.*(去不[了成]|来不了|有事).*(行|呢|吗|有空)/.test(said),
    isSameAsBefore: /[别其][的他].{0,3}(一样|不变|照旧)|还是那个时间|一样的(时间|条件)/.test(said),
    /** Of the coach. */
    gender: wishIn(wishes, /[男女](?=的|教练|老师)/g),
    asksForGender: /(?<!闺)[男女](?![儿友])/.test(all),
    asksForBalance: OWN_CARD.test(said),
    asksForCards: !OWN_CARD.test(said) && CARD_PRICE.test(keyword + said) && !/用.{0,6}卡|卡付|刷/.test(said),
    asksForLessonCard: /(课时|培训)卡|上课.{0,4}卡/.test(keyword + said),
    asksForDiscount: /优惠(?![码券])|半价|(老[人年]|学生|军人|儿童)(票|价)/.test(said),
    /** What stands on the page of a venue, and not where its courts are booked. */
    wantsPage: /投诉|赔|退(款|钱|费|1半)|电话|咨询|体验课|[办买购].{0,6}卡/.test(plain(said)),
  };
}
