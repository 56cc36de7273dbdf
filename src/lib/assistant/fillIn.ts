// What stands of a wish from message to message. Careless models leave half of it out of a call: this fills it in, and
// takes nothing out of the call.

import { CITIES, shortCityName } from '@/lib/location/cities';
import type { Raw } from '@/lib/read/fields';
import { SPORTS } from '@/lib/sports/catalogue';

import {
  ALONE,
  asksForPage,
  COMPLAINS,
  lastNumber,
  only,
  plain,
  standing,
  wishesIn,
  wishIn,
  type Wishes,
  heardFrom,
  saysNumber,
} from './memberWords';
import { namesKind } from './names';
import { wordsOf } from './readArgs';
import { dayWished, SPEAKS_OF_DAY, withoutCourts } from './readDays';
import { clockSaid, FROM_TO, SPEAKS_OF_TIME } from './readWhen';

const SPORT_NAMES = SPORTS.map(({ name }) => name).join('|');
const SPORT = new RegExp(SPORT_NAMES);

/** Who puts one thing right holds on to the rest. */
const CORRECTS = /我(说|要)的是?|[选弄搞订看]错|不对/;

/** Whoever names a sport and a day begins anew. */
function latestWish(talk: string[]): string[] {
  const isNew = (words: string) => {
    const { wished } = wishesIn(words);
    return SPORT.test(wished) && wished.search(SPEAKS_OF_DAY) >= 0 && !CORRECTS.test(words);
  };
  return talk.slice(Math.max(talk.findLastIndex(isNew), 0));
}

/** "别的球也行" ends the wish for one. */
const SPEAKS_OF_SPORT = new RegExp(`${SPORT_NAMES}|别的(球|项目|运动|课|也)|什么都|能动就`);

const sportIn = ({ wished }: Wishes) => only(SPORTS.filter(({ name }) => wished.includes(name)))?.name ?? '';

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

const ANYWHERE = /哪[里儿]?都[行可]|多远都|远近|远.?点.?(行|可以|没事)/;

const PLACE =
  /(?:住在?|家在|我人?在|我们在|都在|(?<=^|[\s，,。！？])在)([\p{Script=Han}A-Za-z]{2,8}?)(?=附近|[这那][边块片]|周边|一带|上班|[\s，,。！？]|$)|(?:^|[\s，,。！？在找去到离个的有])(?![在找去到离想要就我你有没个也])([\p{Script=Han}A-Za-z]{2,8}?)(?=附近|[这那][边块片]|周边|一带|近一?点)/gu;

/** "在成都 川大那边" */
const placesIn = (words: string) =>
  [...words.matchAll(PLACE)]
    .map(([, first, second]) => (first ?? second ?? '').replace(new RegExp(`^${CITY.source}(?=.)`), ''))
    .filter((place) => !CITIES.some(({ name }) => shortCityName(name) === place));

const NOWHERE = /家|[那这有]|[学打练开看想做吃]|外地|出差|公司|单位|学校|小区|[我你他她它哪]|地铁|有没有/;

/** "住五道口" and "五道口近点": where the member is, whatever the sport, since they spoke of another city. */
export function placeSaid(talk: string[]): string {
  const city = cityNamed({ talk });
  const isElsewhere = (words: string) => words.search(CITY) >= 0 && !words.includes(city);
  const here = talk.slice(talk.findLastIndex(isElsewhere) + 1);
  const latest =
    here
      .slice(Math.max(city ? here.findIndex((words) => words.includes(city)) : 0, 0))
      .findLast((words) => ANYWHERE.test(words) || placesIn(words).length > 0) ?? '';
  const [place = ''] = placesIn(latest);
  return ANYWHERE.test(latest) || NOWHERE.test(place) ? '' : place;
}

const PRICE = '(?<![\\d.])(\\d{2,})(?![\\d.]|岁|分|公里|小时|人|点|米)';
const LIMIT = new RegExp(
  `${PRICE}[块元]?[以之][内下]|(?:超过?|(?:最多|顶多|预算).{0,3}?)${PRICE}|(?<=^|\\s)${PRICE}[块元]?吧`,
  'g',
);
const SPEAKS_OF_PRICE = new RegExp(`${LIMIT.source}|贵.?点|不差钱|价格(不限|无所谓)`);

const COURTS = /(\d)个?(?:片|块场|场地|张(?=[台桌球\s，,。]|$)|台子)/g;

/** "一小时100以内" and "100以内一小时" are prices. */
const LENGTH =
  /(?<!\d|[内下块元/每](?=1))(?!1个?小时.{0,3}(?:\d{2}|多少|[块元]))(\d(?:\.\d)?)个?小时(?![后内前])/g;
const SPEAKS_OF_LENGTH = new RegExp(`${LENGTH.source}|${FROM_TO.source}`);

/** When somebody is free is not how long they play. */
const IS_FREE = /之间|都[行可]|有空|有时间|闲|没事|休息|能出来|随便|哪|打1?会/;

/** "8点到10点" is one game, and "打1点到5点" another; "下午1点到5点" is a part of the day. */
function lengthIn({ wished }: Wishes): number {
  const hours = IS_FREE.test(wished) ? 0 : fromToIn(wished);
  const isGame = hours <= 2 || /打(到|\d点?半?[到至])|1直|全程|连着|包场/.test(wished);
  return lastNumber(wished, LENGTH) || (isGame ? hours : 0);
}

/** The one time from when to when, in hours. */
function fromToIn(wished: string): number {
  const [[, from, fromMinutes, fromHalf, to, toMinutes, toHalf] = [], other] = wished.matchAll(FROM_TO);
  const clock = (hour = '', minutes = '', half = '') => Number(hour) + (half ? 0.5 : Number(minutes) / 60);
  const hours = clock(to, toMinutes, toHalf) - clock(from, fromMinutes, fromHalf);
  return other ? 0 : hours < 0 ? hours + 12 : hours;
}

