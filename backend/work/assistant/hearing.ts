// The hours and people in a staff member's words.

import { CLOCK, timesIn } from '../../services/model/when.ts';

export interface Hours {
  startMin: number;
  endMin: number;
}

export const PHONE = /(?<!\d)1\d{10}(?!\d)/;

/** What is named in the newest line that names any. */
export const newestNamed = <T>(words: string, namedIn: (line: string) => T[]): T[] =>
  words
    .split('\n')
    .map(namedIn)
    .find((named) => named.length > 0) ?? [];

const minutesIn = (clock: string) => clock.split(':').reduce((sum, part) => sum * 60 + Number(part), 0);

/** Of several lines the newest that names a time counts; the others may still tell the part of the day. */
function newestClock(words: string): string {
  const lines = words.replace(/ +(?=点)/g, '').split('\n');
  const newest = lines.find((line) => line.search(CLOCK) >= 0);
  return lines.map((line) => (line === newest ? line : line.replace(CLOCK, ''))).join('，');
}

/** A time alone stands for the hour that begins then. */
export function hoursIn(words: string): Hours | undefined {
  const { time_start: start, time_end: end } = timesIn(newestClock(words));
  if (!start) return undefined;
  const startMin = minutesIn(start);
  const isOpen = !end && /点半?(?:以|之)?后(?!天)/.test(words);
  return { startMin, endMin: isOpen ? 24 * 60 : end ? minutesIn(end) : startMin + 60 };
}

export const overlaps = (some: Hours, asked?: Hours) =>
  !asked || (some.startMin < asked.endMin && asked.startMin < some.endMin);

/** Whether they ask about themselves. "帮我" asks for help, and "我们" speaks of the store. */
export const asksForOwn = (words: string) => /我(?!们)/.test(words.replace(/[帮给替]我|告诉我/g, ''));

/** A phone number, else what the pattern captures: a name, or the start of a number. */
export const personIn = (words: string, pattern: RegExp) =>
  PHONE.exec(words)?.[0] ??
  pattern
    .exec(words)
    ?.slice(1)
    .find(Boolean)
    ?.replace(/会员|客资|客户|[….\s]/g, '') ??
  '';
