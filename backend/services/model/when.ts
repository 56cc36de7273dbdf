// The day and the hours in a member's words, as the functions take them.

import { today } from '../../core/clock.ts';

export const DAY =
  /\d{4}-\d{2}-\d{2}|(?:\d{1,2}月)?\d{1,2}[号日]|今[天晚早]|明[天晚早]|大?后天|下?个?(?:周末|(?:周|星期|礼拜)[一二三四五六日天])/;
export const CLOCK = /(\d{1,2}|二?十[一二三四五六七八九]?|[一二两三四五六七八九])(?:[:：](\d{2})|点(半)?)/g;

const PART_OF_DAY = /凌晨|早|上午|中午|下午|傍晚|晚/;
const PART_NAMES: Record<string, string> = { 早: '早上', 晚: '晚上' };
const PART_ENDS: Record<string, string> = { 早: '12:00', 上午: '12:00', 中午: '14:00', 下午: '18:00' };
const DIGITS = '一二三四五六七八九';
/** Nobody who says "三点" means the night. */
const FIRST_MORNING_HOUR = 6;

/** The app knows the near days by name; a date, or a day of next week, is worked out for it. */
export function dayIn(words: string): string | undefined {
  const said = DAY.exec(words)?.[0];
  if (said?.startsWith('下')) {
    const sinceMonday = (new Date(today()).getUTCDay() + 6) % 7;
    const weekday = '一二三四五六日'.indexOf(said.slice(-1).replace('末', '六').replace('天', '日'));
    return today(7 - sinceMonday + weekday);
  }
  const [, month, day] = /^(?:(\d+)月)?(\d+)[号日]$/.exec(said ?? '') ?? [];
  if (!day) return said;
  const ending = `${month?.padStart(2, '0') ?? ''}-${day.padStart(2, '0')}`;
  return Array.from({ length: 366 }, (_, ahead) => today(ahead)).find((date) => date.endsWith(ending));
}

function numberOf(sign: string): number {
  const digit = (word = '') => (word ? DIGITS.indexOf(word.replace('两', '二')) + 1 : 0);
  const [tens, ones] = sign.split('十');
  return Number(sign) || (ones === undefined ? digit(tens) : (digit(tens) || 1) * 10 + digit(ones));
}

/** A bare hour stays in the half of the day that was spoken of before. */
export function timesIn(words: string, earlierStart: unknown) {
  const part = PART_OF_DAY.exec(words)?.[0];
  const isLate = /下午|晚|^(1[3-9]|2\d):/.test(part ?? String(earlierStart));
  const [start, end] = [...words.replace(DAY, '').matchAll(CLOCK)].map(([, sign = '', minutes, half]) => {
    const hour = numberOf(sign);
    // "晚上十二点" is midnight.
    const isAfterNoon =
      hour < 12 ? isLate || (hour < FIRST_MORNING_HOUR && part !== '凌晨') : part === '晚' && hour === 12;
    return `${isAfterNoon ? hour + 12 : hour}:${minutes ?? (half ? '30' : '00')}`;
  });
  const [, earlierHour] = /^(\d):/.exec(String(earlierStart)) ?? [];
  const later = part && isLate && earlierHour && `${Number(earlierHour) + 12}:00`;
  if (start || later) return { time_start: start ?? later, time_end: end };
  return { time_start: PART_NAMES[part ?? ''] ?? part, time_end: PART_ENDS[part ?? ''] };
}
