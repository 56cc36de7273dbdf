// The model understands by rule: a few words choose the function, others fill in its arguments.

import { minutesOf, now } from '../../core/clock.ts';
import { businesses, SPORT_NAMES } from '../../core/stores.ts';
import { districts, shortName } from '../location/areas.ts';

export interface Wish {
  name: string;
  args: Record<string, unknown>;
}

/** From this minute on, nothing of the evening is left to book. */
const EVENING_ENDS = 22 * 60;

const TECHNIQUES = /正手|反手|发球|截击|高压球|步伐|步法|双打|战术|体能|切削|杀球/g;

const FUNCTIONS: [RegExp, string][] = [
  [/视频|教程|笔记/, 'find_videos'],
  [/组个?局|发起|攒个?局/, 'create_group_play'],
  [/局|搭子|球友|拼场|畅打/, 'find_group_plays'],
  [/课|培训|报班/, 'recommend_courses'],
  [/教练|私教|陪练/, 'recommend_coaches'],
  [/订|场|馆|俱乐部|[想去]打/, 'recommend_venues'],
];

const DAY = /\d{4}-\d{2}-\d{2}|今[天晚]|明[天晚早]|大?后天|周末|(?:周|星期|礼拜)[一二三四五六日天]/;
const PART_OF_DAY = /凌晨|早|上午|中午|下午|傍晚|晚/;
const PART_NAMES: Record<string, string> = { 早: '早上', 晚: '晚上' };
const HOUR_WORDS = ['零', '一', '两', '三', '四', '五', '六', '七', '八', '九', '十', '十一', '十二'];
const CLOCK = /(\d{1,2}|十[一二]?|[一两三四五六七八九])(?:[:：](\d{2})|点(半)?)/g;

/** What stands before a name or a place without being part of it. */
const LEAD_IN = new RegExp(
  `^.*(?:${DAY.source}|[上下中]午|晚上|[帮给]我|我[想要]|看看|[在找订约查]一?[个位下]?|[，,\\s])`,
);

const found = (sign: RegExp, words: string) => sign.exec(words)?.[0];

function times(words: string) {
  const part = found(PART_OF_DAY, words) ?? '';
  const [start, end] = [...words.replace(DAY, '').matchAll(CLOCK)].map(([, sign = '', minutes, half]) => {
    const hour = Number(sign) || HOUR_WORDS.indexOf(sign);
    return `${hour < 12 && /下午|晚/.test(part) ? hour + 12 : hour}:${minutes ?? (half ? '30' : '00')}`;
  });
  return { time_start: start ?? PART_NAMES[part] ?? (part || undefined), time_end: end };
}

function before(sign: RegExp, words: string): string | undefined {
  const at = words.search(sign);
  const name = at < 0 ? '' : words.slice(0, at).replace(LEAD_IN, '');
  return name.length > 1 ? name : undefined;
}

const sportIn = (words: string) => Object.values(SPORT_NAMES).find((sport) => words.includes(sport));

function nameIn(words: string): string | undefined {
  const club = businesses.all().find(({ name }) => words.includes(name.slice(0, 2)));
  const coach = before(/教练/, words);
  const isPerson =
    coach && coach.length <= 3 && !sportIn(coach) && !/[的男女]/.test(coach) && !coach.match(TECHNIQUES);
  return /「(.+?)」/.exec(words)?.[1] ?? club?.name.slice(0, 2) ?? (isPerson ? coach : undefined);
}

function argumentsIn(words: string, name: string): Wish['args'] {
  const sport = sportIn(words);
  const techniques = words.match(TECHNIQUES) ?? undefined;
  if (name === 'find_videos')
    return { keyword: techniques?.[0] ?? sport, sport, video_only: words.includes('视频') };

  const city = districts.map((district) => shortName(district.city)).find((known) => words.includes(known));
  const where = { sport, city, near: before(/附近|周边|旁边/, words), keyword: nameIn(words) };
  if (name !== 'recommend_coaches') return { ...where, date: found(DAY, words), ...times(words) };

  const price = /(\d{2,4})\s*[元块]?(?:以内|以下|之内)/.exec(words)?.[1];
  return {
    ...where,
    style_tags: techniques,
    gender: found(/[男女]/, words),
    price_max: price && Number(price),
  };
}

const stated = (args: Wish['args']) => Object.fromEntries(Object.entries(args).filter(([, value]) => value));

/** Words that name no function, such as "那明天呢" or "网球", amend what was wished before. */
export function wishIn(words: string, earlier?: Wish): Wish | undefined {
  const name = FUNCTIONS.find(([sign]) => sign.test(words.replace(/^.*(附近|周边|旁边)/, '')))?.[1];
  if (name)
    return { name, args: stated({ sport: earlier?.args.sport, ...stated(argumentsIn(words, name)) }) };
  if (!earlier) return undefined;
  const amended = stated(argumentsIn(words, earlier.name));
  if (words.includes('全城')) return { ...earlier, args: stated({ ...earlier.args, ...amended, near: '' }) };
  return Object.keys(amended).length > 0 ? { ...earlier, args: { ...earlier.args, ...amended } } : undefined;
}

export const isTooLateFor = ({ args }: Wish) =>
  String(args.date).startsWith('今') && minutesOf(now()) >= EVENING_ENDS;
