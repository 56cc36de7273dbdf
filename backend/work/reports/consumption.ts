// What lessons, courts and plays have earned, off members' cards and from guests' cash.

import type { Order } from '../../core/ledger.ts';
import { SPORT_NAMES } from '../../core/sports.ts';
import { staffName } from '../../core/staff.ts';
import { toHundredths } from '../../core/sums.ts';
import type { Call } from '../../http/subject.ts';
import { courtOrders } from '../../platform/booking/records.ts';
import { heldCards, ITEM_TYPE } from '../../platform/cards/records.ts';
import { creditOf } from '../../platform/cards/standing.ts';
import { lessonOrders } from '../../platform/course/records.ts';
import { typeNameOf } from '../finance/paymentWire.ts';
import { isAsked, requireReport } from './access.ts';
import { payingStoreOf } from './cards.ts';
import { recognised, type Figure } from './figures.ts';
import { centsShare, monthOf, rowsBy } from './grouping.ts';

/**
 * A figure with its units worked out beforehand, so that sums and coach shares need not ask again
 * what kind of order it was.
 */
type Use = Figure & { units: number };

/**
 * Gives undefined when no held card is found, and the callers then fall back on the order.
 */
const cardOf = ({ payment }: Figure) => heldCards.get(payment.card?.cardId ?? 0);

const lessonOf = (order: Order) => (lessonOrders.is(order) ? order.detail.session : undefined);

/** Whose sale the money was: that of the card, if one paid. */
export function advisorOfUse(use: Figure): number | null {
  const card = cardOf(use);
  // Once a card is found, its credit alone decides. If that names no advisor the answer is null,
  // and the order's own credit is not tried.
  return (card ? creditOf(card) : use.order.credit)?.advisorId ?? null;
}

/** Lesson hours of a lesson, slots of a court, and one for a play. */
export function unitsOf({ order, payment: { card } }: Figure): number {
  // Court and lesson orders are recognised first; whatever remains counts as 1.
  if (courtOrders.is(order)) return order.detail.cells.length;
  if (!lessonOrders.is(order)) return 1;
  // A card that counts uses gives what was taken off it, so a worth of 2 is 2 units. For other
  // payments the lesson units noted on the order apply, or 0 if there are none.
  return card?.itemType === ITEM_TYPE.count ? card.worth : (order.usage?.lessonUnits ?? 0);
}

function courseNameOf({ order }: Figure): string {
  // Court orders are named after the sport of their first cell, so all bookings for one sport fall
  // into one row.
  if (courtOrders.is(order)) return `${SPORT_NAMES[order.detail.cells[0]?.court.sportId ?? 0]}场地`;
  return lessonOf(order)?.course.name ?? order.title;
}

/**
 * Uses paid by card go to the members' side, all others to the guests'. Units are rounded after
 * adding: 1.004 and 1.004 show as 1 each, but their sum of 2.008 shows as 2.01.
 */
function sumsOf(uses: Use[]) {
  let memberAmount = 0;
  let guestAmount = 0;
  let memberUnits = 0;
  let guestUnits = 0;
  for (const { payment, amount, units } of uses) {
    if (payment.card) {
      memberAmount += amount;
      memberUnits += units;
    } else {
      guestAmount += amount;
      guestUnits += units;
    }
  }
  return {
    memberAmount,
    guestAmount,
    amount: memberAmount + guestAmount,
    memberUnits: toHundredths(memberUnits),
    guestUnits: toHundredths(guestUnits),
    units: toHundredths(memberUnits + guestUnits),
  };
}

/** The coaches of a lesson share it equally. */
function coachShares(use: Use): (Use & { coachId: number | null })[] {
  const coachIds = lessonOf(use.order)?.coachIds ?? [];
  // A use without coaches stays whole under null, so its money is not lost from the table by
  // coach.
  if (coachIds.length === 0) return [{ ...use, coachId: null }];
  // With two coaches, 3 units become 1.5 each. The amount is split by centsShare, which is told
  // the coach's position.
  return coachIds.map((coachId, position) => ({
    ...use,
    coachId,
    amount: centsShare(use.amount, coachIds.length, position),
    units: use.units / coachIds.length,
  }));
}

/**
 * Takes the line first and returns the handler for calls, so one body serves three reports. The
 * line selects both the access rule and the orders that count.
 */
export const consumptionOf = (line: 'edu' | 'space' | 'play') => (call: Call) => {
  const { span, advisorId, coachId } = requireReport(call, line);
  const courseIds = call.ints('courseIds');
  // Filters run on whole uses, before any split among coaches. An order that is no lesson has no
  // coaches and 0 as its course, so asking for a coach or for real courses drops it. Units are
  // added only to what is left.
  const uses = recognised(span)
    .filter((use) => {
      const lesson = lessonOf(use.order);
      return (
        use.order.line === line &&
        (!advisorId || advisorOfUse(use) === advisorId) &&
        isAsked(coachId, ...(lesson?.coachIds ?? [])) &&
        (courseIds.length === 0 || courseIds.includes(lesson?.course.id ?? 0))
      );
    })
    .map((use): Use => ({ ...use, units: unitsOf(use) }));

  // The field name is passed in because the tables differ only in what they call their key.
  const by = <Key>(field: string, keyOf: (use: Use) => Key) =>
    rowsBy(uses, keyOf, (key, some) => ({ [field]: key, ...sumsOf(some) }));
  // The total is summed from whole uses, not from coach shares. Only lessons are split by coach;
  // for courts and plays that table is empty.
  return {
    total: sumsOf(uses),
    byStadium: by('stadiumId', ({ order }) => order.storeId),
    byPaymentStadium: by('stadiumId', (use) => {
      // Money off a card belongs to the store that sold the card, which may differ from the store
      // where it was used. Without a card, the order's own store is taken.
      const card = cardOf(use);
      return card ? payingStoreOf(card) : use.order.storeId;
    }),
    byDate: by('date', ({ day }) => day),
    byMonth: by('month', monthOf),
    byCourse: by('courseName', courseNameOf),
    byPayment: by('paymentTypeName', ({ payment }) => typeNameOf(payment)),
    byAdvisor: rowsBy(uses, advisorOfUse, (id, some) => ({
      advisorId: id,
      advisorName: staffName(id),
      ...sumsOf(some),
    })),
    byCoach: rowsBy(
      line === 'edu' ? uses.flatMap(coachShares) : [],
      (share) => share.coachId,
      (id, some) => ({ coachId: id, coachName: staffName(id), ...sumsOf(some) }),
    ),
  };
};
