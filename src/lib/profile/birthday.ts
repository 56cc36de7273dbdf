import { pad2 } from '@/lib/format/time';

interface DateParts {
  year: number;
  month: number;
  day: number;
}

export const birthdayParts = (birthday: string): DateParts => ({
  year: Number(birthday.slice(0, 4)) || 2000,
  month: Number(birthday.slice(5, 7)) || 1,
  day: Number(birthday.slice(8, 10)) || 1,
});

const oneTo = (last: number) => Array.from({ length: last }, (_, n) => n + 1);

/** The options of the three columns, up to today. The chosen date is lowered if it no longer fits them. */
export function birthdayColumns(chosen: DateParts, today: Date, earliestYear = today.getFullYear() - 120) {
  const { year } = chosen;
  const thisYear = today.getFullYear();
  const lastMonth = year === thisYear ? today.getMonth() + 1 : 12;
  const month = Math.min(chosen.month, lastMonth);
  const lastDay =
    year === thisYear && month === lastMonth ? today.getDate() : new Date(year, month, 0).getDate();
  const day = Math.min(chosen.day, lastDay);
  return {
    years: Array.from({ length: thisYear - earliestYear + 1 }, (_, n) => thisYear - n),
    months: oneTo(lastMonth),
    days: oneTo(lastDay),
    shown: { year, month, day },
    birthday: `${year}-${pad2(month)}-${pad2(day)}`,
  };
}
