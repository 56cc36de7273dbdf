// A member's waits and offers, which the platform lists alike for lessons and group plays.

import { endMinutesOf, minutesOf, momentOf, unixSeconds } from '../../core/clock.ts';
import { offsetPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call } from '../../http/subject.ts';
import { isMatched, offerOf, queueOf } from './places.ts';
import {
  clockOf,
  dayOfSession,
  enrollmentsOfMember,
  offersIn,
  orderOf,
  type Enrollment,
  type Offer,
  type Session,
} from './records.ts';

const CATEGORY_OF = { schedule: 1, group_play: 3 } as const;
const TRANSFERS = 2;
const STATUS = { cancelled: -1, waiting: 1, onOffer: 2, fulfilled: 3, unpaid: 6 } as const;

/**
 * Being in the queue decides, not the state alone: a wait past its cut-off still has the state
 * `waiting` but is shown as cancelled. An enrolled one without an order counts as fulfilled.
 */
function waitStatus(waiter: Enrollment): number {
  if (waiter.state !== 'enrolled') {
    return queueOf(waiter.session).includes(waiter) ? STATUS.waiting : STATUS.cancelled;
  }
  return orderOf(waiter)?.state === 'unpaid' ? STATUS.unpaid : STATUS.fulfilled;
}

/**
 * The order of the checks matters: an offer with a buyer still stands while the seller's seats are
 * settled, so it shows as on offer until the seller's enrollment ends, and only then as fulfilled.
 */
function offerStatus(offer: Offer): number {
  if (offerOf(offer.seller) === offer) return STATUS.onOffer;
  return isMatched(offer) ? STATUS.fulfilled : STATUS.cancelled;
}

/**
 * The two kinds differ in units too: lessons carry the day and "HH:MM" texts, group plays Unix
 * seconds and minutes of the day.
 */
function sessionToWire(session: Session) {
  const day = dayOfSession(session);
  if (session.kind === 'schedule') {
    return { schedule_info: { schedule_name: session.name, schedule_date: day, times: clockOf(session) } };
  }
  return {
    group_play: {
      play_name: session.name,
      play_date: unixSeconds(momentOf(day)),
      start_time: minutesOf(session.startsAt),
      end_time: endMinutesOf(session.endsAt),
    },
  };
}

const rowOf = (id: number, status: number, session: Session) => ({
  alternate_id: id,
  alternate_category: CATEGORY_OF[session.kind],
  status,
  ...sessionToWire(session),
});

/**
 * The wait outlives its end, so served and cancelled waits are listed too; enrollments that never
 * waited add no row.
 */
const waitRows = (own: Enrollment) => (own.wait ? [rowOf(own.id, waitStatus(own), own.session)] : []);

/**
 * One enrollment may give several rows, one per offer, each under the offer's id and not the
 * enrollment's.
 */
const offerRows = (own: Enrollment) =>
  offersIn(own.session)
    .filter(({ seller }) => seller === own)
    .map((offer) => rowOf(offer.id, offerStatus(offer), own.session));

export function listAlternates(call: Call) {
  // Any `alternate_type` other than 2 lists waits.
  const rows = enrollmentsOfMember(requireMember(call).id)
    .filter(({ session }) => session.storeId === call.int('stadium_id'))
    .filter(({ session }) => CATEGORY_OF[session.kind] === call.int('alternate_category'))
    .flatMap(call.int('alternate_type') === TRANSFERS ? offerRows : waitRows);
  return { list: offsetPage(call, rows.toReversed()) };
}
