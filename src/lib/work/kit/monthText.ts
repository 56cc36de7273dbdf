import { addMonths } from '@/lib/format/calendar';
import { pad2 } from '@/lib/format/time';

/** "2024-05" reads "2024 年 05 月". */
export const monthTitle = (month: string) => `${month.replace('-', ' 年 ')} 月`;

/** The "YYYY-MM" that lies `count` months later. */
export function shiftMonth(value: string, count: number): string {
  const [year = 0, month = 1] = value.split('-').map(Number);
  const moved = addMonths({ year, month }, count);
  return `${moved.year}-${pad2(moved.month)}`;
}
