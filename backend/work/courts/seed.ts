// The desk's bookings lie beyond the week that members can book, and its locks where nobody plays.
import { BUSINESS, CROWD, PEOPLE, STORE } from '../../core/cast.ts';
import { backdated, DAY, MINUTE, now, today } from '../../core/clock.ts';
import { openMemberFile } from '../../core/memberFiles.ts';
import { staffOf } from '../../core/staff.ts';
import { courtIdOf } from '../../platform/booking/cast.ts';
import { courtLocks, courts, courtsOf } from '../../platform/booking/records.ts';
import { placeDeskOrder, placeWeeklyOrders } from './booking.ts';
import { DESK_ORDER, LIGHT } from './cast.ts';
import { lights, switchLight } from './lights.ts';
import { obstacleTo } from './slots.ts';

const storeId = STORE.chaoyang;

const deskId = () => staffOf(PEOPLE.academic, BUSINESS.chenguang).id;

/**
 * Cells count time in minutes from midnight, so hour 13 becomes 780, and `number` picks a court
 * within this one store.
 */
const hoursOn = (number: number, ...hours: number[]) => ({
  storeId,
  cells: hours.map((hour) => ({ court: courts.need(courtIdOf(storeId, number)), time: hour * 60 })),
});

function seedLights(): void {
  // The fields that the dark lights share; each `add` spreads them into an object of its own, so
  // switching one light leaves the others alone.
  const dark = { device: 'prompt', isOn: false, offAt: null, switchedAt: now() - DAY } as const;
  for (const court of [...courtsOf(storeId).slice(0, 7), ...courtsOf(STORE.haidian)]) {
    lights.add({
      ...dark,
      id: court.id,
      name: `${court.name}照明`,
      storeId: court.storeId,
      courtId: court.id,
    });
  }
  lights.add({ ...dark, id: LIGHT.walkway, name: '步道照明', storeId, courtId: null });
  // `need` looks these lights up by id, so they must have been added above.
  lights.need(LIGHT.slow).device = 'slow';
  backdated(now() - 12 * MINUTE, () => switchLight(lights.need(LIGHT.countingDown), true, 90));
  backdated(now() - 47 * MINUTE, () => switchLight(lights.need(LIGHT.on), true));
}

function seedLocks(): void {
  const picked = hoursOn(7, 13);
  for (const day of [today(), today(1), today(8)]) {
    // `past` lets today's 13:00 be locked even when the seed runs in the afternoon. A day on which
    // the cell is already held is skipped.
    if (obstacleTo(picked, day, { past: true })) continue;
    for (const cell of picked.cells) courtLocks.add({ day, cell, remark: '场地清洗保养', staffId: deskId() });
  }
}

function seedBookings(): void {
  const bookingOf = (customer: number) => ({
    file: openMemberFile(CROWD[customer]?.id ?? 0, storeId),
    staffId: deskId(),
  });
  backdated(now() - 95 * MINUTE, () => {
    // Court 7 at minute 420. The lock on that court eight days ahead is at 780, so the two do not
    // meet.
    const early = { ...hoursOn(7, 7), ...bookingOf(30), remark: '电话预订，到店付现金' };
    placeDeskOrder({ ...early, id: DESK_ORDER.paysOnArrival, paysAtStore: true }, today(8));
  });
  backdated(now() - 40 * MINUTE, () => {
    const weekly = { ...hoursOn(9, 7, 8), ...bookingOf(14), remark: '晨练固定场，下午来前台结清' };
    // The days are seven apart, so the cells at 420 and 480 fall on the same weekday three times.
    placeWeeklyOrders(
      weekly,
      [9, 16, 23].map((days) => today(days)),
    );
  });
}

export function seedCourtDesk(): void {
  seedLights();
  // Locks go in before bookings: `seedLocks` silently skips a day whose cell is held.
  seedLocks();
  seedBookings();
}
