// What the member has said beside what the model passes on. A model forgets half of it.

import { CITIES, shortCityName } from '@/lib/location/cities';
import type { Raw } from '@/lib/read/fields';

import { inDigits } from './numerals';
import { namesChildren } from './names';
import { wordsOf } from './readArgs';

const ADULT = 18;

/** "从上海来", "南京西路" and "苏州桥" mean no city to play in. */
const CITY_NAMED = new RegExp(
  `(?<![从离])(${CITIES.map(({ name }) => shortCityName(name)).join('|')})(?![路街大站东西南北桥港湾人菜队来]|时间)`,
  'g',
);

/** That of the call, or else the one that was named last, perhaps some messages ago. */
export function cityNamed(args: Raw): string {
  const talk = [args.talk, args.near].flat().map((words) => new Set(wordsOf(words).match(CITY_NAMED)));
  const [city = '', other] = talk.findLast(({ size }) => size > 0) ?? [];
  return wordsOf(args.city) || (other ? '' : city);
}

/** "室内" or "室外", or nothing where either will do or one was only asked about. */
function roofIn(words: string): string {
  // "室外的啊 太冷了 换一个"
  const [, refused] =
    /(室[内外]|露天).{0,6}(?:太|冷|热|晒|闷|换)|(?:不要|不想|别|怕)(室[内外]|露天)/.exec(words) ?? [];
  if (refused) return refused === '室内' ? '室外' : '室内';
  if (/是(室[内外]|露天)的?[吧吗么啊]/.test(words)) return '';
  if (/(室[内外]|露天).{0,3}([也都][行可能好成]|无所谓)/.test(words)) return '';
  const [roof = '', other] = new Set(words.replaceAll('露天', '室外').match(/室[内外](?!外)/g));
  return other ? '' : roof;
}

/** "6岁", "他11了", "我妈六十多" and "三年级" */
const AGE =
  /(\d{1,2})\s*岁|(?:[他她娃]|孩子|[儿女]子?|闺女|今年|刚满?)\s*(\d{1,2})(?![\d\s]*[点:：月号日个人块元片次节])|([1-6])年级|([5-9]0)多(?!分|块|元|人|个)/g;

/** Of those for whom it is, as they were named last: "我38，儿子6岁，女儿11岁". A parent is not meant. */
function agesIn(talk: string[]): number[] {
  const ages = talk
    .map((words) =>
      [...inDigits(words).matchAll(AGE)].map(([, years, age, grade, decade]) =>
        Number(years ?? age ?? decade ?? Number(grade) + 6),
      ),
    )
    .findLast(({ length }) => length > 0);
  const children = ages?.filter((age) => age < ADULT) ?? [];
  return children.length > 0 ? children : (ages ?? []);
}

/** A class for children is none for them. */
const ADULTS = /我[爸妈]|老[人年]|爷爷|奶奶|外[公婆]|姥[姥爷]|成[人年]|大人|我自己/;

/** "一小时多少钱" and "一小时100以内" ask for a price. */
const ONE_HOUR = /[打玩订约午晚上点].{0,3}[一1]个?小时(?!.{0,3}([\d一二两三四五六七八九十]|多少|几))/;

/** "俩人", "仨小时" and "三个钟" */
const withNumbers = (words: string) =>
  inDigits(words.replaceAll('俩', '两个').replaceAll('仨', '三个')).replace(
    /(\d)\s*(个钟(?!头)|个点(?!儿)|h\b)/gi,
    '$1小时',
  );

/** "两个半小时". "提前两小时" and "两小时后" are no game. */
const HOURS = /(?<!(?:[前等车铁程到上]|迟).{0,3})([1-4](?:\.5)?)个?(半)?个?(?:小时|钟头)(?!前|后|以?内|之)/;

function hoursIn(said: string): number {
  const [, count, half] = HOURS.exec(withNumbers(said)) ?? [];
  const hours = Number(count ?? 0) + (half ? 0.5 : 0);
  return hours > 1 || ONE_HOUR.test(said) ? hours : 0;
}

const courtsIn = (said: string) =>
  Number(/([2-6])\s*个?(?:片|块场|场(?!人)|张[台桌球]|张.?台|台子|桌)/.exec(withNumbers(said))?.[1] ?? 0);

/** "人均别超20" */
export function isPerHead(price: number, args: Raw): boolean {
  const talk = inDigits([args.talk].flat().map(wordsOf).join('\n'));
  const amount = `(?<!\\d)${price}(?!\\d)`;
  return (
    price > 0 &&
    new RegExp(`(人均|[每1]个?人|AA)\\D{0,4}${amount}|${amount}\\D{0,2}([每1]个?人|人均)`, 'i').test(talk)
  );
}

