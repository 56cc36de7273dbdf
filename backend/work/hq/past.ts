// Cards of the seeded past that ran out with worth left, and have been paying for another month ever since.

import { backdated, DAY, dayOf, momentOf } from '../../core/clock.ts';
import { scatter } from '../../core/scatter.ts';
import type { Store } from '../../core/stores.ts';
import { customersOf } from '../../history/customers.ts';
import { PRESENT } from '../../history/day.ts';
import { cardsOfMember, ITEM_TYPE, PAID_TYPE, type HeldCard } from '../../platform/cards/records.ts';
import {
  balanceOf,
  CARD_STATUS,
  expiryOf,
  isTimeCard,
  statusOf,
  valueOf,
} from '../../platform/cards/standing.ts';
import { extendCard } from '../../platform/cards/validity.ts';

const DAYS = 30;
const FEE_CENTS = 5000;
/** The other holders have not agreed to it. */
const SHARE_THAT_RENEWS = 0.7;

/**
 * A card without an expiry gets a moment after PRESENT, so keepAlive leaves it alone.
 */
const firstNightAfter = (card: HeldCard) => momentOf(dayOf((expiryOf(card) ?? PRESENT) + DAY), 5);

function keepAlive(card: HeldCard): void {
  // Cards that hold money pay FEE_CENTS; the others pay a single unit of what they hold.
  const paidWorth = card.terms.itemType === ITEM_TYPE.value ? FEE_CENTS : 1;
  // Each extension moves the expiry and lowers the balance, so both are read afresh. The
  // comparison is strict, so a fee never empties a card: 12000 goes to 7000, then 2000, and stops.
  while (firstNightAfter(card) < PRESENT && balanceOf(card) > paidWorth) {
    const fee = { paidType: PAID_TYPE.fromValue, paidWorth, paidAmount: valueOf(card, paidWorth) };
    // Runs at the moment the card would have been charged, so the records are dated then, not at
    // seeding.
    backdated(firstNightAfter(card), () =>
      extendCard(card, DAYS, { ...fee, remark: '会籍管理费', automatic: true }, null),
    );
  }
}

export function afterHistory(store: Store): void {
  for (const card of customersOf(store).all.flatMap(({ file }) => cardsOfMember(file.memberId))) {
    const hasRunOut = !isTimeCard(card) && statusOf(card) === CARD_STATUS.expired;
    if (hasRunOut && scatter(card.id) < SHARE_THAT_RENEWS) keepAlive(card);
  }
}
