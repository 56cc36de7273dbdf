/*
 * Wraps the card endpoints: reads run their replies through a parser, so callers get typed cards,
 * logs, quotes and operations. Writes send a body and add the options from `seenOn`. An operation
 * is first applied for with `applyCardOperation` and, unless it passes at once, decided later
 * through `reviewCardOperation`.
 */
import { workHttp } from '@/lib/http/workClient';
import { createSignal } from '@/lib/load/signal';
import { numberOrNull, parseNamed, record, strictFlag, type Raw } from '@/lib/read/fields';
import { parseCardOperation } from '@/lib/work/approvals/cardOperation';
import type { PageQuery, StoreQuery } from '@/lib/work/core/queries';
import { seenOn } from '@/lib/work/core/seenOn';
import { type ReviewDecision } from '@/lib/work/core/types';
import { OPERATION_RECORDS } from '@/lib/work/members/links';

import type { CardListQuery } from './filters';
import type { CardSwitch } from './operationForms';
import { parseSummaryReply } from './summary';
import {
  parseCardDetail,
  parseCardItem,
  parseCardPackage,
  parseConsumeLog,
  parseMemberCard,
  parseRefundQuote,
  type HistoryScope,
} from './types';

export const cardsChanged = createSignal();

/**
 * The query is spread last, so a caller's page size replaces the 20, as the 100 of `allCardsOf`
 * does. An explicit undefined would replace it too.
 */
export const memberCards = (query: CardListQuery & PageQuery & { historyScope?: HistoryScope }) =>
  workHttp.getList('/api/cards/member-cards', parseMemberCard, { pageSize: 20, ...query });

export const fetchMemberCardSummary = (query: CardListQuery) =>
  workHttp.getOne('/api/cards/member-cards/summary', parseSummaryReply, query);

export const cardDetail = (id: number, historyScope?: HistoryScope) =>
  workHttp.getOne(`/api/cards/member-cards/${id}`, parseCardDetail, { historyScope });

export const switchCard = (id: number, body: CardSwitch & { attachment: string[] }) =>
  workHttp.post(`/api/cards/member-cards/${id}/switch`, body, {
    repeatable: true,
    ...seenOn('member-cards'),
  });

/**
 * Takes either a member or a card. Only the query of a card adds the booking details and the usage
 * filter; for a member the `in` test is false, and spreading false adds nothing.
 */
export const consumeLogs = (
  query: ({ memberId: number } | { cardId: number }) & { historyScope?: HistoryScope },
) =>
  workHttp.getAll('/api/cards/consume-logs', parseConsumeLog, {
    ...query,
    includeHistoricalOrders: 1,
    ...('cardId' in query && { includeBookingDetails: 1, usageOnly: 1 }),
  });

export const cardTypes = () => workHttp.getAll('/api/cards/types', parseCardItem);

export const cardTypesOnSale = (category?: number) =>
  workHttp.getAll('/api/cards/types', parseCardItem, { lite: 1, category });

const parseCardTypeOption = (raw: Raw) => ({ ...parseNamed(raw), packageId: numberOrNull(raw.packageId) });

export const cardTypeOptions = (category?: string) =>
  workHttp.getAll('/api/cards/types', parseCardTypeOption, { lite: 1, category });

export const cardPackages = (category?: string) =>
  workHttp.getAll('/api/cards/packages', parseCardPackage, { lite: 1, category });

/**
 * The compiler does not tie `args` to `type`, so the caller has to pair them correctly.
 */
export interface CardOperationRequest {
  cardId: number;
  type: string;
  remark: string;
  attachment: string[];
  args: object;
}

/** The records open with the operations that wait for review, so one that passes at once is not among them. */
export async function applyCardOperation(request: CardOperationRequest) {
  // `seenAt` comes after the spread so that it wins over one that `seenOn` might set.
  const seen = { ...seenOn('card-ops'), seenAt: OPERATION_RECORDS } as const;
  const about = [request.cardId, request.type];
  const reply = record(await workHttp.post('/api/cards/operations', request, { ...seen, about }));
  // Only the flag is kept from the reply. It lets the caller tell an operation that took effect at
  // once from one that waits for review.
  return { autoPassed: strictFlag(reply.autoPassed) };
}

/**
 * The quote holds for this worth only, so a changed worth needs a new request.
 */
export const refundOptions = (cardId: number, refundWorth: number) =>
  workHttp.getOne(`/api/cards/${cardId}/refund-options`, parseRefundQuote, { refundWorth });

export const cardOperations = (query: StoreQuery & { status?: number; type?: string; cardId?: number }) =>
  workHttp.getAll('/api/cards/operations', parseCardOperation, query);

/** Never repeated unasked: a refund is approved twice, and a late repeat could count as the second approval. */
export const reviewCardOperation = (id: number, decision: ReviewDecision, auditRemark?: string) =>
  workHttp.post(`/api/cards/operations/${id}/${decision}`, { auditRemark }, seenOn('card-ops'));
