/*
 * Serves the member's side of cards: browsing a store's card types, ordering one, listing and
 * opening held cards, and reading extensions and privileges. Handlers that deal with held cards
 * begin with the signed-in member, and except in the full list they also narrow the cards to the
 * store the call names. Selling and opening are left to `buying.ts`, status rules to `standing.ts`
 * and the reply shapes to `wire.ts`.
 */
import { refuse } from '../../core/refusal.ts';
import { offsetPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { openCard, orderCard } from './buying.ts';
import { cardsOfMember, cardTypes, extensions, heldCards, type HeldCard } from './records.ts';
import { isInUse, statusOf } from './standing.ts';
import {
  cardDetailOnWire,
  cardGroupsOnWire,
  cardTypeOnWire,
  extensionOnWire,
  privilegeOnWire,
} from './wire.ts';

/** The caller's cards of the store that the call names. */
function isCallers(call: Call) {
  // Resolved once, so the member is checked before any card is looked at; the store is read again
  // for each card tested.
  const memberId = requireMember(call).id;
  return (card: HeldCard) => card.memberId === memberId && card.storeId === call.int('stadium_id');
}

/**
 * Member and store must both match, so a call has to send `stadium_id` along with `card_id`.
 */
export const ownCard = (call: Call) => heldCards.need(call.int('card_id'), isCallers(call));

const ownCards = (call: Call) => cardsOfMember(requireMember(call).id).filter(isCallers(call));

export const cardRoutes: Routes = {
  'GET /v1/platform/card_type/list': (call) => ({
    list: cardTypes.where((type) => type.storeId === call.int('stadium_id')).map(cardTypeOnWire),
  }),

  'POST /v1/platform/card/buy'(call) {
    const member = requireMember(call);
    // An order takes exactly one card: an empty list and a list of two end in the same refusal.
    const [wanted, ...more] = call.records('cards');
    if (!wanted || more.length > 0) refuse('请选择一张要购买的会员卡');
    const type = cardTypes.need(
      wanted.int('card_type_id'),
      ({ storeId, onSale }) => onSale && storeId === call.int('stadium_id'),
    );
    // Searched within the type found above, so an item number that belongs to another type is
    // refused as well.
    const item = type.items.find(({ id }) => id === wanted.int('item_id')) ?? refuse('该档位已下架');
    return { order: { platform_order_id: orderCard(member.id, type, item).order.id } };
  },

  // Status 0 asks for every card that the member has, or is about to pay for.
  'POST /v1/platform/card/list_all'(call) {
    const memberId = requireMember(call).id;
    // A zero is falsy and falls to `status > 0`, which leaves out cancelled (-1) and deleted (-2)
    // cards.
    const wanted = call.int('card_status');
    const isWanted = (status: number) => (wanted ? status === wanted : status > 0);
    const held = cardsOfMember(memberId).filter((card) => isWanted(statusOf(card)));
    return { groups: cardGroupsOnWire(held) };
  },

  'GET /v1/platform/card/:card_id': (call) => cardDetailOnWire(ownCard(call)),

  'POST /v1/platform/card/open': (call) => openCard(ownCard(call)),

  'GET /v1/platform/other/card_paid_extension/list'(call) {
    const held = call.has('card_id') ? [ownCard(call)] : ownCards(call);
    const found = extensions.where(({ cardId }) => held.some((card) => card.id === cardId));
    return { extensions: offsetPage(call, found.toReversed()).map(extensionOnWire) };
  },

  'GET /v1/platform/privilege/list': (call) => ({
    list: ownCards(call)
      .filter(isInUse)
      .flatMap((card) => (card.terms.privilege ? [privilegeOnWire(card, card.terms.privilege)] : [])),
  }),
};
