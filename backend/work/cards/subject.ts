import { listPage } from '../../http/paging.ts';
import type { Subject } from '../../http/subject.ts';
import { usesOf } from '../../platform/cards/standing.ts';
import { catalogueRoutes } from './catalogue.ts';
import { cardsOfHolder, holderOf, listCards, requireCardViewer, storesAsked } from './finding.ts';
import { operationRoutes } from './operationRoutes.ts';
import { cardRow, consumeRow } from './wire.ts';

export const workCards: Subject = {
  routes: {
    ...catalogueRoutes,
    ...operationRoutes,

    'GET /api/cards/member-cards': (call) =>
      listPage(call, listCards(requireCardViewer(call), call), (card) => cardRow(card, holderOf(card))),

    'GET /api/cards/consume-logs'(call) {
      const acting = requireCardViewer(call);
      const storeIds = storesAsked(call, acting);
      return cardsOfHolder(acting, call.int('memberId'))
        .flatMap((card) => usesOf(card).map((use) => ({ card, use })))
        .filter(({ use }) => storeIds.includes(use.order.storeId))
        .sort((a, b) => b.use.paidAt - a.use.paidAt)
        .map(({ card, use }) => consumeRow(card, use));
    },
  },
};
