// Store profit: the reply, and the periods that it is asked for. Money is in cents.
import { formatNumber } from '@/lib/format/number';
import { pad2 } from '@/lib/format/time';
import { num, recordOrNull, records, text, type Raw } from '@/lib/read/fields';

/**
 * Taken from the parser, so a figure added there is in the type as well.
 */
export type StoreProfitFigures = ReturnType<typeof parseFigures>;

const parseFigures = (raw: Raw) => ({
  storeProfit: num(raw.storeProfit),
  /** In percent. */
  storeMargin: num(raw.storeMargin),
  consume: num(raw.consume),
  otherIncome: num(raw.otherIncome),
  netRevenue: num(raw.netRevenue),
  storeCost: num(raw.storeCost),
  laborTotal: num(raw.laborTotal),
  laborCoach: num(raw.laborCoach),
  laborSales: num(raw.laborSales),
  laborManager: num(raw.laborManager),
  laborOperations: num(raw.laborOperations),
  rent: num(raw.rent),
  operation: num(raw.operation),
  otherCost: num(raw.otherCost),
  marketing: num(raw.marketing),
});

export type StoreProfitReport = ReturnType<typeof parseStoreProfitReport>;

/**
 * Rows and totals go through the same parseFigures, so marginText and dailyExpensesOf accept
 * either. Totals are null when the reply has none, and callers have to check for that.
 */
export const parseStoreProfitReport = (raw: Raw) => ({
  rows: records(raw.rows).map((row) => ({
    stadiumId: num(row.stadiumId),
    name: text(row.name),
    ...parseFigures(row),
  })),
  totals: recordOrNull(raw.totals, parseFigures),
});

/**
 * Sorts a copy, since sort would reorder the caller's array. Stores of equal profit keep the order
 * of the reply.
 */
export const byProfit = (rows: StoreProfitReport['rows']) =>
  [...rows].sort((a, b) => b.storeProfit - a.storeProfit);

export const dailyExpensesOf = ({ operation, otherCost }: StoreProfitFigures) => operation + otherCost;

export const marginText = ({ storeMargin }: StoreProfitFigures) =>
  `${formatNumber(storeMargin, { digits: 1 })}%`;

export const PROFIT_MODES = [
  { key: 'month', label: '月' },
  { key: 'quarter', label: '季度' },
  { key: 'year', label: '年' },
] as const;

export type ProfitMode = (typeof PROFIT_MODES)[number]['key'];

/**
 * Each length divides 12, so a period never runs across two calendar years.
 */
const MONTHS_IN: Record<ProfitMode, number> = { month: 1, quarter: 3, year: 12 };

/** Months are counted from January of the year 0. */
const monthText = (count: number) => `${Math.floor(count / 12)}-${pad2((count % 12) + 1)}`;

/** `offset` periods back. The current one ends with the month in progress. */
export function profitPeriod(mode: ProfitMode, offset: number, today: Date) {
  const length = MONTHS_IN[mode];
  // One running number for the month makes steps over a new year plain subtraction: May 2026 is
  // 2026 * 12 + 4 = 24316.
  const current = today.getFullYear() * 12 + today.getMonth();
  // Rounding down to a whole period comes before the step back. For quarters, 24316 / 3 gives
  // 8105; two back is 8103, and times 3 that is 24309, October 2025.
  const first = (Math.floor(current / length) - offset) * length;
  // 24309 % 12 is 9, and 9 / 3 + 1 makes it the 4th quarter.
  const ordinal = (first % 12) / length + 1;
  const part = { month: `${ordinal}月`, quarter: `第${ordinal}季度`, year: '' }[mode];
  // The cap at the current month shortens only the running period, as earlier ones end before it.
  return {
    start: monthText(first),
    end: monthText(Math.min(first + length - 1, current)),
    label: `${Math.floor(first / 12)}年${part}`,
  };
}
