// How the end of a card moves: it is stopped and resumed, extended, or cut short.

import { now } from '../../core/clock.ts';
import { at } from '../../core/queue.ts';
import { refuse } from '../../core/refusal.ts';
import { setOpening } from './buying.ts';
import { grantExtension } from './moving.ts';
import {
  EXTENSION_STATUS,
  extensions,
  extensionsOf,
  heldCards,
  moveCard,
  PAID_TYPE,
  type Extension,
  type HeldCard,
  type Opening,
} from './records.ts';
import {
  CARD_STATUS,
  daysBetween,
  expiryOf,
  isInUse,
  isTimeCard,
  shiftOf,
  statusOf,
  valueLeftOf,
  valueToReach,
} from './standing.ts';

const pause = (card: HeldCard) => heldCards.update(card, { pausedAt: card.pausedAt ?? now() });

export const endPause = (card: HeldCard) =>
  heldCards.update(card, { shiftDays: shiftOf(card), pausedAt: null });

/** Also takes back a resumption or an opening that was set for a later day. */
export function stopCard(card: HeldCard): void {
  const isSetForLater = typeof card.opening === 'object';
  if (statusOf(card) === CARD_STATUS.suspended) {
    if (!isSetForLater) refuse('该卡已是停用状态');
  } else if (!isInUse(card)) {
    refuse('该卡当前状态不能停用');
  }
  heldCards.update(pause(card), { state: 'suspended', opening: isSetForLater ? 'at-once' : card.opening });
}

/** Its days run on from now, from its next use, or from a later day, until which it stays stopped. */
export function resumeCard(card: HeldCard, opening: Opening): void {
  const isUnopened = isInUse(card) && !card.openedAt;
  if (statusOf(card) !== CARD_STATUS.suspended && !isUnopened) refuse('该卡没有停用，无需启用');
  heldCards.update(card, { opening });
  const resume = () => {
    if (card.opening !== opening || card.state === 'closed') return;
    heldCards.update(card, { state: 'active' });
    if (opening !== 'first-use' && !card.heldForRefund) endPause(card);
    setOpening(card, opening);
  };
  if (typeof opening === 'object' && opening.at > now()) at(opening.at, resume);
  else resume();
}

/** Nothing can be taken off a card that is held, so its days stand still too. */
export function holdForRefund(card: HeldCard, isHeld: boolean): void {
  heldCards.update(card, { heldForRefund: isHeld });
  if (isHeld) pause(card);
  else if (card.state === 'active') endPause(card);
}

type ExtensionTerms = Partial<
  Pick<Extension, 'paidType' | 'paidAmount' | 'paidWorth' | 'remark' | 'automatic'>
>;

export function extendCard(card: HeldCard, days: number, terms: ExtensionTerms, by: number | null): void {
  const feeValue = terms.paidWorth ? (terms.paidAmount ?? 0) : 0;
  const valueLeft = valueLeftOf(card) - feeValue;
  const extension = extensions.add({
    cardId: card.id,
    from: expiryOf(card) ?? now(),
    days,
    paidType: PAID_TYPE.free,
    paidAmount: 0,
    status: EXTENSION_STATUS.unsigned,
    remark: '',
    ...terms,
  });
  grantExtension(extension, by);
  // Days that come free bring no money that could be handed back.
  if (isTimeCard(card)) moveCard(card, 'leveling', 0, valueToReach(card, valueLeft), { by });
}

/** Days that came free go as they came, and take no value along. Answers how many there were. */
function takeBackDays(card: HeldCard, days: number, by: number): number {
  const latest = extensionsOf(card.id).findLast(
    ({ status, paidType }) => status === EXTENSION_STATUS.granted && paidType === PAID_TYPE.free,
  );
  if (!latest) return 0;
  const taken = Math.min(days, latest.days);
  const valueLeft = valueLeftOf(card);
  if (taken < latest.days) extensions.update(latest, { days: latest.days - taken });
  else extensions.remove(latest.id);
  if (isTimeCard(card)) moveCard(card, 'leveling', 0, valueToReach(card, valueLeft), { by });
  return taken;
}

/**
 * For a card that is open. Days that were cut off come back first, with their value. Only days beyond them count as an
 * extension, which the member finds listed.
 */
export function setLastDay(card: HeldCard, lastDay: number, by: number): void {
  if (!expiryOf(card)) {
    const validDays = daysBetween(card.openedAt ?? now(), lastDay) + 1;
    heldCards.update(card, { terms: { ...card.terms, validDays } });
  }
  const days = daysBetween(expiryOf(card) ?? lastDay, lastDay);
  const taken = days < 0 ? takeBackDays(card, -days, by) : 0;
  const cutDays = card.cutDays - days - taken;
  heldCards.update(card, { cutDays: Math.max(0, cutDays) });
  if (cutDays < 0) extendCard(card, -cutDays, {}, by);
}
