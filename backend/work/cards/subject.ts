import { requireFile } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { storeIdsOf } from '../../core/staff.ts';
import { listPage } from '../../http/paging.ts';
import type { Acting } from '../../http/rights.ts';
import type { Call, Subject } from '../../http/subject.ts';
import { statusOf, usesOf } from '../../platform/cards/standing.ts';
import { cardsOfFile } from '../leads/following.ts';
import { isOthers, requireViewer } from '../members/finding.ts';
import { cardRow, consumeRow } from './wire.ts';

function storesAsked(call: Call, { role, staff, storeIds }: Acting): number[] {
  if (call.text('historyScope') !== 'authorized') return storeIds;
  return role === 'owner' || role === 'manager' ? storeIdsOf(staff) : refuse('无权查看其他门店的记录', 403);
}

/** Of a colleague's member, an advisor or a coach sees just the cards that they look after. */
function cardsAsked(call: Call) {
  const acting = requireViewer(call);
  const holder = requireFile(call.int('memberId'), acting.business.id);
  const cards = cardsOfFile(holder).filter((card) => !isOthers(acting, holder) || !isOthers(acting, card));
  return { holder, cards, storeIds: storesAsked(call, acting) };
}

export const workCards: Subject = {
  routes: {
    'GET /api/cards/member-cards'(call) {
      const { holder, cards, storeIds } = cardsAsked(call);
      const listed = cards
        .filter((card) => storeIds.includes(card.storeId))
        .filter((card) => !call.has('status') || call.ints('status').includes(statusOf(card)))
        .sort((a, b) => b.createdAt - a.createdAt);
      return listPage(call, listed, (card) => cardRow(card, holder));
    },

    'GET /api/cards/consume-logs'(call) {
      const { cards, storeIds } = cardsAsked(call);
      return cards
        .flatMap((card) => usesOf(card).map((use) => ({ card, use })))
        .filter(({ use }) => storeIds.includes(use.order.storeId))
        .sort((a, b) => b.use.paidAt - a.use.paidAt)
        .map(({ card, use }) => consumeRow(card, use));
    },
  },
};
