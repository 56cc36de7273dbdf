// Court bookings of the seeded past: mostly evenings, and the daytime too at weekends.

import { backdated, HOUR, momentOf, now } from '../../core/clock.ts';
import { cancelOrder, FREE_CANCEL_HOURS, paymentOf, refundAtOnce, type Order } from '../../core/ledger.ts';
import type { Store } from '../../core/stores.ts';
import { crewOf, tradeOf } from '../../history/clubs.ts';
import { customersOf, hasJoined, type Customer } from '../../history/customers.ts';
import { later, Luck, type PastDay } from '../../history/day.ts';
import { collect, payForVisit } from '../../history/paying.ts';
import { placeCourtOrder } from '../../platform/booking/booking.ts';
import { cellKey, cellsSharing, holdersOf } from '../../platform/booking/cells.ts';
import { courtsOf, courtTerms, type Cell } from '../../platform/booking/records.ts';
import { placeDeskOrder } from './booking.ts';

/**
 * Repeats are weights: 20 fills five of the fourteen places, so it is drawn far more often than 9
 * or 10.
 */
const WEEKDAY_HOURS = [18, 18, 18, 19, 19, 20, 20, 20, 20, 20, 9, 10, 12, 16];
const WEEKEND_HOURS = [9, 10, 10, 14, 14, 15, 16, 16, 18, 18, 19, 20, 20];

const REFUND_REASONS = ['临时加班', '搭档来不了', '订错了时间', '身体不舒服'];

/** Bookings newer than this are not refunded: the recent refunds are those in `cast.ts`. */
const REFUNDS_END_AGO = 22;

interface Visit {
  store: Store;
  day: PastDay;
  customer: Customer;
  cells: Cell[];
  /**
   * One source of chance runs through all steps of a day, so an extra draw anywhere shifts the
   * draws after it.
   */
  luck: Luck;
}

/** The hours that somebody would like, on the first court that has them free; none when all are taken. */
function freeCells(store: Store, day: PastDay, luck: Luck, taken: Set<string>): Cell[] {
  const { cellLength, minCells, closesAt } = courtTerms.need(store.id);
  const start = luck.pick(day.isWeekend ? WEEKEND_HOURS : WEEKDAY_HOURS) * 60;
  // Lasts one or two hours, but no less than the store's minimum, and stops at closing time. A
  // start at 1200 with 120 minutes wanted and closing at 1260 leaves 60 minutes.
  const end = Math.min(closesAt, start + Math.max(minCells * cellLength, luck.chance(0.75) ? 120 : 60));
  const courts = courtsOf(store.id);
  // Starts at a random court among roughly the first 70 percent, so bookings spread out and some
  // courts are still left to try. With ten courts the start is 0 to 6, leaving four to ten.
  const tried = courts.slice(Math.floor(luck.next() * courts.length * 0.7));
  for (const court of tried) {
    const cells: Cell[] = [];
    // A start at or after closing yields no cells; the empty list is returned and the caller drops
    // the wish.
    for (let time = start; time < end; time += cellLength) cells.push({ court, time });
    if (!cells.some((cell) => taken.has(cellKey(cell)))) return cells;
  }
  return [];
}

function book({ store, day, customer, cells, luck }: Visit): Order {
  const { file } = customer;
  // One draw settles both how the order is placed and how it ends. Below 0.25 the desk places it,
  // as it does for courts that are not online; below 0.03, and so always at the desk, it goes to
  // `collect`; above 0.985 it is cancelled unpaid.
  const way = luck.next();
  const order =
    way < 0.25 || !cells[0]?.court.online
      ? placeDeskOrder({ storeId: store.id, cells, file, staffId: crewOf(store).deskId }, day.date)
      : placeCourtOrder({
          memberId: file.memberId,
          storeId: store.id,
          day: day.date,
          cells,
          credit: { channelId: file.channelId },
        });
  if (way > 0.985) cancelOrder(order);
  else if (way < 0.03) collect(order, way < 0.012 && store.regionId ? 'douyin' : 'meituan');
  else payForVisit(order, customer, luck);
  if (order.handIn && order.state === 'paid') order.handIn.at = order.period?.startsAt ?? null;
  return order;
}

/** They book on the day itself if it is an hour or more ahead, else the day before. Cancelled bookings are older. */
function bookingMoment({ day, luck }: Visit, startsAt: number, callsOff: boolean): number {
  // For a game at 18:00 a draw of 15:30 stands, while 17:30 is less than an hour ahead and gives
  // way to the day before.
  const sameDay = luck.moment(day, 8, 20);
  if (callsOff) return luck.moment(day, 9, 18, -2);
  return sameDay < startsAt - HOUR ? sameDay : luck.moment(day, 9, 23, -1);
}

function arrange(visit: Visit, startsAt: number): void {
  const { store, day, customer, luck } = visit;
  const { cancelHours } = courtTerms.need(store.id);
  const callsOff = day.ago > REFUNDS_END_AGO && luck.chance(0.015);
  // Inside the callback the clock stands at the booking moment, so `now()` below means the time of
  // booking.
  backdated(bookingMoment(visit, startsAt, callsOff), () => {
    // Nothing is booked for a customer who had not joined by then, though the cells stay marked as
    // taken for the day.
    if (!hasJoined(customer)) return;
    const order = book(visit);
    if (!callsOff || order.createdBy || !paymentOf(order)) return;
    // The refund comes three hours after booking, or at the last moment for free cancelling if
    // that is earlier. With a limit of 24 hours and a game at 18:00, a booking made at 10:00 two
    // days before is refunded at 13:00 that day.
    later(Math.min(now() + 3 * HOUR, startsAt - Math.max(FREE_CANCEL_HOURS, cancelHours) * HOUR), () => {
      refundAtOnce(order, luck.pick(REFUND_REASONS));
      customer.left = null;
    });
  });
}

export function pastDay(store: Store, day: PastDay): void {
  const luck = new Luck(store, day, 6);
  const customers = customersOf(store);
  // Starts from what already holds the courts that day, so these bookings fit around it.
  const taken = new Set(holdersOf(store.id, day.date).keys());
  const playing = new Set<Customer>();

  // An upper bound rather than a target. With a base of 20 and growth 1, a weekend day aims at 27
  // and a weekday at about 17.
  const wishes = luck.count(tradeOf(store).bookings * day.growth * (day.isWeekend ? 1.35 : 0.86));
  for (let wish = 0; wish < wishes; wish += 1) {
    const cells = freeCells(store, day, luck, taken);
    const customer = luck.pick(luck.chance(0.7) ? customers.courts : customers.all);
    // A wish without cells or customer is dropped, not tried again. `playing` keeps each customer
    // to one booking a day at this store.
    if (!cells[0] || !customer || playing.has(customer)) continue;
    // Cells that share space with the chosen ones are taken too, or a later wish could book the
    // same floor twice.
    for (const held of cells.flatMap((cell) => [cell, ...cellsSharing(cell)])) taken.add(cellKey(held));
    playing.add(customer);
    arrange({ store, day, customer, cells, luck }, momentOf(day.date, cells[0].time));
  }
}
