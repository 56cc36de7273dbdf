// The model understands by rule: a few words choose the function, others fill in its arguments.

import { today } from '../../core/clock.ts';
import { SPORT_NAMES, TENNIS } from '../../core/sports.ts';
import { districts, shortName } from '../location/areas.ts';
import { placeNamedIn } from '../location/places.ts';
import { CLOCK, DAY, daysIn, hoursLongIn, timesIn } from './when.ts';

export interface Wish {
  name: string;
  args: Record<string, unknown>;
}

const TECHNIQUES = /正手|反手|发球|截击|高压球|步伐|步法|双打|战术|体能|切削|杀球/g;

/** Those that a coach may be asked for. */
const SKILLS = ['正手', '反手', '发球', '截击', '高压球', '步伐', '双打', '战术', '体能'];

/** "江屿明天下午有空吗", "约江屿明天三点的课" */
const PERSON_AND_DAY = new RegExp(
  `(?:^|约)([^，,\\s我你有约球个]{2,3})(?:${DAY.source}).{0,6}(?:有空(?!场)|有时间|课)`,
);

/** For members who take any sport: they get the one that most clubs have. */
const ANY_SPORT = /随便|无所谓|^都(行|可以)/;

const FUNCTIONS: [RegExp, string][] = [
  [/视频|教程|笔记/, 'find_videos'],
  [/[组攒](个.{0,8})?局|发起/, 'create_group_play'],
  [/局|搭子|球友|拼场|畅打|一起[打踢]|三缺一|缺[人一二两1-3]|[找缺有]个?人.*[打踢]/, 'find_group_plays'],
  [/课|培训|报班|(新手|零基础|初学|[想要孩娃教]学|教我打?)(?!.*教练)/, 'recommend_courses'],
  [/教练|私教|陪练/, 'recommend_coaches'],
  [PERSON_AND_DAY, 'recommend_coaches'],
  [
    /订|预约|场|馆|球台|俱乐部|电话|营业|[开关]门|停车|室内|打会?儿?球(?![前后时])|约个?球|想运动|[想去哪].*(?:打|踢|游泳|健身)/,
    'recommend_venues',
  ],
];

/** A question about a sport is no wish to play it. */
const QUESTION = /怎么(?!样)|如何|为什么|什么|多久|谁|哪个|几岁|多大|比赛|赛事|减肥/;

/** Words that amend a wish, beside a day and an hour: either there are few of them, or they say so. */
const AMENDS = /^.{0,5}$|^不是|呢|[换改][成到个]|小时|以[内下]|全城|远|附近|[吧行][。！？]?$/;
const amendsIn = (words: string) => AMENDS.test(words.replace(DAY, '').replace(CLOCK, ''));

/** What stands before a name or a place without being part of it. */
const LEAD_IN = new RegExp(
  `^.*(?:${DAY.source}|${CLOCK.source}|[上下中]午|[早晚]上|^那|[换改][成到]|[帮给]我|我[想要]|看看|[在找订约查请]一?[个位下]?|[，,\\s])`,
);

const PLACE_ENDS = /附近|周边|旁边|那边|一带/;

const found = (sign: RegExp, words: string) => sign.exec(words)?.[0];

function before(sign: RegExp, words: string): string | undefined {
  const at = words.search(sign);
  const name = at < 0 ? '' : words.slice(0, at).replace(LEAD_IN, '');
  return name.length > 1 ? name : undefined;
}

/** Those that the app lists although nobody offers them yet. */
const OTHER_SPORTS = ['瑜伽', '普拉提', '台球', '高尔夫', '舞蹈', '轮滑', '潜水', '击剑', '骑行'];

function sportIn(words: string): string | undefined {
  const wanted = words.replace(/(?<!是)不(是|想?打)[^，,\s]*/, '');
  return [...Object.values(SPORT_NAMES), ...OTHER_SPORTS].find((sport) => wanted.includes(sport.slice(0, 2)));
}

/** Whether a coach could answer it. */
export const isAboutSport = (words: string) => Boolean(sportIn(words) ?? words.match(TECHNIQUES));

/** "望京店", but not "这家店" or "便宜的店". */
function shopIn(words: string): string | undefined {
  const name = before(/店(?!里)/, words);
  return name && !/[的家个门]$/.test(name) ? `${name}店` : undefined;
}

function placeIn(words: string, city = ''): string | undefined {
  const named =
    before(PLACE_ENDS, words) ??
    placeNamedIn(words.replace(shopIn(words) ?? '', '')) ??
    /在([^，,\s]{2,8}?)[，,\s想打踢订找约学]/.exec(words)?.[1];
  const place = named?.replace(new RegExp(`^${city}市?`), '');
  return place && !/^(出差|旅|家|公司)/.test(place) ? place : undefined;
}

