// Plays of the seeded past: each of today's series, on the weekdays on which it began.

import { backdated, DAY, MINUTE } from '../../core/clock.ts';
import { logOperation } from '../../core/log.ts';
import { at } from '../../core/queue.ts';
import type { Store } from '../../core/stores.ts';
import { crewOf } from '../../history/clubs.ts';
import { customersOf } from '../../history/customers.ts';
import { Luck, type PastDay } from '../../history/day.ts';
import { areCourtsFree, seat, someOf, takeRoll } from '../../history/seating.ts';
import { playIdOf, SERIES } from '../../platform/groupplay/cast.ts';
import { beginPlay, countMomentOf, finishPlay, placePlay } from '../../platform/groupplay/running.ts';
import { storePlays } from '../../platform/groupplay/storePlays.ts';

/** By series; 0 is Sunday. */
const WEEKDAYS: [seriesId: number, weekdays: number[]][] = [
  [SERIES.morning, [6]],
  [SERIES.evening, [2, 4]],
  [SERIES.pickleball, [0]],
  [4, [1, 3]],
  [5, [5]],
  [6, [0]],
  [7, [6]],
  [8, [5]],
];

/**
 * Takes today's play of each series as the pattern for the same play `day.ago` days earlier.
 * Nothing is placed if the series belongs to another store, does not run on that weekday, or
 * already has a play under that day's id, so a repeated call adds no second one.
 */
export function pastDay(store: Store, day: PastDay): void {
  const luck = new Luck(store, day, 5);
  for (const [seriesId, weekdays] of WEEKDAYS) {
    const todays = storePlays.need(playIdOf(seriesId, 0));
    const id = playIdOf(seriesId, -day.ago);
    if (todays.storeId !== store.id || !weekdays.includes(day.weekday) || storePlays.get(id)) continue;
    // The court list is copied so that the past play does not share its array with today's.
    const time = {
      courtIds: [...todays.courtIds],
      startsAt: todays.startsAt - day.ago * DAY,
      endsAt: todays.endsAt - day.ago * DAY,
    };
    if (!areCourtsFree(store, day, time)) continue;

    const { plays: keen, courts: others } = customersOf(store);
    // Aims one above the minimum at least and never above the places. With 8 places and a minimum
    // of 4, a draw of 3 becomes 5 and a draw of 11 becomes 8.
    const count = Math.min(
      todays.places,
      Math.max(todays.minPlaces + 1, luck.count(todays.places * 0.72 * day.growth)),
    );
    // One place at least is left for customers who are not among the keen, and they also fill up
    // where the keen are too few.
    const regulars = someOf(keen, count - 1, luck);
    const players = [...regulars, ...someOf(others, count - regulars.length, luck)];
    // Both groups may run short, and a play that does not get past its minimum is left out.
    if (players.length <= todays.minPlaces) continue;

    const staffId = crewOf(store).deskId;
    // The later spreads win: the shifted time and the new id replace those of today's play. It is
    // placed a week ahead of its day, then seated, confirmed, begun and signed in that order, each
    // step building on the one before.
    const play = backdated(luck.moment(day, 10, 17) - 7 * DAY, () =>
      placePlay({ ...todays, ...time, id, state: 'confirmed', holdsCourts: 'always', createdBy: staffId }),
    );
    const seats = seat(store, day, play, players, luck);
    backdated(countMomentOf(play), () => logOperation('play', play.id, 'play.confirm'));
    backdated(play.startsAt, () => beginPlay(play, staffId));
    takeRoll(play, seats, staffId, luck);
    // Finishing frees its courts, so that waits until the day's bookings are made.
    at(play.endsAt + 6 * MINUTE, () => finishPlay(play, staffId));
  }
}
