// The day and the hours in a member's words, as the functions take them.

import { hhmm, today } from '../../core/clock.ts';

export const DAY =
  /\d{4}-\d{2}-\d{2}|(?:\d{1,2}月)?\d{1,2}[号日](?![场馆])|元旦|五一|国庆|今[天晚早]|明[天晚早]|大?后天|(?:下个?)?(?:周末|(?:周|星期|礼拜)[一二三四五六日天])/;
export const CLOCK = /(\d{1,2}|二?十[一二三四五六七八九]?|[一二两三四五六七八九])(?:[:：](\d{2})|点(半)?)/g;

/** "远一点" is no hour. */
const SOMEWHAT = /[远近贵宜大小快慢好多少早晚]一点(?!半)/g;
/** "再晚一个小时", but not "晚上一个小时". */
const MOVES = /(?<![今明])[早晚](?!上)|提前|推迟/;
const DURATION = /([半一二两三四1-4])(个半|个)?(?:小时|钟头)/;

const PART_OF_DAY = /凌晨|早|上午|中午|下午|傍晚|晚/;
const PART_NAMES: Record<string, string> = { 早: '早上', 晚: '晚上' };
const PART_ENDS: Record<string, string> = { 早: '12:00', 上午: '12:00', 中午: '14:00', 下午: '18:00' };
const DIGITS = '一二三四五六七八九';
/** Nobody who says "三点" means the night. */
const FIRST_MORNING_HOUR = 6;

const HOLIDAYS: Record<string, string> = { 元旦: '1月1日', 五一: '5月1日', 国庆: '10月1日' };

/** The app knows the near days by name; a date, or a day of next week, is worked out for it. */
export function dayIn(words: string): string | undefined {
  const said = DAY.exec(words)?.[0];
  if (said?.startsWith('下')) {
    const sinceMonday = (new Date(today()).getUTCDay() + 6) % 7;
    const weekday = '一二三四五六日'.indexOf(said.slice(-1).replace('末', '六').replace('天', '日'));
    return today(7 - sinceMonday + weekday);
  }
  const [, month, day] = /^(?:(\d+)月)?(\d+)[号日]$/.exec(HOLIDAYS[said ?? ''] ?? said ?? '') ?? [];
  if (!day) return said;
  const ending = `${month?.padStart(2, '0') ?? ''}-${day.padStart(2, '0')}`;
  return Array.from({ length: 366 }, (_, ahead) => today(ahead)).find((date) => date.endsWith(ending));
}

/** A day that has passed, or one like "2月30号". */
export const isNoDay = (words: string) => /昨[天晚]|前天/.test(words) || (DAY.test(words) && !dayIn(words));

function numberOf(sign: string): number {
  const digit = (word = '') => (word ? DIGITS.indexOf(word.replace('两', '二')) + 1 : 0);
  const [tens, ones] = sign.split('十');
  return Number(sign) || (ones === undefined ? digit(tens) : (digit(tens) || 1) * 10 + digit(ones));
}

/** "一小时多少钱" asks for no hours. */
const hoursLongIn = (words: string) => {
  const [, count = '', half] = (!/[钱价]/.test(words) && DURATION.exec(words)) || [];
  return count === '半' ? 0.5 : numberOf(count) + (half === '个半' ? 0.5 : 0);
};

/** None of a time like "晚上", or beyond midnight. */
function shifted(clock: unknown, hours: number): string | undefined {
  const [, hour, minute] = /^(\d+):(\d+)$/.exec(String(clock)) ?? [];
  const minutes = (Number(hour) + hours) * 60 + Number(minute);
  return minutes >= 0 && minutes <= 24 * 60 ? hhmm(minutes) : undefined;
}

/** The hours in the words, or what they make of the `earlier` ones: a bare hour stays in the same half of the day. */
export function timesIn(
  words: string,
  earlier: Record<string, unknown> = {},
): { time_start?: string; time_end?: string } {
  const { time_start: earlierStart, time_end: earlierEnd } = earlier;
  const part = PART_OF_DAY.exec(words)?.[0];
  const isLate = /下午|晚|^(1[3-9]|2\d):/.test(part ?? String(earlierStart));
  const said = words
    .replace(DAY, '')
    .replace(SOMEWHAT, '')
    .replace(/\s+(?=点)/g, '')
    .replace(/(?<![:：\d])(\d+)\s*[-~到至]\s*(?=\d+点)/, '$1点到');
  const [start, end] = [...said.matchAll(CLOCK)].map(([, sign = '', minutes, half]) => {
    const hour = numberOf(sign);
    // "晚上十二点" is midnight.
    const isAfterNoon =
      hour < 12 ? isLate || (hour < FIRST_MORNING_HOUR && part !== '凌晨') : part === '晚' && hour === 12;
    return `${isAfterNoon ? hour + 12 : hour}:${minutes ?? (half ? '30' : '00')}`;
  });
  const hoursLong = hoursLongIn(words);
  if (start && earlierStart && /^[那就]?[打玩]?到/.test(words)) return { time_end: start };
  if (start) {
    return { time_start: start, time_end: end ?? (hoursLong ? shifted(start, hoursLong) : undefined) };
  }

  const endsAt = hoursLong ? shifted(earlierStart, hoursLong) : undefined;
  if (endsAt && MOVES.test(words)) {
    const by = /早|提前/.test(words) ? -hoursLong : hoursLong;
    return { time_start: shifted(earlierStart, by), time_end: shifted(earlierEnd, by) };
  }
  if (endsAt) return { time_end: endsAt };

  const [, earlierHour] = /^(\d):/.exec(String(earlierStart)) ?? [];
  if (part && isLate && earlierHour) return { time_start: `${Number(earlierHour) + 12}:00` };
  return { time_start: PART_NAMES[part ?? ''] ?? part, time_end: PART_ENDS[part ?? ''] };
}
