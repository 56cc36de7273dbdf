/*
 * Answers the read requests about cards: a paged list, its summary, one card in detail, and the
 * uses that cards paid for. Each handler first gets the viewer from `requireCardViewer` and hands
 * it to the lookups in `finding.ts`. The list and the summary both start from `listCards` with the
 * same call, but the summary covers the cards of all pages.
 */
import { listPage } from '../../http/paging.ts';
import type { Routes } from '../../http/subject.ts';
import { chargesOf, usesOf } from '../../platform/cards/standing.ts';
import { cardDetail } from './detail.ts';
import {
  cardsOfHolder,
  holderOf,
  listCards,
  requireCardViewer,
  requireReadableCard,
  storesAsked,
} from './finding.ts';
import { summaryOf } from './summary.ts';
import { consumeRow } from './usage.ts';
import { cardRow } from './wire.ts';

export const cardRoutes: Routes = {
  'GET /api/cards/member-cards': (call) =>
    listPage(call, listCards(requireCardViewer(call), call), (card) => cardRow(card, holderOf(card))),

  'GET /api/cards/member-cards/summary': (call) => summaryOf(listCards(requireCardViewer(call), call)),

  'GET /api/cards/member-cards/:id': (call) =>
    cardDetail(requireReadableCard(requireCardViewer(call), call.int('id'))),

  // A member's list holds the uses that stand; a card's own also those that were given back.
  'GET /api/cards/consume-logs'(call) {
    const acting = requireCardViewer(call);
    const storeIds = storesAsked(call, acting);
    // A `cardId` takes precedence, and `memberId` is then not read.
    const [cards, usesOfCard] = call.has('cardId')
      ? [[requireReadableCard(acting, call.int('cardId'))], chargesOf]
      : [cardsOfHolder(acting, call.int('memberId')), usesOf];
    // Uses are kept by the store of the order, which may differ from the card's store, and come
    // newest first.
    return cards
      .flatMap((card) => usesOfCard(card).map((use) => ({ card, use })))
      .filter(({ use }) => storeIds.includes(use.order.storeId))
      .sort((a, b) => b.use.paidAt - a.use.paidAt)
      .map(({ card, use }) => consumeRow(card, use, call.flag('includeBookingDetails')));
  },
};
