// The daily report: what came in and what went back, by way of payment and line of business. Money is in cents.
import { sumOf } from '@/lib/format/number';
import { sellerShortLabel } from '@/lib/work/checkout/sellers';
import type { OfflineSeller } from '@/lib/work/checkout/types';

import { TOTAL_KEY } from './table';
import type { DailyReportRow, DailyReportTable } from './types';

/** Every key but `total` names a line of business. `space_resourse` is how the server spells it. */
export const DAILY_TABS = [
  { key: 'total', label: '合计' },
  { key: 'edu_card', label: '培训卡' },
  { key: 'space_card', label: '场地卡' },
  { key: 'play_card', label: '约球卡' },
  { key: 'common_card', label: '通用卡' },
  { key: 'schedule_order', label: '培训零售' },
  { key: 'space_resourse', label: '场地零售' },
  { key: 'play', label: '约球零售' },
  { key: 'other', label: '通用收款' },
];

const CARD_KEYS = ['edu_card', 'space_card', 'play_card', 'common_card'];

export const DAILY_FEE_OPTIONS = [
  { value: 'exclude', label: '不包含手续费' },
  { value: 'include', label: '包含手续费' },
];

export const DAILY_FEE_DEFAULT = 'include';

interface DailyLine {
  key: string;
  label: string;
  value: number;
  total?: true;
}

export function dailyLines(table: DailyReportTable | null, tab: string): DailyLine[] {
  if (!table) return [];
  const cellOf = ({ total, values }: DailyReportTable['totals']) =>
    tab === 'total' ? total : (values[tab] ?? 0);
  const labelOf = ({ name, sellerName }: DailyReportRow) =>
    sellerName && table.rows.filter((row) => row.name === name).length > 1
      ? `${name}（${sellerName}）`
      : name;
  return [
    ...table.rows.map((row) => ({ key: row.key, label: labelOf(row), value: cellOf(row) })),
    { key: TOTAL_KEY, label: '合计', value: cellOf(table.totals), total: true },
  ];
}

export function dailySummary(payments: DailyReportTable | null, refunds: DailyReportTable | null) {
  const totalAmount = payments?.totals.total ?? 0;
  const refundAmount = refunds?.totals.total ?? 0;
  const cardAmount = sumOf(CARD_KEYS, (key) => payments?.totals.values[key] ?? 0);
  return { totalAmount, cardAmount, refundAmount, actualAmount: totalAmount - refundAmount };
}

export const dailyNotes = (...tables: (DailyReportTable | null)[]) => [
  ...new Set(tables.flatMap((table) => table?.notes ?? [])),
];

/** The server has no reconciled books for these days, and has to be asked for the business records instead. */
export const lacksLegacyBooks = (error: string) => error.includes('历史报表事实尚未补齐');

export const sellerOption = (seller: OfflineSeller) => ({
  value: String(seller.id),
  label: `${sellerShortLabel(seller)}${(seller.status ?? 1) === 1 ? '' : '（停用）'}`,
});
