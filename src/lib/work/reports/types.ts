// Money is in cents.
import { num, numberOrNull, record, records, text, texts, type Raw } from '@/lib/read/fields';

/**
 * Shared by the three breakdowns of the business report, which each add their own key to it.
 */
const tallyOf = (raw: Raw) => ({ count: num(raw.count), amount: num(raw.amount) });

/** Null for a list that the reply lacks, which is not the same as an empty one. */
const listOrNull = <T>(value: unknown, parse: (raw: Raw) => T) =>
  Array.isArray(value) ? records(value).map(parse) : null;

export type BusinessLine = ReturnType<typeof parseBusinessLine>;

/**
 * A row without a net figure takes its amount instead, with no refund subtracted. card stays null
 * when absent, so it can be told from a real 0; retail does not make that difference.
 */
const parseBusinessLine = (raw: Raw) => ({
  type: text(raw.type),
  ...tallyOf(raw),
  refund: num(raw.refund),
  net: num(raw.net, num(raw.amount)),
  consume: num(raw.consume),
  /** The parts of `net` that came from card sales and from single sales. */
  card: numberOrNull(raw.card),
  retail: num(raw.retail),
});

export type BusinessReport = ReturnType<typeof parseBusinessReport>;

/**
 * The breakdowns by business line and order type are null when the reply lacks them, so a caller
 * can tell "not supplied" from "nothing sold". byDate has no such distinction and is an array
 * either way.
 */
export function parseBusinessReport(raw: Raw) {
  // record stands in for a missing comparison, so this can be destructured. Its three figures are
  // then null, which differs from a change of 0 percent.
  const { revenue, refund, net } = record(raw.compare);
  return {
    revenue: num(raw.revenue),
    refund: num(raw.refund),
    net: num(raw.net),
    receiptCount: numberOrNull(raw.receiptCount),
    consumeTotal: numberOrNull(raw.consumeTotal),
    /** In percent, against the range of the same length before. */
    compare: { revenue: numberOrNull(revenue), refund: numberOrNull(refund), net: numberOrNull(net) },
    byBusinessLine: listOrNull(raw.byBusinessLine, parseBusinessLine),
    byOrderType: listOrNull(raw.byOrderType, (row) => ({ type: text(row.type), ...tallyOf(row) })),
    byDate: records(raw.byDate).map((row) => ({ date: text(row.date), ...tallyOf(row) })),
  };
}

export type HighValueOrder = ReturnType<typeof parseHighValueOrder>;

/**
 * Works on one order; the caller maps it over a list.
 */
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

/**
 * Used for rows and totals alike, so their cells can be matched by key. The keys come from the
 * reply as they are, and a new line of business needs no change here.
 */
const parseCells = (raw: Raw) => ({
  total: num(raw.total),
  /** By line of business. */
  values: Object.fromEntries(Object.entries(record(raw.values)).map(([key, value]) => [key, num(value)])),
});

export type DailyReportRow = ReturnType<typeof parseDailyRow>;

const parseDailyRow = (raw: Raw) => ({
  key: text(raw.key),
  name: text(raw.name),
  sellerName: text(raw.sellerName),
  ...parseCells(raw),
});

export type DailyReportTable = ReturnType<typeof parseDailyReport>;

/**
 * Missing totals become a total of 0 without cells, not null, so they can be read without a check.
 */
export const parseDailyReport = (raw: Raw) => ({
  rows: records(raw.rows).map(parseDailyRow),
  totals: parseCells(record(raw.totals)),
  notes: texts(raw.notes),
});
