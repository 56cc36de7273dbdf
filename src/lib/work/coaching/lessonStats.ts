// The lesson statistics: nine metrics of one report, by store, coach or course.
import { formatNumber, sumOf } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { parseDay, timeSpanText, weekdayText as weekdayOf } from '@/lib/format/time';
import { firstText, num, record, recordOrNull, records, type Raw } from '@/lib/read/fields';
import { centsWithUnit, formatCents } from '@/lib/work/kit/money';
import { monthToDateRange } from '@/lib/work/kit/ranges';
import type { Portal } from '@/lib/workSession/workspaces';

import type { TaughtLesson } from './workbench';

const TOTAL_NAME = '总计';

/**
 * Each formatter expects the unit that the report uses: minutes, cents, or a percentage already on
 * the 0 to 100 scale. So 100 minutes give 1.67小时, and 80 gives 80%.
 */
const FORMATS = {
  number: (value: number) => formatNumber(value),
  hours: (minutes: number) => `${formatNumber(minutes / 60)}小时`,
  percent: (value: number) => `${formatNumber(value)}%`,
  money: (cents: number) => centsWithUnit(cents),
};

/**
 * `as const` keeps each `field` and `format` a literal type, which lets `row[field]` and
 * `FORMATS[...]` be checked. The first entry is also the fallback for unknown keys, so its place
 * matters.
 */
export const LESSON_STAT_TABS = [
  { key: 'times', title: '课时获得', sorted: true, field: 'coachHours', format: 'number' },
  { key: 'duration', title: '上课时长', sorted: true, field: 'durationMin', format: 'hours' },
  { key: 'count', title: '上课次数', sorted: true, field: 'sessions', format: 'number' },
  { key: 'guest_rate', title: '客座率', sorted: true, field: 'attendanceRate', format: 'percent' },
  { key: 'price', title: '客单价', sorted: false, field: 'perCustomerPrice', format: 'money' },
  { key: 'c_price', title: '课单价', sorted: false, field: 'perSessionPrice', format: 'money' },
  { key: 'amount', title: '产值', sorted: false, field: 'revenue', format: 'money' },
  { key: 'total_count', title: '累计人次', sorted: false, field: 'attendees', format: 'number' },
  { key: 'consume', title: '课消累计', sorted: false, field: 'consumeCount', format: 'number' },
] as const;

export const LESSON_STAT_DIMS = {
  stadium: { title: '按门店统计', field: 'byStadium' },
  coach: { title: '按教练统计', field: 'byCoach' },
  course: { title: '按课程统计', field: 'byCourse' },
};

type Dimension = keyof typeof LESSON_STAT_DIMS;

export type LessonStatRow = ReturnType<typeof parseRow>;

export interface LessonStatLine {
  label: string;
  value: string;
  total: boolean;
}

/**
 * A missing figure is read as 0, which keeps the sums and the sort in this module free of null
 * checks.
 */
const parseRow = (raw: Raw) => ({
  name: firstText(raw.name, raw.coachName) || '未分配',
  coachHours: num(raw.coachHours),
  durationMin: num(raw.durationMin),
  sessions: num(raw.sessions),
  attendanceRate: num(raw.attendanceRate),
  perCustomerPrice: num(raw.perCustomerPrice),
  perSessionPrice: num(raw.perSessionPrice),
  revenue: num(raw.revenue),
  attendees: num(raw.attendees),
  consumeCount: num(raw.consumeCount),
});

/**
 * An unknown key gets the first tab, so the text and the list can be built for any string.
 */
const tabOf = (wanted: string) => LESSON_STAT_TABS.find(({ key }) => key === wanted) ?? LESSON_STAT_TABS[0];

export const lessonStatText = (tab: string, value: number) => FORMATS[tabOf(tab).format](value);

/** The store portal cannot compare stores, nor the coach portal coaches. */
export function lessonStatDims(portal: Portal | null): { dims: Dimension[]; initial: Dimension } {
  // `initial` has to be one of `dims`. The store portal has no stadium grouping, so it starts with
  // coaches.
  if (portal === 'store') return { dims: ['coach', 'course'], initial: 'coach' };
  return {
    dims: portal === 'coach' ? ['stadium', 'course'] : ['stadium', 'coach', 'course'],
    initial: 'stadium',
  };
}

