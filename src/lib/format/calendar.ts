import { localDay } from './time';

export interface Month {
  year: number;
  /** 1 to 12 */
  month: number;
}

interface MonthCell {
  /** "YYYY-MM-DD" */
  day: string;
  dayOfMonth: number;
  inMonth: boolean;
}

/** 0 starts the week on Sunday, 1 on Monday. */
export type FirstWeekday = 0 | 1;

export const monthOf = (date: Date): Month => ({ year: date.getFullYear(), month: date.getMonth() + 1 });

export const addMonths = ({ year, month }: Month, count: number) =>
  monthOf(new Date(year, month - 1 + count));

export const weekdayHeads = (first: FirstWeekday) => '日一二三四五六日'.slice(first, first + 7).split('');

/** Six whole weeks that hold the month, filled up with days of its neighbours. */
export function monthWeeks({ year, month }: Month, first: FirstWeekday): MonthCell[][] {
  const lead = (new Date(year, month - 1).getDay() - first + 7) % 7;
  const cells = Array.from({ length: 42 }, (_, index) => {
    const date = new Date(year, month - 1, index - lead + 1);
    return { day: localDay(date), dayOfMonth: date.getDate(), inMonth: date.getMonth() === month - 1 };
  });
  return [0, 7, 14, 21, 28, 35].map((start) => cells.slice(start, start + 7));
}
