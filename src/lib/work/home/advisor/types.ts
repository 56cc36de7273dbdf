// What an advisor has sold. Money is in cents; a figure that the reply lacks is null.
import { num, numberOrNull, recordOrNull, records, strictFlag, text, type Raw } from '@/lib/read/fields';
import { sentMoment } from '@/lib/work/kit/dates';

export type AdvisorDetailKind = 'sales' | 'card' | 'retail' | 'refund';

export type BusinessSales = ReturnType<typeof parseBusinessSales>;

const parseBusinessSales = (raw: Raw) => ({
  card: num(raw.card),
  schedule: num(raw.schedule),
  space: num(raw.space),
  play: num(raw.play),
  tournament: num(raw.tournament),
});

export type AdvisorReport = ReturnType<typeof parseAdvisorReport>;

/** An older backend has other names for three of the figures. */
export const parseAdvisorReport = (raw: Raw) => ({
  advisorId: num(raw.advisorId),
  netSales: numberOrNull(raw.netSales ?? raw.cardSales),
  salesAmount: numberOrNull(raw.salesAmount ?? raw.grossSales),
  totalRefundAmount: numberOrNull(raw.totalRefundAmount ?? raw.refundAmount),
  cardSales: numberOrNull(raw.cardSales),
  cardCount: num(raw.cardCount),
  businessSales: recordOrNull(raw.businessSales, parseBusinessSales),
  businessNetSales: recordOrNull(raw.businessNetSales, parseBusinessSales),
  consumptionAmount: numberOrNull(raw.consumptionAmount),
  memberCount: numberOrNull(raw.memberCount),
  sharedSales: num(raw.sharedSales),
  byStadium: records(raw.byStadium).map((store) => ({
    stadiumId: num(store.stadiumId),
    stadiumName: text(store.stadiumName),
    netSales: num(store.netSales),
    businessSales: recordOrNull(store.businessSales, parseBusinessSales),
  })),
  byChannel: records(raw.byChannel).map((row) => ({
    channel: text(row.channel),
    amount: num(row.amount),
    count: num(row.count),
    memberCount: num(row.memberCount),
  })),
  funnel:
    raw.funnel == null
      ? null
      : records(raw.funnel).map((step) => ({ stage: text(step.stage), count: num(step.count) })),
});

export type AdvisorDetailRow = ReturnType<typeof parseAdvisorDetailRow>;

export const parseAdvisorDetailRow = (raw: Raw) => ({
  /** "refund" for money that went back. The id is unique only within its kind. */
  kind: text(raw.kind),
  id: num(raw.id),
  at: sentMoment(raw.at),
  memberName: text(raw.memberName),
  memberPhone: text(raw.memberPhone),
  orderType: text(raw.orderType),
  orderNo: text(raw.orderNo),
  title: text(raw.title),
  stadiumName: text(raw.stadiumName),
  reason: text(raw.reason),
  /** Credited through a link that the advisor forwarded. */
  shared: strictFlag(raw.shared),
  channel: text(raw.channel),
  amount: num(raw.amount),
});
