// What the model asks a tool to look for.

import { toCents } from '@/lib/format/money';
import { joined } from '@/lib/format/text';
import { serverDate } from '@/lib/http/serverClock';
import { CITIES, shortCityName } from '@/lib/location/cities';
import type { Raw } from '@/lib/read/fields';
import { sportName, SPORTS } from '@/lib/sports/catalogue';

import { inDigits } from './numerals';
import { geocodePlace } from './placeApi';
import { readNumber, readSport, refuse, wordsOf } from './readArgs';
import { dayText, gameLength, windowText, readWhen } from './readWhen';
import { resolveCity } from './resolvers';

export type Search = Awaited<ReturnType<typeof readSearch>>;

const ADULT = 18;

const isCity = (place: string) => CITIES.some(({ name }) => shortCityName(name) === shortCityName(place));

/** "从上海来", "南京西路" and "苏州桥" mean no city to play in. */
const CITY_NAMED = new RegExp(
  `(?<![从离])(${CITIES.map(({ name }) => shortCityName(name)).join('|')})(?![路街大站东西南北桥港湾人菜队来]|时间)`,
  'g',
);

/** A model forgets the city that the member has named, perhaps some messages ago. */
export function cityNamed(args: Raw): string {
  const talk = [args.talk].flat().map((words) => new Set(wordsOf(words).match(CITY_NAMED)));
  const [city = '', other] = talk.findLast(({ size }) => size > 0) ?? [];
  return wordsOf(args.city) || (other ? '' : city);
}

/** "北京市朝阳区": a city, or the member's own, and a place in it. */
const IN_DISTRICT = /^(.*?市)?(.*[^地]区|.*县)$/;

/** "室内" or "室外", or nothing where either will do, as it does for who says "室外也行". */
function roofIn(words: string): string {
  if (/(室[内外]|露天).{0,3}([也都][行可能好成]|无所谓)/.test(words)) return '';
  const [roof = '', other] = new Set(words.replaceAll('露天', '室外').match(/室[内外](?!外)/g));
  return other ? '' : roof;
}

/** Of those for whom it is, as they were named last: "我38，儿子6岁，女儿11岁". A parent is not meant. */
function agesOf(talk: string[]): number[] {
  const ages = talk
    .map((words) => [...inDigits(words).matchAll(/(\d{1,2})\s*岁/g)].map(([, age]) => Number(age)))
    .findLast(({ length }) => length > 0);
  const children = ages?.filter((age) => age < ADULT) ?? [];
  return children.length > 0 ? children : (ages ?? []);
}

const PAGE_WISH = /投诉|赔|退(款|钱|一半|一部分|费)/;

/** "打两小时", which a model may leave out. */
const HOURS_SAID = /(?:[打玩订约练租午]|晚上).{0,4}?([2-4两二三四])个?(?:小时|钟头)(?!前|后|以?内)/;

/** What is said after a name: "苏教练", "望京店的年卡". */
const NOT_NAMED =
  /(的|教练|老师|校区|[年月季次]卡|会员卡|储值卡|卡价|[办买]卡|价格?|多少钱|电话|地址|在哪里?|空场|订场|停车|营业时间|室[内外])+$/;

/** What the searches share. `conditions` tells the model what was really looked for, the tool's own wishes first. */
export async function readSearch(args: Raw, ownWishes: (string | false | undefined)[] = []) {
  const wanted = cityNamed(args);
  const [, cityWords = '', district = ''] = IN_DISTRICT.exec(wanted) ?? ['', wanted, ''];
  const where = wordsOf(args.near).replace(/(附近|周边|旁边|[这那]边|一带)+$/, '') || district;
  const near = isCity(where) ? '' : where;
  const named = isCity(where) && !wordsOf(args.city) ? where : cityWords;
  const city =
    (await resolveCity(named)) ??
    refuse(`找不到城市「${named}」。city 只填国内的城市，区县和地点填在 near，用户没说城市就不填`);
  const place = await geocodePlace(near, city.cityName, city.lat, city.lon);
  const { lat, lon } = place ?? city;

  const said = wordsOf(args.said);
  const words = wordsOf(args.keyword) + said;
  const ownsCard = /余额|卡[里内上]|我[的有]?[^办买]{0,4}卡(?![路丁片点])/.test(words);
  const name = wordsOf(args.keyword).replace(NOT_NAMED, '').trim();
  // The sports that `sport` does not list come as a keyword.
  const namedSport = SPORTS.find((sport) => sport.name === name)?.id;
  const keyword = namedSport ? '' : name;
  const sportTypeId = readSport(args.sport) ?? namedSport;

  const price = readNumber(args.price_max, '价格');
  const length = readNumber(args.hours ?? HOURS_SAID.exec(said)?.[1], '小时数');
  const courts = readNumber(args.courts, '场地数');
  // "两小时总共 150"
  const games = Math.max(length, 1) * Math.max(courts, 1);
  const isTotal = games > 1 && /总|共|合计|加起来/.test(said) && said.includes(String(price));
  const priceUnit = isTotal ? '总共 ' : length > 1 ? '每小时 ' : '';
  const priceText = price > 0 && `${priceUnit}${price} 元以内`;
  const lengthText = length > 0 && `连着打 ${length} 小时`;
  const when = readWhen(args, serverDate());
  const { date = '', timeStart, timeEnd } = when;
  const hours = windowText(timeStart, timeEnd);
  const conditions = joined([
    ...ownWishes,
    priceText,
    keyword && `「${keyword}」`,
    dayText(date, args, serverDate()),
    hours,
    lengthText,
    courts > 1 && `${courts} 片场地`,
    near && (place ? `离「${place.title}」近的在前` : `地图上找不到「${near}」`),
    sportName(sportTypeId),
    city.cityName,
  ]);
  return {
    query: {
      cityCode: city.cityCode,
      lat,
      lon,
      keyword,
      sportTypeId,
      priceMax: Math.floor(toCents(price) / (isTotal ? games : 1)),
      minutes: length * 60 || (courts > 1 ? gameLength(when) : 0),
      courts,
      ...when,
    },
    hasTime: Boolean(date || hours),
    /** "晚上" begins at no hour. */
    isHourNamed: !said || /[\d一二两三四五六七八九十]\s*[点:：]/.test(said),
    // "找个人单打，就俩人那种" is said by one.
    isParty:
      /[两俩三四五六2-6]个?(人|[男女]?娃|[男女]?孩|小|大人|朋友|同事|儿子|女儿|闺女)|我[俩们]|双胞胎|姐[弟妹]|兄[弟妹]|我[和跟带]|一起|朋友(?!圈)|老[公婆]/.test(
        wordsOf(args.talk).replace(/找一?个?(人|搭子|球友|伴).{0,12}/g, ''),
      ),
    isSingles: /单打/.test(said) && !/双打/.test(said),
    wantsNear: /近(?!期|况)|旁边/.test(said),
    roof: roofIn(words),
    ages: agesOf([args.talk, args.keyword].flat().map(wordsOf)),
    asksForGender: /[男女]/.test(wordsOf(args.talk)),
    asksForCards: !ownsCard && /卡(?![路丁片点])/.test(words),
    asksForBalance: ownsCard,
    /** What stands on the page of a venue, and not where its courts are booked. */
    wantsPage: PAGE_WISH.test(said) || (/电话|卡|咨询|体验课/.test(said) && !/[订约]|打(?!电话)/.test(said)),
    hours,
    courtWish: joined([priceText, hours, lengthText, courts > 1 && `${courts} 片场地`]),
    priceText: priceText || '',
    cityName: city.cityName,
    near,
    place,
    conditions,
  };
}
