// Money is in cents.
import { workHttp } from '@/lib/http/workClient';
import { num, numberOrNull, record, records, text, type Raw } from '@/lib/read/fields';
import type { RangeQuery } from '@/lib/work/core/queries';
import { sentMoment } from '@/lib/work/kit/dates';

export const MEMBER_SPEND_ENDPOINT = '/api/reports/member-spend-ranking';

/**
 * As sent to the backend: minAmount in cents, and channelIds as one string joined by commas, such
 * as "3,4".
 */
export interface MemberSpendQuery extends RangeQuery {
  minAmount?: number;
  channelIds?: string;
  keyword?: string;
}

/**
 * Shared by the rows and the summary, so that both read the same three amounts in the same way.
 */
const parseAmounts = (raw: Raw) => ({
  paidAmount: num(raw.paidAmount),
  refundAmount: num(raw.refundAmount),
  netAmount: num(raw.netAmount),
});

/**
 * Derived from the parser, so a field added there becomes part of the type by itself.
 */
export type MemberSpendRow = ReturnType<typeof parseRow>;

const parseRow = (raw: Raw) => ({
  rank: num(raw.rank),
  memberId: num(raw.memberId),
  memberName: text(raw.memberName),
  memberPhone: text(raw.memberPhone),
  channelName: text(raw.channelName),
  advisorName: text(raw.advisorName),
  stadiumName: text(raw.stadiumName),
  ...parseAmounts(raw),
  paymentCount: num(raw.paymentCount),
  lastPaidAt: sentMoment(raw.lastPaidAt),
});

export type MemberSpendSummary = ReturnType<typeof parseSummary>;

const parseSummary = (raw: Raw) => ({ memberCount: num(raw.memberCount), ...parseAmounts(raw) });

export const memberSpendApi = {
  // The page and size asked for are handed to the parser as fallbacks for those in the answer. In
  // the request they follow the spread query, so they win over keys of the same name. The summary
  // is read from its own object, apart from the list of this page.
  ranking: (query: MemberSpendQuery, page: number, pageSize = 20) =>
    workHttp.getOne(
      MEMBER_SPEND_ENDPOINT,
      (raw) => ({
        list: records(raw.list).map(parseRow),
        total: num(raw.total),
        page: num(raw.page, page),
        pageSize: num(raw.pageSize, pageSize),
        summary: parseSummary(record(raw.summary)),
        /** The threshold that the backend applied. */
        minAmount: numberOrNull(raw.minAmount),
      }),
      { ...query, page, pageSize },
    ),
};
