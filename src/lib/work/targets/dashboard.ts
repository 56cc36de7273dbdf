// How far the targets of a month, a quarter or a year are met. The backend computes; rates are percentages.
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { chinaClock, chinaDay, pad2 } from '@/lib/format/time';
import { num, records, text, type Raw } from '@/lib/read/fields';
import { readMoment, sentMoment } from '@/lib/work/kit/dates';
import { centsWithUnit } from '@/lib/work/kit/money';
import { shiftMonth } from '@/lib/work/kit/monthText';

import { monthOfDay } from './rules';

/**
 * The period is written as targetPeriod returns it.
 */
export interface TargetQuery {
  board: 'stadium' | 'group';
  period: string;
  stadiumId?: string | number | null;
}

const parseTargetEntry = (raw: Raw) => ({
  id: text(raw.id),
  name: text(raw.name),
  period: text(raw.period),
  rate: num(raw.rate),
  consumeRate: num(raw.consumeRate),
  responsibleName: text(raw.responsibleName),
});

/**
 * main and consume have the same shape, so one piece of code can show either. Whether done, goal
 * and rest are cents or a count depends on metric; amountText decides that.
 */
const parseTargetCard = (raw: Raw) => ({
  key: text(raw.key),
  name: text(raw.name),
  startDate: text(raw.startDate),
  endDate: text(raw.endDate),
  updatedAt: sentMoment(raw.updatedAt),
  /** As the earlier platform saved it. */
  updatedText: text(raw.updatedText),
  historicalCount: num(raw.historicalCount),
  nativeCount: num(raw.nativeCount),
  responsibleName: text(raw.responsibleName),
  metric: text(raw.metric),
  main: {
    done: num(raw.actual),
    goal: num(raw.target),
    rate: num(raw.rate),
    combo: num(raw.comboRate),
    rest: num(raw.toBeCompleted),
  },
  consume: {
    done: num(raw.consumeActual),
    goal: num(raw.consumeTarget),
    rate: num(raw.consumeRate),
    combo: num(raw.consumeComboRate),
    rest: num(raw.consumeToBeCompleted),
  },
  timeProgress: num(raw.timeProgress),
  remainDays: num(raw.remainDays),
  targets: records(raw.targets).map(parseTargetEntry),
  historicalTargets: records(raw.historicalTargets).map(parseTargetEntry),
});

export type TargetProgressCard = ReturnType<typeof parseTargetCard>;

/**
 * A reply without the list is an error with a message for the user, because an empty result would
 * look as if no targets were set. An empty array is valid and gives no cards.
 */
export function parseTargetDashboard({ cards }: Raw): TargetProgressCard[] {
  if (!Array.isArray(cards)) throw new Error('后台暂未提供目标进度卡片，请稍后再试');
  return records(cards).map(parseTargetCard);
}

/**
 * Amounts of these metrics are cents; amountText treats all others as counts.
 */
const MONEY_METRICS = ['revenue', 'card_sales', 'profit'];

export const TARGET_METRIC_LABEL: Record<string, string> = {
  revenue: '营收目标',
  card_sales: '售卡目标',
  profit: '利润目标',
  new_member: '新会员目标',
  schedule: '上课目标',
};

/**
 * direction is the factor that sortedCards applies to the difference of two rates, so -1 puts the
 * highest first and 0 makes all cards equal.
 */
export const TARGET_SORT_OPTIONS = [
  { key: 'default', label: '默认排序', direction: 0 },
  { key: 'desc', label: '完成度从高到低', direction: -1 },
  { key: 'asc', label: '完成度从低到高', direction: 1 },
] as const;

export type TargetSort = (typeof TARGET_SORT_OPTIONS)[number];

/**
 * Goes round: default, descending, ascending, default. indexOf compares by identity, so pass an
 * entry of the list itself; a copy is not found, gives -1 + 1 = 0 and leads to the default.
 */
