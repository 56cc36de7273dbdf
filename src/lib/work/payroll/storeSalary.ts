// A store's view of its staff's pay.

import { joined } from '@/lib/format/text';
import { chinaDay } from '@/lib/format/time';
import { nestedName, num, record, records, text, type Raw } from '@/lib/read/fields';
import { formatCents } from '@/lib/work/kit/money';
import { codeOptions } from '@/lib/work/kit/options';
import { STATUS_TINT, type StatusPill } from '@/lib/work/kit/statusTint';

import { isConfirmed } from './rules';

export const STORE_SALARY_PAGE_SIZE = 20;

/**
 * A code without an entry, such as 2, is shown as "状态未知" by `storeSalaryPill`.
 */
const STORE_SALARY_STATUS: Record<number, string> = {
  1: '税前核算中',
  3: '税前待员工确认',
  4: '税后待人事核定',
  5: '税后待员工确认',
  6: '已确认',
  7: '已结算',
};

export const STORE_SALARY_STATUS_OPTIONS = codeOptions(STORE_SALARY_STATUS, [1, 3, 4, 5, 6, 7]);

/**
 * Amounts in cents. Rows and the summary share this shape, so `storeSalaryAmounts` can format
 * either.
 */
export type StoreSalarySummary = Record<
  'baseSalary' | 'commission' | 'bonus' | 'socialPersonal' | 'gross' | 'net',
  number
>;

export interface StoreSalaryRow extends StoreSalarySummary {
  id: number;
  name: string;
  status: number;
  /** The template and the employer. */
  terms: string;
}

export interface StoreSalaryPage {
  list: StoreSalaryRow[];
  total: number;
  /** Of all that match, not only of this page. */
  summary: StoreSalarySummary;
}

const parseAmounts = (raw: Raw): StoreSalarySummary => ({
  baseSalary: num(raw.baseSalary),
  commission: num(raw.commission),
  bonus: num(raw.bonus),
  socialPersonal: num(raw.socialPersonal),
  gross: num(raw.gross),
  net: num(raw.net),
});

/**
 * The personal share of social insurance may come under either of two names. `??` lets a real 0 in
 * `socialPersonal` stand and turns to `socialInsurance` only when the first is null or absent.
 */
const parseRow = (raw: Raw): StoreSalaryRow => ({
  id: num(raw.id),
  name: nestedName(raw.employee) || `员工 ${text(raw.userId)}`,
  status: num(raw.status),
  terms: joined([nestedName(raw.template), nestedName(raw.seller)]) || '未关联薪资模板',
  ...parseAmounts({ ...raw, socialPersonal: raw.socialPersonal ?? raw.socialInsurance }),
});

export const parseStoreSalaryPage = (raw: Raw): StoreSalaryPage => ({
  list: records(raw.list).map(parseRow),
  total: num(raw.total),
  summary: parseAmounts(record(raw.summary)),
});

/**
 * Takes the day in China before cutting it to the month: 2024-01-31T16:30Z is 2024-02-01 there and
 * gives "2024-02". Cutting the UTC date would give January.
 */
export const currentSalaryMonth = (now: number) => chinaDay(now).slice(0, 7);

/**
 * Confirmed and settled pay share the finished tint, as `isConfirmed` covers both.
 */
export const storeSalaryPill = (row: StoreSalaryRow): StatusPill => ({
  text: STORE_SALARY_STATUS[row.status] ?? '状态未知',
  tint: isConfirmed(row) ? STATUS_TINT.done : STATUS_TINT.pending,
});

export interface StoreSalaryAmount {
  label: string;
  value: string;
  strong: boolean;
}

/**
 * The order here is the order of the resulting amounts. `as const` keeps the field names literal,
 * so that they can index a summary without a cast.
 */
const AMOUNTS = [
  ['baseSalary', '底薪'],
  ['commission', '提成'],
  ['bonus', '奖金'],
  ['socialPersonal', '个人社保'],
  ['gross', '税前'],
  ['net', '实发'],
] as const;

export const storeSalaryAmounts = (amounts: StoreSalarySummary): StoreSalaryAmount[] =>
  AMOUNTS.map(([field, label]) => ({ label, value: formatCents(amounts[field]), strong: field === 'net' }));

/**
 * Copies each amount with a longer label, so net pay stays the strong one among the totals.
 */
export const storeSalaryTotals = (summary: StoreSalarySummary) =>
  storeSalaryAmounts(summary).map((amount) => ({ ...amount, label: `${amount.label}合计` }));
