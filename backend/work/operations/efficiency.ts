// How full the stores' courts, lessons, plays and tournaments are in some days.

import { today } from '../../core/clock.ts';
import { stores } from '../../core/stores.ts';
import { sumOf } from '../../core/sums.ts';
import { requireRight } from '../../http/rights.ts';
import { scopeOf } from '../../http/scope.ts';
import type { Call } from '../../http/subject.ts';
import { cellKey, holdersOf, isOver, timesOf, type Holder } from '../../platform/booking/cells.ts';
import { courtOrders, courtsOf, courtTerms } from '../../platform/booking/records.ts';
import { lessons } from '../../platform/course/records.ts';
import { storePlays } from '../../platform/groupplay/storePlays.ts';
import { isUpcoming, takenOf } from '../../platform/signup/places.ts';
import type { Session } from '../../platform/signup/records.ts';
import {
  entriesOf,
  eventsOf,
  holdsPlace,
  TOURNAMENT_STATUS,
  tournaments,
  tournamentStatusOf,
  type Tournament,
} from '../../platform/tournament/records.ts';
import { storeName } from '../reports/cards.ts';
import { rowsBy } from '../reports/grouping.ts';
import { rateOf } from '../targets/progress.ts';

/**
 * An unpaid booking already holds its cell, but is counted apart from the paid ones. Each name
 * returned must be a key of count in cellsAt, which adds to it directly.
 */
function kindOfUse(holder: Holder) {
  if (holder.kind === 'booking') return holder.order.state === 'unpaid' ? 'pending' : 'booked';
  return ({ lesson: 'course', play: 'play', lock: 'locked' } as const)[holder.kind];
}

/** A store's records begin with its first booking: of earlier days nothing says that its courts stood idle. */
function firstDays(): Map<number, string> {
  const first = new Map<number, string>();
  for (const { storeId, detail } of courtOrders.all()) {
    const known = first.get(storeId);
    // Days are compared as text, which is also their order in time. The orders may come in any
    // sequence.
    if (!known || detail.day < known) first.set(storeId, detail.day);
  }
  return first;
}

/** The cells of the desk's grid, counted by what became of them. */
function cellsAt(storeId: number, days: string[]) {
  // A store that is closed or has no court terms keeps these zeros, and courtTime then leaves it
  // out of its list of stadiums.
  const count = { total: 0, open: 0, booked: 0, pending: 0, course: 0, play: 0, locked: 0 };
  const terms = courtTerms.get(storeId);
  if (terms && !stores.need(storeId).closed) {
    const courts = courtsOf(storeId);
    const times = timesOf(terms);
    const thisDay = today();
    for (const day of days) {
      const holders = holdersOf(storeId, day);
      // Each court has one cell for each start time: 4 courts with 20 times add 80 a day.
      count.total += courts.length * times.length;
      for (const holder of holders.values()) count[kindOfUse(holder)] += 1;
      // Nothing on a past day can still be booked. For today, the times that are over are left out
      // in the same way.
      if (day < thisDay) continue;
      for (const time of times.filter((start) => !isOver(terms, day, start))) {
        count.open += courts.filter((court) => !holders.has(cellKey({ court, time }))).length;
      }
    }
  }
  const used = count.booked + count.pending + count.course + count.play;
  // Locked cells are neither used nor idle. With 80 cells, 30 used and 5 locked, 45 are idle; if
  // 20 of them are still open, the other 25 have expired.
  const idle = count.total - used - count.locked;
  return { ...count, used, idle, expired: idle - count.open };
}

function courtTime(storeIds: number[], days: string[]) {
  const first = firstDays();
  const thisDay = today();
  const counts = storeIds.map((id) => {
    const since = first.get(id) ?? thisDay;
    // Past days before the store's first booking are dropped, while today and later days stay,
    // even if that first booking is for a day still to come. A store without bookings thus counts
    // from today.
    const recorded = days.filter((day) => day >= since || day >= thisDay);
    return { name: storeName(id), ...cellsAt(id, recorded) };
  });
  const sum = (key: keyof ReturnType<typeof cellsAt>) => sumOf(counts, (count) => count[key]);
  const keys = [
    'total',
    'used',
    'idle',
    'open',
    'expired',
    'booked',
    'pending',
    'course',
    'play',
    'locked',
  ] as const;
  // Locked cells are left out of the rate as well: 30 used and 45 idle give 30 of 75, not of 80.
  return {
    ...Object.fromEntries(keys.map((key) => [key, sum(key)])),
    rate: rateOf(sum('used'), sum('used') + sum('idle')),
    stadiums: counts.filter(({ total }) => total > 0).map(({ name, idle }) => ({ name, idle })),
  };
}