export const nextSort = (sort: TargetSort): TargetSort =>
  TARGET_SORT_OPTIONS[TARGET_SORT_OPTIONS.indexOf(sort) + 1] ?? TARGET_SORT_OPTIONS[0];

/**
 * Sorts a copy by the main rate; the consume rate has no influence. Equal cards keep their order,
 * which is how direction 0 preserves that of the backend.
 */
export const sortedCards = (cards: readonly TargetProgressCard[], { direction }: TargetSort) =>
  [...cards].sort((a, b) => direction * (a.main.rate - b.main.rate));

const MONTHS_IN = { month: 1, quarter: 3, year: 12 };

export type PeriodKind = keyof typeof MONTHS_IN;

/** "2025-03", "2025-Q1" or "2025", so many periods from today's. */
export function targetPeriod(kind: PeriodKind, offset: number, today: Date): string {
  // Any month of a period names it, so shifting today's month by whole periods is enough and the
  // first month is not needed. January 2025, one quarter back, is 2024-10.
  const month = shiftMonth(monthOfDay(today), offset * MONTHS_IN[kind]);
  const [year = '', number] = month.split('-');
  // Month 10 gives ceil(10 / 3) = 4, hence "2024-Q4". All three forms are built, and kind selects
  // one.
  return { month, quarter: `${year}-Q${Math.ceil(Number(number) / 3)}`, year }[kind];
}

export const hasConsumeTarget = (metric: string) => metric === 'revenue' || metric === 'card_sales';

/**
 * New members are counted in people, and each remaining metric in times, an unknown one included.
 */
export function amountText(metric: string, amount: number): string {
  if (MONEY_METRICS.includes(metric)) return centsWithUnit(amount);
  return formatNumber(amount) + (metric === 'new_member' ? '人' : '次');
}

/**
 * Number drops the leading zeros: "2025-03-01" reads 2025.3.1.
 */
const dotted = (day: string) => day.split('-').map(Number).join('.');

export const cardTitle = ({ name, startDate, endDate }: TargetProgressCard) =>
  `${name}（${dotted(startDate)} - ${dotted(endDate)}）`;

/**
 * Without a readable moment, the text of the earlier platform is shown and marked as such, or a
 * dash if that is empty too.
 */
export function updateText({ updatedAt, updatedText }: TargetProgressCard): string {
  const moment = readMoment(updatedAt);
  if (!moment) return updatedText ? `${updatedText}（老系统保存）` : '—';
  // Day and clock are China's, but the seconds can be read in UTC, as the two differ by whole
  // hours: 00:00:07Z reads 08:00:07.
  return `${chinaDay(moment.getTime())} ${chinaClock(moment.getTime())}:${pad2(moment.getUTCSeconds())}`;
}

export function historicalNote({ historicalCount, nativeCount }: TargetProgressCard): string {
  // With current targets on the card, the note says how many are historical; otherwise it speaks
  // of the whole card.
  const which =
    nativeCount > 0 ? `其中 ${formatNumber(historicalCount)} 条是Vexra的历史目标` : '这是Vexra的历史目标';
  return `${which}：目标值和完成值是老系统保存的数，只读，完成值不会再更新。`;
}

const ratesText = ({ rate, consumeRate }: ReturnType<typeof parseTargetEntry>) =>
  `营收 ${rate}% · 确消 ${consumeRate}%`;

/**
 * Current and historical targets share one list, so the prefix keeps equal ids apart. Historical
 * rows are marked in their label and leave out the responsible person.
 */
export const detailRows = ({ targets, historicalTargets }: TargetProgressCard) => [
  ...targets.map((entry) => ({
    id: entry.id,
    k: `${entry.name}（${entry.period}）`,
    v: joined([ratesText(entry), entry.responsibleName]),
  })),
  ...historicalTargets.map((entry) => ({
    id: `historical ${entry.id}`,
    k: `${entry.name}（${entry.period}，历史数据）`,
    v: ratesText(entry),
  })),
];
