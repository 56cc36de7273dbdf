/*
 * Fills the coming days of each store with paid orders from the crowd, denser at peak times and
 * thinner further ahead. fillDay goes through the online courts hour by hour and lets scattered
 * numbers decide on booking, length, member and time of payment. It places orders unchecked, so it
 * keeps its own set of taken cells, which starts from holdersOf. Whatever else needs cells must
 * therefore be seeded earlier.
 */
import { CROWD, STORE } from '../../core/cast.ts';
import { backdated, momentOf, today } from '../../core/clock.ts';
import { payOrder } from '../../core/ledger.ts';
import { scatter } from '../../core/scatter.ts';
import { paidBefore } from '../payment/seeding.ts';
import { placeCourtOrder } from './booking.ts';
import { courtIdOf, KEPT_FREE } from './cast.ts';
import { COURT_DAYS, cellKey, cellsSharing, holdersOf, isPeak, onlineCourtsOf, timesOf } from './cells.ts';
import { courtTerms, type Cell } from './records.ts';

const MOST_FILLED = 6;

/**
 * Goes by the full hour, so on a grid of half hours 19:30 is kept free along with 19:00.
 */
const isKeptFree = ({ court, time }: Cell) =>
  court.id <= courtIdOf(court.storeId, KEPT_FREE.courts) &&
  KEPT_FREE.hours.some((hour) => hour === Math.floor(time / 60));

function fillDay(storeId: number, daysAhead: number) {
  const terms = courtTerms.need(storeId);
  const day = today(daysAhead);
  const times = timesOf(terms);
  const taken = new Set(holdersOf(storeId, day).keys());
  const courts = onlineCourtsOf(storeId);
  // A hall with many courts does not have more visitors because of that.
  const share = Math.min(1, MOST_FILLED / courts.length);

  for (const court of courts) {
    for (const start of times.filter((time) => time % 60 === 0)) {
      // No two starts share a seed: day and hour together add at most 6 * 29 + 23 = 197, less than
      // the 211 between courts. The fractions added below give each further decision its own draw.
      const seed = court.id * 211 + daysAhead * 29 + start / 60;
      // With 20 courts the share is 6 / 20 = 0.3, so a peak hour four days ahead has a demand of
      // 0.25 * 0.3 * 0.5 = 0.0375.
      const demand = (isPeak(day, start) ? 0.25 : 0.06) * share * (1 - daysAhead / 8);
      if (scatter(seed) >= demand) continue;

      const end = start + (scatter(seed + 0.25) < 0.3 ? 60 : 120);
      // Closing time cuts a visit short: two hours from 21:00 in a store that closes at 22:00
      // leave one hour, which is dropped if it falls below minCells.
      const cells = times.filter((time) => start <= time && time < end).map((time) => ({ court, time }));
      const member = CROWD[Math.floor(scatter(seed + 0.5) * CROWD.length)];
      // Courts on the same floor count too, or an order for the full court would use up hours kept
      // free on a half court.
      const isInTheWay = (cell: Cell) =>
        taken.has(cellKey(cell)) || [cell, ...cellsSharing(cell)].some(isKeptFree);
      if (!member || cells.length < terms.minCells || cells.some(isInTheWay)) continue;

      // Marks the neighbours' cells as well, since the set is not read again from the orders.
      for (const cell of [...cells, ...cells.flatMap(cellsSharing)]) taken.add(cellKey(cell));
      backdated(paidBefore(momentOf(day, start), seed + 0.75), () =>
        payOrder(placeCourtOrder({ memberId: member.id, storeId, day, cells }), { method: 'wechat' }),
      );
    }
  }
}

/** Other members' bookings of the coming week: most in the evenings and at weekends, fewer further ahead. */
export function seedCrowd(): void {
  for (const storeId of Object.values(STORE)) {
    for (let daysAhead = 0; daysAhead < COURT_DAYS; daysAhead += 1) fillDay(storeId, daysAhead);
  }
}
