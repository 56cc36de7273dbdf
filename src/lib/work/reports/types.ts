// Money is in cents.
import { num, numberOrNull, record, records, text, type Raw } from '@/lib/read/fields';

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
