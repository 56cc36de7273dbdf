// What cards have paid out of their own worth for being extended.

import { isoText } from '../../core/clock.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { members } from '../../core/people.ts';
import { stores } from '../../core/stores.ts';
import { listPage } from '../../http/paging.ts';
import { scopeOf } from '../../http/scope.ts';
import type { Call } from '../../http/subject.ts';
import { extensions, heldCards, movements, type Extension } from '../../platform/cards/records.ts';
import { unitOf } from '../../platform/cards/standing.ts';
import { quantity } from '../finance/orderWire.ts';
import { rowsBy } from '../reports/grouping.ts';
import { largestFirst, requireBusinessViewer, tally } from './business.ts';

/**
 * Files each paid extension under its card's store. Those without a fee get null, so a lookup by
 * store never meets them.
 */
const paidForAt = extensions.index(({ cardId, feeId }) => (feeId ? heldCards.need(cardId).storeId : null));

/**
 * The default of 0 only satisfies the type, since the index above lets through extensions with a
 * feeId alone. The amount is shown as positive whatever the sign of the movement.
 */
function feeOf({ cardId, days, automatic, feeId = 0 }: Extension) {
  const movement = movements.need(feeId);
  return { card: heldCards.need(cardId), days, automatic, movement, amount: Math.abs(movement.value) };
}

/**
 * A fee lowers the card's worth, so the movement is negative and its sign is turned for display.
 */
function feeToWire({ card, days, automatic, movement, amount }: ReturnType<typeof feeOf>) {
  const store = stores.need(card.storeId);
  return {
    id: movement.id,
    memberName: fileOf(card.memberId, store.businessId)?.name,
    memberPhone: members.need(card.memberId).phone,
    amount,
    cardName: card.terms.name,
    paidWorth: quantity(card, -movement.worth),
    unit: unitOf(card),
    extensionDays: days,
    source: automatic ? '自动延期' : '人工延期',
    stadiumName: store.name,
    chargedAt: isoText(movement.at),
  };
}

export function membershipFees(call: Call) {
  requireBusinessViewer(call);
  const { storeIds, covers } = scopeOf(call);
  // The index narrows by store; covers then applies the range to the moment of the charge, not to
  // the extended period.
  const fees = storeIds
    .flatMap((storeId) => paidForAt(storeId).map(feeOf))
    .filter(({ card, movement }) => covers(card.storeId, movement.at))
    .sort((a, b) => b.movement.at - a.movement.at);
  // A card that paid three times adds 3 to the count but 1 to cards, as the set holds each card
  // object once.
  return {
    ...listPage(call, fees, feeToWire),
    summary: { ...tally(fees), cards: new Set(fees.map(({ card }) => card)).size },
    byStadium: rowsBy(
      fees,
      ({ card }) => card.storeId,
      (id, some) => ({ stadiumId: id, stadiumName: stores.need(id).name, ...tally(some) }),
    ).sort(largestFirst),
  };
}
