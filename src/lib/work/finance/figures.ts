// Money is in cents.
import { num, record, records, strictFlag, text, type Raw } from '@/lib/read/fields';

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

export function parseMembershipFees(raw: Raw) {
  const { amount, count, cards } = record(raw.summary);
  return {
    summary: { amount: num(amount), count: num(count), cards: num(cards) },
    byStadium: records(raw.byStadium).map((store) => ({
      stadiumId: num(store.stadiumId),
      stadiumName: text(store.stadiumName),
      count: num(store.count),
      amount: num(store.amount),
    })),
    list: records(raw.list),
    total: num(raw.total),
  };
}

export const parseReconciliation = (raw: Raw) => ({
  balanced: strictFlag(raw.balanced),
  merchantBalance: num(raw.merchantBalance),
});
