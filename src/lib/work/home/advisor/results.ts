// How an advisor's results and targets read.
import { formatNumber, roundHalfUp, sumOf } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { ORDER_TYPE_LABEL } from '@/lib/work/cards/labels';
import { SHARE_CHANNEL_LABEL } from '@/lib/work/home/invite';
import type { SalesMonthlyTarget } from '@/lib/work/home/today';
import { humanDateTime } from '@/lib/work/kit/dates';
import { bareCents, formatCents, symbolFirst } from '@/lib/work/kit/money';
import type { DateRange } from '@/lib/work/kit/ranges';

import type { AdvisorDetailKind, AdvisorDetailRow, AdvisorReport, BusinessSales } from './types';

/**
 * The Record type demands an entry for each AdvisorDetailKind, so a new kind will not compile
 * until it has a title and description.
 */
export const DETAIL_KINDS: Record<AdvisorDetailKind, { title: string; description: string }> = {
  sales: { title: '销售金额明细', description: '本人制单或分享归属的现金实收，逐笔' },
  card: { title: '会员金额明细', description: '办卡 / 充值实收减本期退卡，逐笔（卡内权益消耗不计）' },
  retail: { title: '零售金额明细', description: '课程 / 场地 / 约球 / 赛事单次购买实收，逐笔' },
  refund: { title: '退款金额明细', description: '本期实际完成的退款，逐笔（退的谁、退了什么）' },
};

const BUSINESS_LABELS = [
  ['card', '会员'],
  ['schedule', '课程'],
  ['space', '场地'],
  ['play', '约球'],
  ['tournament', '赛事'],
] as const;

/**
 * Formats the absolute amount and puts the sign in front, so -1500 reads -¥15.00. `plus` also
 * precedes a zero.
 */
export const signedYuanText = (cents: number, plus = '') =>
  (cents < 0 ? '-' : plus) + formatCents(Math.abs(cents));

export const performanceTitle = ({ key, label }: DateRange) => (key === 'custom' ? '业绩' : `${label}业绩`);

/**
 * Retail is everything but cards. Null means that the split is unknown, which differs from a
 * retail total of 0.
 */
export const retailOf = (sales: BusinessSales | null | undefined) =>
  sales ? sales.schedule + sales.space + sales.play + sales.tournament : null;

/**
 * The choice falls on a whole object, not on single figures: once businessNetSales exists, its
 * zeros stand and nothing is filled in from businessSales. Mixing net and gross figures would make
 * the businesses incomparable.
 */
export const businessAmount = (report: AdvisorReport | undefined, business: keyof BusinessSales) =>
  (report?.businessNetSales ?? report?.businessSales)?.[business] ?? 0;

const orNoSales = (facts: string[]) => (facts.length > 0 ? facts : ['本期无业绩']);

/**
 * Zero and missing figures are left out, while negative ones stay. If nothing remains, orNoSales
 * supplies a line, so the list is never empty.
 */
export function storeFacts(sales: BusinessSales | null): string[] {
  const fact = (label: string, cents?: number | null) => (cents ? [`${label} ${bareCents(cents)}`] : []);
  return orNoSales([...fact('会员', sales?.card), ...fact('零售', retailOf(sales))]);
}

export const storeBusinesses = (sales: BusinessSales | null) =>
  orNoSales(
    BUSINESS_LABELS.flatMap(([key, label]) => (sales?.[key] ? [`${label} ${symbolFirst(sales[key])}`] : [])),
  );

/**
 * The cast permits a lookup by any string; a channel without a label is shown by its own key.
 */
export const channelLabel = (channel: string) =>
  (SHARE_CHANNEL_LABEL as Record<string, string>)[channel] ?? channel;

export const channelText = ({ amount, count, memberCount }: AdvisorReport['byChannel'][number]) =>
  joined([symbolFirst(amount), `${formatNumber(count)} 单`, `${formatNumber(memberCount)} 人`]);

/**
 * Rows with a null amount add 0 instead of spoiling the sum.
 */
export const totalOf = (rows: readonly { amount: number | null }[]) =>
  sumOf(rows, ({ amount }) => amount ?? 0);

/**
 * `share` is false for a row that was not shared, so test it before showing it. The phone goes
 * into `meta` only beside a name; without a name it already serves as `who`.
 */
export function detailTexts(row: AdvisorDetailRow) {
  const { memberName, memberPhone, orderType, channel } = row;
  return {
    who: memberName || memberPhone || '未登记会员',
    type: ORDER_TYPE_LABEL[orderType] ?? orderType,
    share: row.shared && (channel ? `分享·${channelLabel(channel)}` : '分享成交'),
    what: row.title || row.orderNo,
    meta: joined([humanDateTime(row.at), row.stadiumName, memberName && memberPhone, row.reason]),
  };
}

export function targetProgress({ targetAmount, completedAmount }: SalesMonthlyTarget) {
  const unrated = { reached: false, percent: 0, rateText: '—' };
  // An unknown result must be handled before the target is looked at: a target of 0 with null done
  // reads 待更新, not 零目标.
  if (completedAmount === null) return { ...unrated, badge: '待更新', remainder: '' };
  // Also keeps the division below from meeting a zero target.
  if (targetAmount <= 0) return { ...unrated, badge: '零目标', remainder: '不计算完成率' };

  // Refunds can push the result below zero. With -500 of 10000 the rate is held at 0, but `left`
  // still counts the debt: 10500 cents to go.
  const rate = Math.max(0, (completedAmount * 100) / targetAmount);
  const left = targetAmount - completedAmount;
  // Decided by the exact cents and not by the rounded rate, so 9996 of 10000 shows 100% and is
  // still not reached. The bar stops at 100, while the text may read 120%.
  const reached = left <= 0;
  return {
    reached,
    percent: Math.min(100, rate),
    rateText: `${roundHalfUp(rate * 10) / 10}%`,
    badge: reached ? '已达成' : '进行中',
    remainder: `${reached ? '超额' : '还差'} ${symbolFirst(Math.abs(left))}`,
  };
}
