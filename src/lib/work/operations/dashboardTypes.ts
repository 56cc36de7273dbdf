// The figures of the operations home, and the lists behind them. Money is in cents.
import { num, numberOrNull, oneFlag, record, records, text, type Raw } from '@/lib/read/fields';
import { sentMoment } from '@/lib/work/kit/dates';

/**
 * The drill's query is kept as sent and not parsed field by field, because its keys depend on the
 * list that target names.
 */
const parseMetric = (raw: Raw) => ({
  key: text(raw.key),
  label: text(raw.label),
  count: num(raw.count),
  /** The date by which it counts, in words. */
  dateBasis: text(raw.dateBasis),
  /** The list that shows its records, and what to ask that list. */
  drill: { target: text(record(raw.drill).target), query: record(record(raw.drill).query) },
});

/**
 * Derived from the parser, like the other types here, so a field added there reaches the type by
 * itself.
 */
export type OperationsMetric = ReturnType<typeof parseMetric>;

export const parseOperationsOverview = (raw: Raw) => ({
  metrics: records(raw.metrics).map(parseMetric),
  convertedAmount: num(raw.convertedAmount),
  metricsBasis: text(raw.metricsBasis),
});

export type OperationsOverview = ReturnType<typeof parseOperationsOverview>;

/**
 * Shared by the channel rows and the total, so that both carry the same figures under the same
 * names.
 */
const parseCardFigures = (raw: Raw) => ({
  cardCount: num(raw.cardCount),
  memberCount: num(raw.memberCount),
  salesAmount: num(raw.salesAmount),
  receivedAmount: num(raw.receivedAmount),
  refundAmount: num(raw.refundAmount),
});

/**
 * Advisors and stores differ only in the key of their name. Reading either into name lets
 * splitLines treat both lists alike.
 */
const parseShares = (shares: unknown, nameKey: string) =>
  records(shares).map((raw) => ({
    name: text(raw[nameKey]),
    cardCount: num(raw.cardCount),
    salesAmount: num(raw.salesAmount),
  }));

/**
 * The id may be null, so a row need not belong to a channel. The reported figures keep null apart
 * from 0, which would mean that a report was made and said none.
 */
const parseChannelRow = (raw: Raw) => ({
  channelId: numberOrNull(raw.channelId),
  channelName: text(raw.channelName),
  ...parseCardFigures(raw),
  /** What the channel reported by hand in its daily reports; null when it reported nothing. */
  reportedDeals: numberOrNull(raw.reportedDeals),
  reportedDealAmount: numberOrNull(raw.reportedDealAmount),
  advisors: parseShares(raw.advisors, 'advisorName'),
  stadiums: parseShares(raw.stadiums, 'stadiumName'),
});

export type ChannelPerformanceRow = ReturnType<typeof parseChannelRow>;

/**
 * The net amount is read for the total alone, and is taken from the reply, not worked out from
 * sales and refunds.
 */
export const parseChannelPerformance = (raw: Raw) => ({
  channels: records(raw.channels).map(parseChannelRow),
  total: { ...parseCardFigures(record(raw.total)), netAmount: num(record(raw.total).netAmount) },
});

export type ChannelPerformance = ReturnType<typeof parseChannelPerformance>;

/**
 * The names that a conversion and a channel's card have in common. Missing ones become empty
 * texts, which the lines later replace or leave out.
 */
const parseSale = (raw: Raw) => ({
  memberName: text(raw.memberName),
  cardName: text(raw.cardName),
  advisorName: text(raw.advisorName),
  stadiumName: text(raw.stadiumName),
});

/**
 * The time is kept as a sent moment and becomes China's clock only when the line is written.
 */
const parseConversionRow = (raw: Raw) => ({
  ...parseSale(raw),
  trialId: num(raw.trialId),
  amount: num(raw.amount),
  paidAt: sentMoment(raw.paidAt),
  channelName: text(raw.channelName),
  inviterName: text(raw.inviterName),
});

export type ConversionRow = ReturnType<typeof parseConversionRow>;

/**
 * Total and amount come from the reply and are not sums over the list. The request asks for 50
 * rows, so with 1,200 conversions the list is just the first part, and its length must not replace
 * the total.
 */
export const parseConversionList = (raw: Raw) => ({
  list: records(raw.list).map(parseConversionRow),
  total: num(raw.total),
  amount: num(raw.amount),
});

/**
 * Here the amount is salesAmount, where a conversion has amount, so each list needs its own line
 * function.
 */
const parseChannelCardRow = (raw: Raw) => ({
  ...parseSale(raw),
  cardId: num(raw.cardId),
  salesAmount: num(raw.salesAmount),
  boughtAt: sentMoment(raw.boughtAt),
  isNew: oneFlag(raw.isNew),
});

export type ChannelCardRow = ReturnType<typeof parseChannelCardRow>;

/**
 * As with conversions, the two totals are the server's and may cover more than the rows listed.
 */
export const parseChannelCardList = (raw: Raw) => ({
  list: records(raw.list).map(parseChannelCardRow),
  total: num(raw.total),
  salesAmount: num(raw.salesAmount),
});
