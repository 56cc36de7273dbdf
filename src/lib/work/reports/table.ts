// The form that every report's reply is converted to, and the lines that are shown of it.
import type { DaySpan } from '@/lib/format/daySpan';
import { daysFrom, daysUntil, parseDay } from '@/lib/format/time';
import { shiftMonth } from '@/lib/work/kit/monthText';

import type { ReportDimension } from './dimensions';
import { formatMetric, type ReportMetric } from './metrics';

/** By metric key. */
export type ReportValues = Record<string, number>;

export interface ReportRow {
  /** The dimension's value: an id, a day, a month or a name. */
  key: string;
  name: string;
  values: ReportValues;
}

export interface ReportTable {
  rows: ReportRow[];
  totals: ReportValues;
}

export interface ReportLine {
  key: string;
  name: string;
  value: number;
  text: string;
  total?: true;
}

export const TOTAL_KEY = '__total';

const MOST_DAYS = 92;
const MOST_MONTHS = 36;

export const valuesOf = (keys: readonly string[], valueOf: (key: string) => number): ReportValues =>
  Object.fromEntries(keys.map((key) => [key, valueOf(key)]));

export function metricLines(
  table: ReportTable | null | undefined,
  metric: ReportMetric | undefined,
  dimension?: ReportDimension,
  { totalFirst = false } = {},
): ReportLine[] {
  if (!table?.rows.length || !metric) return [];
  const lineOf = ({ key, name, values }: ReportRow) => {
    const value = values[metric.key] ?? 0;
    return { key, name, value, text: formatMetric(value, metric.kind) };
  };
  const lines = table.rows.map(lineOf);
  if (metric.sortDesc && !dimension?.time) lines.sort((a, b) => b.value - a.value);
  const name = totalFirst ? '共计' : '合计';
  const total: ReportLine = { ...lineOf({ key: TOTAL_KEY, name, values: table.totals }), total: true };
  return totalFirst ? [total, ...lines] : [...lines, total];
}

/** None for a range that is too long to list day by day. */
function daysOf({ start, end }: DaySpan): string[] {
  const first = parseDay(start);
  const last = parseDay(end);
  const count = first && last ? daysUntil(last, first) + 1 : 0;
  return first && count > 0 && count <= MOST_DAYS ? daysFrom(first, count).map(({ day }) => day) : [];
}

const monthsOf = ({ start, end }: DaySpan) =>
  Array.from({ length: MOST_MONTHS }, (_, step) => shiftMonth(start.slice(0, 7), step)).filter(
    (month) => month <= end.slice(0, 7),
  );

/** Sorts rows by day or month, and adds a row of zeros for each missing one in the range. */
export function fillTimeRows(
  rows: ReportRow[],
  dimension: ReportDimension | undefined,
  range: DaySpan | null | undefined,
  metricKeys: readonly string[],
): ReportRow[] {
  if (!dimension?.time) return rows;
  const periods = !range ? [] : dimension.key === 'day' ? daysOf(range) : monthsOf(range);
  const present = new Set(rows.map(({ key }) => key));
  const blanks = periods
    .filter((key) => !present.has(key))
    .map((key) => ({ key, name: key, values: valuesOf(metricKeys, () => 0) }));
  return [...rows, ...blanks].sort((a, b) => a.key.localeCompare(b.key));
}
