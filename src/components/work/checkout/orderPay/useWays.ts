/*
 * Holds the chosen way of payment and derives from it the card or channel, its flow and the proof
 * it needs. The choice is stored as ids and looked up in the loaded lists on each render, so an
 * entry that drops out of a list becomes undefined here while `way` stays set. Card, batch and
 * quote depend on one another: the chosen card feeds both the batch and the quote, and merging
 * turns the first on and the second off.
 */
import { useState } from 'react';

import { ORDER } from '@/lib/orders/types';
import { ITEM_TYPE } from '@/lib/work/cards/labels';
import { flowOf, voucherRequired } from '@/lib/work/checkout/channels';
import { holdsOffer, offerKey } from '@/lib/work/checkout/offers';
import { loadCards, loadPaymentTypes, loadUnionChannels } from '@/lib/work/checkout/orderPay';
import { canMergeBatch, type PayWay } from '@/lib/work/checkout/rules';
import { usePaymentEntry } from '@/lib/work/checkout/paymentEntry';
import * as businessApi from '@/lib/work/facades/businessApi';
import * as orderPayApi from '@/lib/work/facades/orderPayApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import type { Desk } from './useDesk';
import type { Offer } from './useOffer';

export interface WayParams {
  startsMerged: boolean;
  playTypeId: number | null;
}

export type Ways = ReturnType<typeof useWays>;

/** The ways in which the order can be collected, the chosen one, and what it would take. */
export function useWays(desk: Desk, offer: Offer, params: WayParams) {
  const { kind, view, order, portal, may, enabled } = desk;
  const { id } = order;
  const [way, setWay] = useState<PayWay | null>(null);
  // Only the wish to merge. `merging` also needs an enabled desk and a batch that `canMergeBatch`
  // accepts, so a true value here can have no effect.
  const [mergeOn, setMergeOn] = useState(params.startsMerged);
  const entry = usePaymentEntry();

  const types = useWorkQuery(() => loadPaymentTypes(kind, order), [kind, id, order.stadiumId], {
    // Kept after the payment too, so that the open sheet can report it.
    enabled: enabled || (may.collect && order.status === ORDER.paid),
  });
  const cards = useWorkQuery(() => loadCards(kind, view, params.playTypeId), [kind, id, params.playTypeId], {
    enabled,
  });
  const union = useWorkQuery(loadUnionChannels, [kind, id], { enabled });

  const canMerge = canMergeBatch(kind, view.batchPendingCount);
  const merging = enabled && canMerge && mergeOn;
  const card = way?.type === 'card' ? cards.data?.find((each) => each.id === way.cardId) : undefined;
  // Amount cards never clash. Any other card clashes with an offer the order already holds, and
  // also with one merely switched on in the draft.
  const cardClash = !!card && card.itemType !== ITEM_TYPE.amount && (holdsOffer(order) || offer.draft.on);
  const type =
    way?.type === 'channel'
      ? types.data?.paymentTypes.find((each) => each.id === way.paymentTypeId)
      : undefined;
  // Undefined unless a channel is chosen and found in the list, so card, union and arrival have no
  // flow.
  const flow = type && flowOf(type.channel);

  // The pending count and amount are in the key, so a batch of 3 that shrinks to 2 gets a
  // different key.
  const batch = useWorkQuery(
    () => orderPayApi.spaceBatch(id, card?.id),
    [id, card?.id, view.batchPendingCount, view.batchPendingCashAmount],
    { enabled: merging },
  );
  // Asked for space orders paid singly by card, once offer edits are applied and nothing clashes.
  // The key includes the offer, since the quote depends on it. The 0 satisfies the type; the query
  // is enabled only with a card.
  const quote = useWorkQuery(
    () => businessApi.spaceOrderCardQuote(id, card?.id ?? 0),
    [card?.id, offerKey(order)],
    {
      enabled: kind === 'space' && enabled && !merging && !!card && !offer.dirty && !cardClash,
    },
  );

  function choose(next: PayWay | null) {
    // Proof belongs to the way it was added for, so it is dropped on a change. Tapping the same
    // way again gives equal JSON and keeps it.
    if (JSON.stringify(next) !== JSON.stringify(way)) entry.dropProof();
    setWay(next);
  }

  return {
    types,
    cards,
    union,
    batch,
    quote,
    way,
    choose,
    entry,
    card,
    cardClash,
    type,
    flow,
    screenshotRequired: flow === 'offline' && voucherRequired(kind, portal, type?.channel),
    canMerge,
    merging,
    // Union and arrival are cleared on switching merging on, through `choose` so that proof goes
    // too. Switching it off leaves the chosen way alone.
    setMerging(on: boolean) {
      setMergeOn(on);
      if (on && (way?.type === 'union' || way?.type === 'arrival')) choose(null);
    },
    refresh: () => Promise.all([types, cards, union, batch, quote].map((load) => load.refresh())),
  };
}
