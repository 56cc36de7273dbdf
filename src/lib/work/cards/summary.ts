// The sums over one member's cards, above their list.
import { formatNumber } from '@/lib/format/number';
import { isRecord, num, records, text, type Raw } from '@/lib/read/fields';
import { formatCents } from '@/lib/work/kit/money';

import type { CardListQuery } from './filters';

/**
 * Turns the backend's totals for one member into label and value texts. The reply goes through
 * parseSummaryReply, which hands the summary to parseTotals, and that reads each card type with
 * parseTypeTotal. The types are derived from these parsers, so a field added there reaches the
 * cell builder and the type line without a second declaration. Amounts stay in cents until
 * formatCents writes them.
 */
export type CardTypeTotal = ReturnType<typeof parseTypeTotal>;

const parseTypeTotal = (raw: Raw) => ({
  name: text(raw.name),
  count: num(raw.count),
  salesAmount: num(raw.salesAmount),
  surplusAmount: num(raw.surplusAmount),
});

export type CardTotals = ReturnType<typeof parseTotals>;

const parseTotals = (raw: Raw) => ({
  cardCount: num(raw.cardCount),
  activeCount: num(raw.activeCount),
  countCards: num(raw.countCards),
  amountCards: num(raw.amountCards),
  timeCards: num(raw.timeCards),
  giftCards: num(raw.giftCards),
  salesAmount: num(raw.salesAmount),
  surplusAmount: num(raw.surplusAmount),
  surplusLessons: num(raw.surplusLessons),
  surplusTimes: num(raw.surplusTimes),
  surplusStoredValue: num(raw.surplusStoredValue),
  types: records(raw.types).map(parseTypeTotal),
});

export type MemberCardSummaryReply = NonNullable<ReturnType<typeof parseSummaryReply>>;

/** Null when the query matches more than one member, or none. */
export const parseSummaryReply = ({ member, summary }: Raw) =>
  isRecord(member) && isRecord(summary)
    ? { member: { id: num(member.id), name: text(member.name) }, summary: parseTotals(summary) }
    : null;

/**
 * A keyword of blanks alone counts as none, so "  " without a memberId gives false. The id is
 * compared with undefined, not tested for truth, so 0 still counts as given.
 */
export const wantsMemberCardSummary = ({ memberId, keyword }: CardListQuery) =>
  memberId !== undefined || !!keyword?.trim();

export interface SummaryCell {
  label: string;
  value: string;
  hint?: string;
}

const cards = (count: number) => `${formatNumber(count)} 张`;

/**
 * Seven cells always appear; the last four depend on what the member holds. With countCards 2 and
 * neither lessons nor times left, a single cell says 0 instead of two; with 5 lessons left, only
 * the lessons cell shows. Conditions must stay comparisons: a bare `surplusLessons &&` would yield
 * 0, which the filter for false lets through.
 */
export function memberCardSummaryCells(totals: CardTotals): SummaryCell[] {
  const { countCards, amountCards, surplusLessons, surplusTimes } = totals;
  return [
    { label: '会员卡', value: cards(totals.cardCount), hint: `使用中 ${cards(totals.activeCount)}` },
    { label: '次卡 / 课时卡', value: cards(countCards) },
    { label: '金额卡', value: cards(amountCards) },
    { label: '时间卡', value: cards(totals.timeCards) },
    { label: '赠卡', value: cards(totals.giftCards) },
    { label: '购买金额', value: formatCents(totals.salesAmount) },
    { label: '剩余价值', value: formatCents(totals.surplusAmount) },
    surplusLessons > 0 && { label: '剩余课时', value: formatNumber(surplusLessons) },
    surplusTimes > 0 && { label: '剩余次数', value: formatNumber(surplusTimes) },
    countCards > 0 && surplusLessons <= 0 && surplusTimes <= 0 && { label: '剩余课时 / 次数', value: '0' },
    amountCards > 0 && { label: '剩余储值', value: formatCents(totals.surplusStoredValue) },
  ].filter((cell) => cell !== false);
}

export const memberCardTypeLine = ({ count, salesAmount, surplusAmount }: CardTypeTotal) =>
  `${cards(count)} · 购买 ${formatCents(salesAmount)} · 剩余 ${formatCents(surplusAmount)}`;