/** All that the wish says, as a call would have it. `price_max` is 0 where there is no limit, or no longer one. */
export function wishOf(talk: string[]) {
  const wish = latestWish(talk);
  const { wished, refused } = standing(wish, SPEAKS_OF_PRICE);
  return {
    sport: sportIn(standing(wish, SPEAKS_OF_SPORT)),
    date: dayWished(standing(wish.map(withoutCourts), SPEAKS_OF_DAY)),
    hours: lengthIn(standing(wish, SPEAKS_OF_LENGTH)),
    courts: lastNumber(standing(wish, new RegExp(`${COURTS.source}|${ALONE.source}`)).wished, COURTS),
    // "别超50"
    price_max: lastNumber([wished, ...refused].join(' '), LIMIT),
  };
}

/** "今天5点那个打不了了 改到明天这个点" */
const SAME_HOUR = /[这那]个点(?!儿)|同1?个?时间|老时间/;

const hoursOf = (talk: string[]): Wishes =>
  SAME_HOUR.test(plain(talk.at(-1) ?? ''))
    ? { wished: plain(talk.at(-1) ?? ''), open: '', refused: [] }
    : standing(latestWish(talk), SPEAKS_OF_TIME);

const GENDER = /[男女](?=的|教练|老师)/g;

/** What only puts the wish right, or changes one thing of it: "那周六呢", "我说的是八点". */
const GOES_ON =
  /我(说|要)的|说了|怎么|呢[？?～~]*$|^(那|改|换|还是|.{2,4}的$)|[那这][个位]|第[一二三四五六\d][个位]|[改换]成|也行|也可以|不对/;

/** Whoever asks this of a venue looks for no court. */
const ABOUT_VENUE = /停车|地址|在哪|怎么[走去样]|[关开]门|营业|淋浴|洗澡|[能可]租|柜子|地铁|评价|环境|好不好/;

/** What was wished of these is not wished of a court. */
const LESSON_OR_PLAY = /教练|课|局/;

/** No price of a court. */
const PRICE_OF_ONE = /节|课|人均|[每一]个?人/;

/** A lesson and a play have their own length. */
const BY_THE_HOUR = ['recommend_venues', 'recommend_coaches'];

const SHARED = ['recommend_courses', 'find_group_plays'];

const OF_A_GAME = ['date', 'time_start', 'time_end', 'hours', 'courts'];

/** A good model leaves things out on purpose: rather too little than too much. */
export function fillIn(tool: string, args: Raw): Raw {
  if (tool === 'find_videos') return args;
  // A play may be for a court that is booked.
  const isPlay = tool === 'create_group_play';
  const talk = [args.talk].flat().map((words) => wordsOf(words).replace(isPlay ? /订好?了/g : '', ''));
  const latest = talk.slice(-1);
  const [said = ''] = latest;
  const looked = wordsOf(args.looked);
  // Who asks again without something wants others.
  const isDropped = (key: string) => new RegExp(`"${key}":\\s*(?!""|null)`).test(looked);
  const fill = (key: string, value: unknown) =>
    wordsOf(args[key]) || isDropped(key) ? args[key] : value || undefined;

  const keyword = wordsOf(args.keyword);
  const isNamed = !namesKind(keyword);
  const isForCourt = tool === 'recommend_venues';
  const isForGame = OF_A_GAME.some((key) => wordsOf(args[key]));
  const isForPage =
    isForCourt &&
    !isForGame &&
    (asksForPage(said) ||
      ABOUT_VENUE.test(said) ||
      (isNamed && !/场|打|订|(?<!教练.{0,8})空/.test(said)) ||
      (isNamed && talk.slice(-3).some((words) => COMPLAINS.test(plain(words)))));
  const isAboutCourts =
    isForCourt &&
    !latestWish(talk)
      .slice(0, -1)
      .some((words) => LESSON_OR_PLAY.test(words));
  const stands = isAboutCourts || isPlay || GOES_ON.test(said);
  const spoken = stands ? talk : latest;
  const wish = wishOf(spoken);
  const filled: Raw = {
    ...args,
    sport: SPORT.test(keyword) ? args.sport : fill('sport', isNamed ? wishOf(latest).sport : wish.sport),
    city: cityNamed(args) || undefined,
    placeSaid: isNamed ? undefined : fill('near', placeSaid(talk)),
  };
  if (isForPage) return filled;
  const { people } = heardFrom({ said, talk });
  const isSum =
    people > 1 && /(1共|总共|加起来|总预算)\D{0,3}\d{2}|[2-9]个?人\D{0,2}\d{3}/.test(plain(talk.join(' ')));
  const isWidened = !args.time_start && isDropped('time_start');
  const game: Raw = {
    ...filled,
    date: fill('date', wish.date),
    hours: BY_THE_HOUR.includes(tool) ? fill('hours', wish.hours) : args.hours,
    courts: fill('courts', wish.courts),
    gender:
      tool === 'recommend_coaches'
        ? fill('gender', wishIn(standing(latestWish(spoken), GENDER), GENDER))
        : args.gender,
    price_max: fill('price_max', isForCourt && PRICE_OF_ONE.test(spoken.join()) ? 0 : wish.price_max),
  };
  // Lessons and plays have a price for each.
  if (isSum && SHARED.includes(tool) && saysNumber(Number(game.price_max), args)) {
    game.price_max = Math.floor(Number(game.price_max) / people);
  }
  return isWidened
    ? game
    : { ...game, ...clockSaid(game, hoursOf(spoken), standing(latestWish(spoken), SPEAKS_OF_LENGTH)) };
}
