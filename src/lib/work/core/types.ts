// Replies of the store and head-office routes. Money is in cents.
import { num, numberOrNull, record, records, strictFlag, text, type Raw } from '@/lib/read/fields';

import type { NotifiedItem } from './notificationRoute';

/** The fields of a query string. Absent and empty ones are not sent; a list is joined by commas. */
export type WorkQuery = Record<
  string,
  string | number | boolean | readonly (string | number)[] | null | undefined
>;

export type ReviewDecision = 'approve' | 'refuse';

export interface StaffPlacement {
  role?: string;
  stadiumScope: number[];
}

export interface StaffBody extends StaffPlacement {
  name: string;
  phone?: string;
  password?: string;
}

export interface WorkNotification extends NotifiedItem {
  id: number;
  title: string;
  content: string;
  createdAt: string;
  /** Also set when the backend only says when it was read. */
  isRead: boolean;
}

export const parseNotification = (raw: Raw): WorkNotification => ({
  id: num(raw.id),
  title: text(raw.title),
  content: text(raw.content),
  createdAt: text(raw.createdAt),
  isRead: strictFlag(raw.isRead) || text(raw.readAt) !== '',
  path: text(raw.path),
  resourceType: text(raw.resourceType),
  resourceId: numberOrNull(raw.resourceId),
});

export type StoreDailyOverview = ReturnType<typeof parseDailyOverview>;

export const parseDailyOverview = (raw: Raw) => ({
  scheduleCount: num(raw.scheduleCount),
  enrolledCount: num(raw.enrolledCount),
  totalQuota: num(raw.totalQuota),
  vacancyCount: num(raw.vacancyCount),
  alternateCount: num(raw.alternateCount),
  riskCancelCount: num(raw.riskCancelCount),
  /** The lessons that are short of people to run. */
  riskSchedules: records(raw.riskSchedules).map((lesson) => ({
    id: num(lesson.id),
    name: text(lesson.name),
    startMin: num(lesson.startMin),
    useCount: num(lesson.useCount),
    minUseCount: num(lesson.minUseCount),
  })),
});

const parseBusinessLine = (raw: Raw) => ({
  type: text(raw.type),
  count: num(raw.count),
  amount: num(raw.amount),
  refund: numberOrNull(raw.refund),
  net: numberOrNull(raw.net),
  consume: numberOrNull(raw.consume),
  /** The parts of `amount` that came from card sales and from single sales. */
  card: numberOrNull(raw.card),
  retail: numberOrNull(raw.retail),
});

export type BusinessReport = ReturnType<typeof parseBusinessReport>;

export function parseBusinessReport(raw: Raw) {
  const { revenue, refund, net } = record(raw.compare);
  return {
    revenue: num(raw.revenue),
    refund: num(raw.refund),
    net: num(raw.net),
    receiptCount: num(raw.receiptCount),
    consumeTotal: numberOrNull(raw.consumeTotal),
    /** In percent, against the range of the same length before. */
    compare: { revenue: numberOrNull(revenue), refund: numberOrNull(refund), net: numberOrNull(net) },
    byBusinessLine: records(raw.byBusinessLine).map(parseBusinessLine),
    byOrderType: records(raw.byOrderType),
    byDate: records(raw.byDate),
  };
}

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

export const parseHighValueOrder = (raw: Raw) => ({
  id: num(raw.id),
  title: text(raw.title),
  amount: num(raw.amount),
  memberName: text(raw.memberName),
  memberPhone: text(raw.memberPhone),
  advisorName: text(raw.advisorName),
  orderType: text(raw.orderType),
  stadiumName: text(raw.stadiumName),
  createdAt: text(raw.createdAt),
});

export const parseStaffRow = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  phone: text(raw.phone),
  /** "left" and "disabled" mark those who no longer work here. */
  state: text(raw.state),
  enabled: raw.enabled !== false,
});