/** A lesson, a play or a tournament. One of 0 places has no limit. */
interface Occasion {
  storeId: number;
  places: number;
  taken: number;
  isUpcoming: boolean;
}

/**
 * An overfull session counts as 0, so 12 people on 10 places do not eat up the free places of
 * another.
 */
const vacancyIn = (some: Occasion[]) => sumOf(some, ({ places, taken }) => Math.max(0, places - taken));

/** The rate is taken from the sessions with a limit, if there are any. */
function capacityOf(all: Occasion[]) {
  const limited = all.filter(({ places }) => places > 0);
  const upcoming = limited.filter(({ isUpcoming }) => isUpcoming);
  const quota = sumOf(limited, ({ places }) => places);
  // People in sessions without a limit would push the rate up, as they add no places. With 6 on 10
  // places and 30 in an unlimited session, enrolled is 6. If no session has a limit, everyone is
  // counted.
  const enrolled = sumOf(quota > 0 ? limited : all, ({ taken }) => taken);
  return {
    sessions: all.length,
    upcomingSessions: upcoming.length,
    upcomingVacancy: vacancyIn(upcoming),
    fullSessions: limited.filter(({ places, taken }) => taken >= places).length,
    quota,
    enrolled,
    vacancy: vacancyIn(limited),
    rate: rateOf(enrolled, quota),
    stadiums: rowsBy(
      all,
      ({ storeId }) => storeId,
      (id, own) => ({ name: storeName(id), vacancy: vacancyIn(own) }),
    ),
  };
}

const ofSession = (session: Session): Occasion => ({
  storeId: session.storeId,
  places: session.places,
  taken: takenOf(session),
  isUpcoming: isUpcoming(session),
});

function ofTournament(tournament: Tournament, storeId: number): Occasion {
  // One event without a limit makes the whole tournament unlimited: limits of 16 and 8 give 24
  // places, 16 and 0 give 0.
  const limits = eventsOf(tournament).map(({ signupLimit }) => signupLimit);
  return {
    storeId,
    places: limits.includes(0) ? 0 : sumOf(limits, (limit) => limit),
    taken: entriesOf(tournament).filter(holdsPlace).length,
    isUpcoming: tournamentStatusOf(tournament) === TOURNAMENT_STATUS.signup,
  };
}

const tournamentsAt = tournaments.index(({ storeId }) => storeId);

export function operationEfficiency(call: Call) {
  requireRight(call, 'report_business.view', 'report:business:view');
  const scope = scopeOf(call, { from: today(), to: today() });
  const { storeIds } = scope;
  const days = scope.days();
  // Lessons and plays differ just in how a store's sessions are looked up, so that lookup is
  // passed in. Cancelled sessions are left out before anything is counted.
  const heldIn = (sessionsAt: (storeId: number) => Session[]) =>
    storeIds
      .flatMap(sessionsAt)
      .filter(({ state, storeId, startsAt }) => state !== 'cancelled' && scope.covers(storeId, startsAt))
      .map(ofSession);
  // A tournament belongs to its first day. One that began before the asked days is not counted,
  // even if it runs on into them.
  const cups = storeIds.flatMap((storeId) =>
    tournamentsAt(storeId)
      .filter((cup) => !cup.cancelled && days.includes(cup.days[0]))
      .map((cup) => ofTournament(cup, storeId)),
  );
  return {
    space: courtTime(storeIds, days),
    course: capacityOf(heldIn(lessons.ofStore)),
    play: capacityOf(heldIn(storePlays.ofStore)),
    tournament: capacityOf(cups),
  };
}
