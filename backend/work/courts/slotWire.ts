// A day of a store's courts, as the grid draws it.
import { paymentOf } from '../../core/ledger.ts';
import { staffName } from '../../core/staff.ts';
import { sumOf } from '../../core/sums.ts';
import {
  cellKey,
  HELD_BY,
  holdersOf,
  isOver,
  priceOf,
  timesOf,
  type Holder,
} from '../../platform/booking/cells.ts';
import {
  courtLocks,
  courtsOf,
  courtTerms,
  type CourtOrder,
  type CourtTerms,
} from '../../platform/booking/records.ts';
import { coachNamesOf, lessons } from '../../platform/course/records.ts';
import { storePlays } from '../../platform/groupplay/storePlays.ts';
import { enrolledIn, takenOf } from '../../platform/signup/places.ts';
import type { Session } from '../../platform/signup/records.ts';
import { buyerOf } from '../finance/orderWire.ts';
import { slotIdOf } from './slots.ts';

/**
 * The keys `lock`, `lesson` and `play` must stay equal to the holder kinds, because `statusOf`
 * looks them up by kind.
 */
export const SLOT = { free: 1, booked: 2, pending: 3, lock: 4, lesson: 5, past: 6, play: 8 } as const;

function statusOf(holder: Holder): number {
  if (holder.kind !== 'booking') return SLOT[holder.kind];
  // A booking in a state other than paid shows as pending, so an order to be paid on arrival is 3
  // until its money is in, then 2.
  return holder.order.state === 'paid' ? SLOT.booked : SLOT.pending;
}

const occupancyOf = (order: CourtOrder) => ({
  memberName: buyerOf(order).memberName,
  paymentMethod: paymentOf(order)?.typeName ?? (order.paysAtStore ? '到店支付' : '待支付'),
  operatorName: staffName(order.createdBy),
  orderNo: order.no,
});

const seatsOf = (session: Session) => ({
  name: session.name,
  useCount: takenOf(session),
  totalCount: session.places,
});

/**
 * Counts seats, not enrolments: one member present with 3 seats and another absent with 2 make 3.
 */
const presentIn = (session: Session) =>
  sumOf(enrolledIn(session), ({ rollCall, seats }) => (rollCall?.answer === 'present' ? seats : 0));

function detailsOf(holder: Holder, { cellLength }: CourtTerms) {
  // The cell is taken through another court that shares its space. This branch returns first, so
  // the grid gets the other court, its time and the kind of use, but neither the member nor the
  // remark.
  if (holder.through) {
    const { court, time } = holder.through;
    return {
      sharedOccupied: {
        spaceName: court.name,
        startMin: time,
        endMin: time + cellLength,
        reason: HELD_BY[holder.kind],
      },
    };
  }
  switch (holder.kind) {
    case 'booking':
      return { occupancyDetails: occupancyOf(holder.order) };
    case 'lock': {
      // A lock's holder is used here only for its id; remark and staff come from the stored
      // record.
      const { remark, staffId } = courtLocks.need(holder.id);
      return { remark, lockDetails: { operatorName: staffName(staffId) } };
    }
    case 'lesson': {
      const lesson = lessons.need(holder.id);
      return {
        scheduleId: lesson.id,
        scheduleDetails: {
          ...seatsOf(lesson),
          coachName: coachNamesOf(lesson),
          signCount: presentIn(lesson),
        },
      };
    }
    case 'play': {
      const play = storePlays.need(holder.id);
      return { scheduleId: play.id, playDetails: { ...seatsOf(play), minUseCount: play.minPlaces } };
    }
  }
}

export function slotsToWire(storeId: number, day: string) {
  const terms = courtTerms.get(storeId);
  // A store without court terms has no times or prices to draw, so its grid is empty rather than
  // an error.
  if (!terms) return [];
  // Read once for the whole day; each cell then finds its holder by key.
  const holders = holdersOf(storeId, day);
  return courtsOf(storeId).flatMap((court) =>
    timesOf(terms).map((time) => {
      const cell = { court, time };
      const holder = holders.get(cellKey(cell));
      // Used only when nobody holds the cell. A paid booking whose time is over therefore stays 2
      // and does not turn into 6.
      const vacant = isOver(terms, day, time) ? SLOT.past : SLOT.free;
      return {
        id: slotIdOf(day, cell),
        spaceId: court.id,
        startMin: time,
        endMin: time + terms.cellLength,
        price: priceOf(terms, day, cell),
        status: holder ? statusOf(holder) : vacant,
        ...(holder && detailsOf(holder, terms)),
      };
    }),
  );
}