function nameIn(words: string): string | undefined {
  const coach = before(/教练/, words);
  const isPerson =
    coach && coach.length <= 3 && !sportIn(coach) && !/[的男女]/.test(coach) && !coach.match(TECHNIQUES);
  return (
    /「(.+?)」/.exec(words)?.[1] ??
    shopIn(words) ??
    PERSON_AND_DAY.exec(words)?.[1] ??
    (isPerson ? coach : undefined)
  );
}

/** One day: of a weekend or a week, the first that is left. */
function dayIn(words: string): string | undefined {
  const { dateStart, dateEnd } = daysIn(words) ?? {};
  return dateStart && dateStart < today() ? dateEnd : dateStart;
}

function argumentsIn(words: string, name: string, earlier?: Wish['args']): Wish['args'] {
  const sport =
    sportIn(words) ?? (!earlier?.sport && ANY_SPORT.test(words) ? SPORT_NAMES[TENNIS] : undefined);
  const techniques = words.match(TECHNIQUES) ?? undefined;
  if (name === 'find_videos') {
    return { keyword: techniques?.[0] ?? sport, sport, video_only: words.includes('视频') };
  }

  const city = districts.map((district) => shortName(district.city)).find((known) => words.includes(known));
  const date = dayIn(words);
  const times = timesIn(words, earlier);
  if (name === 'create_group_play') return { sport, city, date, time_start: times.time_start };

  const price = /(\d{2,4})\s*[元块]?(?:以内|以下|之内)/.exec(words)?.[1];
  const wishes = {
    sport,
    city,
    near: placeIn(words, city),
    date,
    ...times,
    price_max: price && Number(price),
  };
  if (name === 'find_group_plays') return wishes;
  const isForChildren = name === 'recommend_courses' && words.includes('少儿');
  const named = { ...wishes, keyword: nameIn(words) ?? (isForChildren ? '少儿' : undefined) };
  if (name === 'recommend_venues' && hoursLongIn(words) > 2) return { ...named, hours: hoursLongIn(words) };
  const skills = techniques?.filter((technique) => SKILLS.includes(technique));
  return name === 'recommend_coaches'
    ? { ...named, style_tags: skills, gender: found(/[男女]/, words) }
    : named;
}

/** Hardly more than a time is said, as in "明天下午" or "早上7点". */
function asksForTime(words: string): boolean {
  const hasClock = words.search(CLOCK) >= 0;
  return DAY.test(words) ? hasClock || amendsIn(words) : hasClock && amendsIn(words);
}

const stated = (args: Wish['args']) => Object.fromEntries(Object.entries(args).filter(([, value]) => value));

export const lacksSport = ({ args }: Wish) => !args.sport && !args.keyword;

/** Words that name no function, such as "那明天呢" or "网球", amend what was wished before, or ask for a court. */
export function wishIn(words: string, earlier?: Wish): Wish | undefined {
  // A place may be called after a court or a club.
  const wanted = words.replace(new RegExp(`[^，,\\s]*(${PLACE_ENDS.source})`), '');
  const narrows = earlier?.name === 'recommend_coaches' && !QUESTION.test(words) && words.match(TECHNIQUES);
  const amends = earlier && (narrows || amendsIn(words));
  const name =
    FUNCTIONS.find(([sign]) => sign.test(wanted))?.[1] ??
    (!amends && (sportIn(words) ?? nameIn(words) ?? asksForTime(words)) && !QUESTION.test(words)
      ? 'recommend_venues'
      : undefined);
  if (name) {
    // "有没有室内的" goes on with the earlier wish, and so does the answer to "which sport?". Otherwise only its sport is
    // kept, and not even that for a coach who is named: they may teach another.
    const goesOn = earlier && (lacksSport(earlier) || (earlier.name === name && !sportIn(words)));
    const { keyword: _, ...kept }: Wish['args'] = goesOn
      ? earlier.args
      : { sport: nameIn(words) ? undefined : earlier?.args.sport };
    return { name, args: stated({ ...kept, ...stated(argumentsIn(words, name, kept)) }) };
  }
  if (!amends) return undefined;
  const amended = stated(argumentsIn(words, earlier.name, earlier.args));
  const outdated = {
    ...(amended.city || /全城|远[一点]/.test(words) ? { near: '' } : {}),
    ...(amended.time_start ? { time_end: '' } : {}),
  };
  if (Object.keys({ ...outdated, ...amended }).length === 0) return undefined;
  return { ...earlier, args: stated({ ...earlier.args, ...outdated, ...amended }) };
}
