// What the model asks a tool to look for.

import { toCents } from '@/lib/format/money';
import { joined } from '@/lib/format/text';
import { clockMinutes } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { getDistricts } from '@/lib/location/api';
import { CITIES, shortCityName } from '@/lib/location/cities';
import type { Raw } from '@/lib/read/fields';
import { courseDateLabel } from '@/lib/match/dates';
import { sportName, SPORTS } from '@/lib/sports/catalogue';

import { heardFrom } from './memberWords';
import { geocodePlace } from './placeApi';
import { readNumber, readSport, refuse, wordsOf } from './readArgs';
import { daysMeant, dayText, isDayRefused } from './readDays';
import { gameLength, readWhen, windowText } from './readWhen';
import { resolveCity } from './resolvers';
import type { Place } from './types';

export type Search = Awaited<ReturnType<typeof readSearch>>;

const isCity = (place: string) => CITIES.some(({ name }) => shortCityName(name) === shortCityName(place));

/** "北京市朝阳区": a city, or the member's own, and a place in it. */
const IN_DISTRICT = /^(.*?市)?(.*[^地]区|.*县)$/;

/** What is said after a name: "苏教练", "望京店的年卡". */
const NOT_NAMED =
  /(的|教练|老师|校区|[年月季次]卡|会员卡|储值卡|卡价|[办买]卡|价格?|多少钱|电话|地址|在哪里?|空场|订场|停车|营业时间|室[内外]|[全半整]场|\d+号场|VIP场?|课时卡|培训卡|畅打卡)+$/i;

/** "昌平沙河" is somewhere in 昌平区. */
async function districtOf(near: string, cityCode: string): Promise<Place | null> {
  const districts = near ? await getDistricts(cityCode).catch(() => []) : [];
  const district = districts.find(({ name }) => near.startsWith(name.replace(/[区县]$/, '')));
  return district?.lat ? { lat: district.lat, lon: district.lon, title: district.name } : null;
}

/**
 * What the searches share. `conditions` tells the model what was really looked for, the tool's own wishes first, and
 * `heading` the member.
 */
export async function readSearch(args: Raw, ownWishes: (string | false | undefined)[] = []) {
  const wanted = wordsOf(args.city);
  const [, cityWords = '', district = ''] = IN_DISTRICT.exec(wanted) ?? ['', wanted, ''];
  const nearGiven = wordsOf(args.near);
  const nearSaid = wordsOf(args.placeSaid);
  // Of "朝阳或者海淀" the first.
  const [nearest = ''] = (nearGiven || (isCity(nearSaid) ? '' : nearSaid)).split(
    /或者?|、|\/|\s+(?=\p{Script=Han})/u,
  );
  const where =
    nearest.replace(/(附近|周边|旁边|[这那]边|一带)+$|^我?们?(家|公司|单位|学校|小区)/g, '') || district;
  const nearWords = isCity(where) ? '' : where;
  const named = isCity(where) && !wordsOf(args.city) ? where : cityWords;
  const city =
    (await resolveCity(named)) ??
    refuse(`找不到城市「${named}」。city 只填国内的城市，区县和地点填在 near，用户没说城市就不填`);
  const place =
    (await geocodePlace(nearWords, city.cityName, city.lat, city.lon)) ??
    (await districtOf(nearWords, city.cityCode));
  const near = place || nearGiven || district ? nearWords : '';
  const { lat, lon } = place ?? city;

  const said = wordsOf(args.said);
  const heard = heardFrom(args);
  const name = wordsOf(args.keyword).replace(NOT_NAMED, '').trim();
  // The sports that `sport` does not list come as a keyword.
  const namedSport = SPORTS.find((sport) => sport.name === name)?.id;
  const keyword = namedSport ? '' : name;
  const sportTypeId = readSport(args.sport) ?? namedSport;

  // A price of 1 cent leaves only what is free.
  const price = readNumber(args.price_max, '价格') || (heard.wantsFree ? 0.01 : 0);
  const when = readWhen(args, serverDate());
  const { date = '', timeStart, timeEnd } = when;
  const window = timeStart && timeEnd ? (clockMinutes(timeEnd) - clockMinutes(timeStart)) / 60 : Infinity;
  const length = Math.min(readNumber(args.hours, '小时数'), window);
  const courts = readNumber(args.courts, '场地数');
  // One court's number is no wish for two courts.
  const courtKind =
    heard.courtNumbers.length >= Math.max(courts, 1) ? heard.courtNumbers.join('、') : heard.courtKind;
  // "两小时总共 150"
  const games = Math.max(length, 1) * Math.max(courts, 1);
  const isTotal =
    args.isTotal === true || (games > 1 && /总|共|合计|加起来/.test(said) && said.includes(String(price)));
  const sharers = Number(args.sharers ?? 0);
  const priceUnit = isTotal ? `${sharers > 0 ? `${sharers} 人` : ''}总共 ` : length > 1 ? '每小时 ' : '';
  const priceText = price === 0.01 ? '免费' : price > 0 && `${priceUnit}${price} 元以内`;
  const lengthText = length > 0 && `连着打 ${length} 小时`;
  const days = daysMeant(date, args, serverDate());
  const hours = windowText(timeStart, timeEnd);
  const labels = days.map((day) => courseDateLabel(day));
  const inWords = (day: string) =>
    joined([
      ...ownWishes,
      priceText,
      keyword && `「${keyword}」`,
      day,
      hours,
      lengthText,
      courts > 1 && `${courts} 片场地`,
      courtKind,
      near && (place ? `离「${place.title}」近的在前` : `地图上找不到「${near}」`),
      sportName(sportTypeId),
      city.cityName,
    ]);
  return {
    ...heard,
    query: {
      cityCode: city.cityCode,
      lat,
      lon,
      keyword,
      sportTypeId,
      priceMax: Math.floor(toCents(price) / (isTotal ? games : 1)),
      priceTotal: isTotal ? toCents(price) : 0,
      minutes: length * 60 || (courts > 1 ? gameLength(when) : 0),
      courts,
      kinds: [courtKind, heard.roof].filter(Boolean),
      days,
      ...when,
    },
    isDayRefused: (day: string) => isDayRefused(said, day.slice(0, 10), serverDate()),
    hasTime: Boolean(date || hours),
    hours,
    courtWish: joined([priceText, hours, lengthText, courts > 1 && `${courts} 片场地`, courtKind]),
    courtKind,
    priceText: priceText || '',
    cityName: city.cityName,
    near,
    place,
    conditions: inWords(dayText(days, args, serverDate())),
    heading: inWords(labels.length > 3 ? `${labels[0]} 至 ${labels.at(-1)}` : joined(labels, '、')),
  };
}
