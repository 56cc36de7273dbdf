// Figures and texts of the finance dashboard and of the list of membership fees.
import { formatNumber, sumOf } from '@/lib/format/number';
import { ORDER_TYPE_TEXT } from '@/lib/work/core/labels';
import type { MembershipFeeRecord } from '@/lib/work/finance/figures';
import type { BusinessReport } from '@/lib/work/reports/types';

/**
 * In percent: a bar is never drawn narrower than this, so a tiny or zero share still shows.
 */
const THINNEST_BAR = 2;

export const orderTypeText = (type: string) => ORDER_TYPE_TEXT[type] ?? type;

/**
 * The no-break space keeps the number and its unit on one line.
 */
export const countedText = (name: string, count: number) => `${name} · ${formatNumber(count)}\u00a0笔`;

/**
 * Undefined without a report or without its order types, but 0 for an empty list, so "not known"
 * and "none" stay apart.
 */
export const receiptCountOf = (report: BusinessReport | null) =>
  report?.byOrderType?.reduce((sum, { count }) => sum + count, 0);

export function orderTypeShares(report: BusinessReport | null) {
  const entries = report?.byOrderType ?? [];
  // If the amounts add up to 0, dividing by 1 gives shares of 0% instead of NaN.
  const total = sumOf(entries, ({ amount }) => amount) || 1;
  return entries.map(({ type, count, amount }) => {
    const share = (amount * 100) / total;
    return {
      name: countedText(orderTypeText(type), count),
      amount,
      shareText: `${formatNumber(share, { maxDigits: 1 })}%`,
      barPercent: Math.max(THINNEST_BAR, Math.round(share)),
    };
  });
}

/**
 * The id 0 means that no store was given; an id missing from the map is shown by its number.
 */
export const rankedStoreName = (id: number, names: ReadonlyMap<number, string>) =>
  id ? (names.get(id) ?? `门店 ${id}`) : '未指定';

export const deductionText = ({ cardName, paidWorth, unit, extensionDays }: MembershipFeeRecord) =>
  `${cardName} · 扣 ${formatNumber(paidWorth)}${unit}${extensionDays ? ` · 延期 ${extensionDays} 天` : ''}`;