/** "10个人" and "5对5"; 0 where nobody has counted them. */
function peopleIn(talk: string): number {
  const counts = [...withNumbers(talk).matchAll(/(\d+)(?: ?个?人(?![均民])| ?(?:对|v|vs|打) ?(\d+))/gi)];
  return (
    counts.map(([, count, others]) => Number(count) + Number(others ?? 0)).findLast((count) => count > 1) ?? 0
  );
}

const COMPLAINT = /投诉|赔|退(款|钱|一半|一部分|费)/;

const PARTY =
  /[两俩三四五六2-6]个?(人|[男女]?娃|[男女]?孩|小(?=孩|朋|的|家|宝)|大人|朋友|同事|儿子|女儿|闺女)|我[俩们]|双胞胎|姐[弟妹]|兄[弟妹]|我[和跟带]|一起|朋友(?!圈)|老[公婆]/;

/** Who was in has to get out first. */
const MOVE = /([换改挪调延推](到|成|期|去|个)|改期)/;
const HAS_BOOKED = /[报订约]的|[报订约买]了|去不了|来不了|有事|那[节场个]|我.{0,6}的?[场课局节]/;

const CARD = /(?<!打)卡(?![路丁片点死住顿通])/;

/** "整场" and "室内" name a kind of court that a venue may have beside others. */
const courtKindsIn = (words: string) =>
  words
    .replace('整场', '全场')
    .match(/[全半]场(?!时间)/)
    ?.slice(0, 1) ?? [];

/** What all of it may cost. */
const BUDGET = /预算|总共|一共|合计|加起来/;

/** "别给我飞羽" and "除了江屿": the first two signs of what may be a name. */
const refusedIn = (talk: string) =>
  [...talk.matchAll(/(?:别(?:再?给我|推荐|来|选)|不(?:要|去|想去)|除了|换掉)([^\s\d，,。！？]{2})/g)].flatMap(
    ([, name]) => name ?? [],
  );

export function heardFrom(args: Raw) {
  const said = wordsOf(args.said);
  const talk = [args.talk].flat().map(wordsOf);
  const all = talk.join('\n');
  const words = wordsOf(args.keyword) + said;
  const ownsCard =
    !/[办买充]/.test(said) && /余额|卡[里内上]|我[的有]?[^办买]{0,4}卡(?![路丁片点])/.test(words);
  return {
    hoursSaid: hoursIn(said),
    courtsSaid: courtsIn(said),
    people: peopleIn(all),
    refused: refusedIn(all),
    courtKinds: courtKindsIn(words),
    hasBudget: BUDGET.test(all) && !/[每一1]小时\D{0,4}\d/.test(all),
    /** "晚上" begins at no hour. */
    isHourNamed: !said || /[\d一二两三四五六七八九十]\s*[点:：]/.test(said),
    // "找个人单打，就俩人那种" is said by one.
    isParty: PARTY.test(all.replace(/找一?个?(人|搭子|球友|伴).{0,12}/g, '')),
    isSingles: /单打/.test(said) && !/双打/.test(said),
    wantsNear: /近(?!期|况)|旁边/.test(said),
    roof: roofIn(words),
    ages: agesIn([...talk, wordsOf(args.keyword)]),
    asksForGender: /[男女]/.test(all),
    asksForCards: !ownsCard && CARD.test(words),
    asksForBalance: ownsCard,
    /** What stands on the page of a venue, and not where its courts are booked. */
    wantsPage: COMPLAINT.test(said) || CARD.test(said) || /电话|咨询|体验课/.test(said),
    wantsRegular: /固定|长期|每个?(周|星期|礼拜|天|晚)/.test(said),
    wantsTrial: /(?<!不)(先试|试一?[次节堂]|试听|试课)|体验(?!卡|好|差)/.test(said),
    wantsMove:
      (MOVE.test(said) && HAS_BOOKED.test(said)) ||
      /[约报订]了.*(去不[了成]|来不了|有事).*(行|呢|吗|有空)/.test(said),
    isForAdults: ADULTS.test(said) && !namesChildren(said),
    wantsFree: /(?<!停车.{0,3})(免费|不要钱|不花钱)(?!停车|体验|试|[借取]|.{0,3}停车)/.test(said),
    wantsDiscount: /优惠(?!码|券)|半价|(老[人年]|学生|军人|儿童)(票|价)/.test(said),
    isComplaint: COMPLAINT.test(said),
    /** "打1点到5点" is played throughout; "1点到5点都有空" is not. */
    playsThroughout:
      /\d点半?(到|-|~|至)(下午|晚上)?\d+点/.test(inDigits(said)) && !/之间|都[行可]|有空|随便|哪/.test(said),
    isSameAsBefore: /(别|其)[的他].{0,3}(一样|不变|照旧)|还是那个时间|(同样|一样)的(时间|条件)/.test(said),
  };
}
