// Money is in cents.
import { num, recordOrNull, records, strictFlag, text, type Raw } from '@/lib/read/fields';

/**
 * Derived from the parser, as are the other types here, so a field added to the parser reaches its
 * users without a second declaration.
 */
export type FinanceDashboardTotals = ReturnType<typeof parseFinanceDashboard>;

/**
 * Stores keep the order of the reply; the ranking is not worked out again here.
 */
export const parseFinanceDashboard = (raw: Raw) => ({
  totalRevenue: num(raw.totalRevenue),
  netRevenue: num(raw.netRevenue),
  paidOrderCount: num(raw.paidOrderCount),
  stadiumRanking: records(raw.stadiumRanking).map((store) => ({
    stadiumId: num(store.stadiumId),
    orderCount: num(store.orderCount),
    revenue: num(store.revenue),
  })),
});

export type MembershipFeeRecord = ReturnType<typeof parseMembershipFee>;

/**
 * Private because rows are read only as part of a page. amount is money, but paidWorth is a
 * quantity in the row's own unit, so the two cannot be added or compared.
 */
const parseMembershipFee = (raw: Raw) => ({
  id: num(raw.id),
  memberName: text(raw.memberName),
  memberPhone: text(raw.memberPhone),
  /** What `paidWorth` comes to at the price that was paid for the card. */
  amount: num(raw.amount),
  cardName: text(raw.cardName),
  paidWorth: num(raw.paidWorth),
  unit: text(raw.unit),
  extensionDays: num(raw.extensionDays),
  source: text(raw.source),
  stadiumName: text(raw.stadiumName),
  chargedAt: text(raw.chargedAt),
});

export type MembershipFeePage = ReturnType<typeof parseMembershipFees>;

/**
 * The summary may be null, so a page has to cope without it. The total comes from the reply and
 * not from the length of the list, because the query asks for one page at a time.
 */
export const parseMembershipFees = (raw: Raw) => ({
  summary: recordOrNull(raw.summary, ({ amount, count, cards }) => ({
    amount: num(amount),
    count: num(count),
    cards: num(cards),
  })),
  byStadium: records(raw.byStadium).map((store) => ({
    stadiumId: num(store.stadiumId),
    stadiumName: text(store.stadiumName),
    count: num(store.count),
    amount: num(store.amount),
  })),
  list: records(raw.list).map(parseMembershipFee),
  total: num(raw.total),
});

export type ReconcileResult = ReturnType<typeof parseReconciliation>;

/**
 * Whether the books balance is the backend's verdict; it is not derived from merchantBalance,
 * which is in cents.
 */
export const parseReconciliation = (raw: Raw) => ({
  balanced: strictFlag(raw.balanced),
  merchantBalance: num(raw.merchantBalance),
});
