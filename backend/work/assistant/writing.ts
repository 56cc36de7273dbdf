// How answers are written.

import { hhmm, monthDay, weekdayOf } from '../../core/clock.ts';
import type { Store } from '../../core/stores.ts';
import type { Days } from '../../services/model/when.ts';
import type { Hours } from './hearing.ts';

const MOST_ROWS = 12;

/**
 * Takes what stands in full-width brackets, so a name ending in （朝阳公园店） gives 朝阳公园店. A name
 * without them is used whole.
 */
export const branchOf = ({ name }: Pick<Store, 'name'>) => /（(.+)）/.exec(name)?.[1] ?? name;

export const storesText = (some: [Store, ...Store[]]) =>
  some.length > 1 ? `你的 ${some.length} 家门店` : branchOf(some[0]);

/**
 * The sign goes before the currency mark: -123450 is written -¥1,234.50.
 */
export const money = (cents: number) =>
  `${cents < 0 ? '-' : ''}¥${(Math.abs(cents) / 100).toLocaleString('en-US', { minimumFractionDigits: 2 })}`;

/**
 * The characters begin with Sunday, so `weekdayOf` has to give 0 for that day.
 */
export const daysText = ({ dateStart, dateEnd }: Days) =>
  dateStart === dateEnd
    ? `${monthDay(dateStart)}（周${'日一二三四五六'[weekdayOf(dateStart)]}）`
    : `${monthDay(dateStart)}至${monthDay(dateEnd)}`;

export const hoursText = ({ startMin, endMin }: Hours) => `${hhmm(startMin)}-${hhmm(endMin)}`;

/**
 * Empty parts are dropped too, so callers can pass `condition && text` without leaving a gap.
 */
export const paragraphs = (...parts: (string | false | undefined)[]) => parts.filter(Boolean).join('\n\n');

/** Cells by their column's title. An undefined one leaves the column out. */
type Row = Record<string, string | number | undefined>;

// A name may hold what would end a cell.
const line = (cells: Row[string][]) =>
  `| ${cells.map((cell) => String(cell ?? '').replace(/[|\s]+/g, ' ') || '—').join(' | ')} |`;

/**
 * The first row alone decides the columns. A later row's undefined cell in a kept column shows as
 * —. Of 15 rows, 12 are listed and the note gives the total of 15.
 */
export function table(rows: Row[]): string {
  const [first] = rows;
  if (!first) return '';
  const titles = Object.keys(first).filter((title) => first[title] !== undefined);
  const body = rows.slice(0, MOST_ROWS).map((row) => titles.map((title) => row[title]));
  return paragraphs(
    [titles, titles.map(() => '---'), ...body].map(line).join('\n'),
    rows.length > MOST_ROWS && `这里只列出前 ${MOST_ROWS} 条，共 ${rows.length} 条。`,
  );
}