export const lessonStatStadiumFilter = (portal: Portal | null) => portal !== 'store';

/** Uses the older form of a grouping where the report has it, since only that one has a total. */
export function lessonStatRows(report: unknown, dim: Dimension) {
  const { field } = LESSON_STAT_DIMS[dim];
  const legacy = record(record(report).legacy);
  // The test is for an array, not for entries: an empty older list is used too and gives no rows.
  // A null total leaves the adding up to `lessonStatList`.
  if (!Array.isArray(legacy[field])) {
    return { rows: records(record(report)[field]).map(parseRow), total: null };
  }
  return {
    rows: records(legacy[field]).map(parseRow),
    total: recordOrNull(record(legacy.totals)[field], (raw) => ({ ...parseRow(raw), name: TOTAL_NAME })),
  };
}

/**
 * Stands in when the report brings no total. Amounts and counts are added up, but prices are
 * worked out anew from the summed revenue: 4000 and 6000 cents over 1 and 2 attendees make 3333.33
 * cents each, whatever prices the rows carry.
 */
export function lessonStatTotal(rows: readonly LessonStatRow[]): LessonStatRow {
  const sum = (field: Exclude<keyof LessonStatRow, 'name'>, some = rows) => sumOf(some, (row) => row[field]);
  // A count of 0 gives 0, where a plain division would give NaN or Infinity.
  const per = (amount: number, count: number) => (count > 0 ? amount / count : 0);
  // Rows without sessions would pull the mean rate down. Each remaining row counts once, however
  // many sessions it has: 50 and 80 make 65.
  const taught = rows.filter((row) => row.sessions > 0);
  const revenue = sum('revenue');
  const attendees = sum('attendees');
  const sessions = sum('sessions');
  return {
    name: TOTAL_NAME,
    coachHours: sum('coachHours'),
    durationMin: sum('durationMin'),
    sessions,
    attendanceRate: per(sum('attendanceRate', taught), taught.length),
    perCustomerPrice: per(revenue, attendees),
    perSessionPrice: per(revenue, sessions),
    revenue,
    attendees,
    consumeCount: sum('consumeCount'),
  };
}

export function lessonStatList(
  rows: readonly LessonStatRow[],
  tab: string,
  total?: LessonStatRow | null,
): LessonStatLine[] {
  // Without rows there is no total line either, even if a total was passed.
  if (rows.length === 0) return [];
  const { field, sorted } = tabOf(tab);
  // `sort` works in place, so it gets a copy and the caller's rows keep their order. Tabs that are
  // not sorted keep the order of the report.
  const ordered = sorted ? [...rows].sort((a, b) => b[field] - a[field]) : rows;
  // The total is added after the sort, so it stays last however large it is, and its index equals
  // `rows.length`.
  return [...ordered, total ?? lessonStatTotal(rows)].map((row, index) => ({
    label: row.name,
    value: lessonStatText(tab, row[field]),
    total: index === rows.length,
  }));
}

export function defaultStatRange(now: Date) {
  const { start, end } = monthToDateRange(now);
  return { start, end };
}

/** Of a text that begins with "YYYY-MM-DD"; empty for any other. */
export function weekdayText(text: string): string {
  // Only the first ten characters are parsed, so "2024-02-29 23:00" still gives 周四, while month 13
  // gives an empty text.
  const day = parseDay(text.slice(0, 10));
  return day ? weekdayOf(day) : '';
}

export function coachLessonLine({
  date,
  startMin,
  endMin,
  name,
  courseName,
  stadiumName,
  hours,
  revenue,
}: TaughtLesson) {
  // A missing time counts as midnight. A lesson without a stadium simply has no such piece:
  // `joined` leaves no gap for the empty text.
  const pieces = [
    timeSpanText(startMin ?? 0, endMin ?? 0),
    name || courseName || '未命名课程',
    stadiumName,
    `${formatNumber(hours)} 小时`,
    `课消 ${formatCents(revenue)}`,
  ];
  // "2024-03-15" is cut to "03-15". The trim removes the space that is left when there is no
  // weekday.
  return {
    day: `${date.slice(5, 10)} ${weekdayText(date)}`.trim(),
    meta: joined(pieces),
  };
}
