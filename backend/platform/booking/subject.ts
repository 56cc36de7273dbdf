/*
 * Shows a store's courts for one day and takes bookings for them, and hooks the seeds into the
 * program. courtDay gives each cell a resource id, and book expects that id back beside the court
 * and time it stands for. The rules of booking are left to bookCourts; here the request is only
 * read and the answer put into wire names.
 */
import { isDay } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { optionalMember, requireMember } from '../../http/signIn.ts';
import type { Call, Subject } from '../../http/subject.ts';
import { creditOfInvite } from '../share/invites.ts';
import { bookCourts } from './booking.ts';
import { cellKey, holdersOf, priceOf, resourceIdOf, timesOf } from './cells.ts';
import { courts, courtsOf, courtTerms, type CourtTerms } from './records.ts';
import { seedBooking } from './seed.ts';
import { seedCrowd } from './seedCrowd.ts';

/**
 * The states of a cell on the wire. A cell of an offline court counts as held even when nobody has
 * it.
 */
const FREE = 1;
const HELD = 2;

/**
 * Opening, closing and duration are in minutes, the cancel time in hours, and the limits in cells.
 */
const termsOnWire = (terms: CourtTerms) => ({
  start_time: terms.opensAt,
  end_time: terms.closesAt,
  duration: terms.cellLength,
  online_min_time: terms.minCells,
  online_max_time: terms.maxCells,
  member_online_max_time: terms.memberMaxCells,
  open_member_setting: terms.memberMaxCells > 0 ? 1 : 0,
  online_cancel_time: terms.cancelHours,
  online_notice: terms.notice,
});

function courtDay(call: Call) {
  // Signing in is optional here. Without it the id is undefined, which equals no order's member,
  // so no cell is marked as the caller's own.
  const memberId = optionalMember(call)?.id;
  const store = stores.need(call.int('stadium_id'));
  const day = call.text('date');
  if (!isDay(day)) refuse('日期格式不正确');
  const terms = courtTerms.get(store.id);
  // Such a store gets empty lists and no `setting`, instead of a refusal.
  if (!terms || store.closed) return { spaces: [], resources: [] };

  const holders = holdersOf(store.id, day);
  const all = courtsOf(store.id);
  return {
    spaces: all.map(({ id, name, online }) => ({
      space_id: id,
      space_name: name,
      online_status: online ? 1 : 0,
    })),
    resources: all.map((court) =>
      timesOf(terms).map((time) => {
        const cell = { court, time };
        // A member's order on a court also holds the cells of its floor neighbours. Those show as
        // held but without `mine`, which goes only to the cells that were really booked.
        const holder = holders.get(cellKey(cell));
        return {
          id: resourceIdOf(day, cell),
          time,
          worth: priceOf(terms, day, cell),
          status: holder || !court.online ? HELD : FREE,
          ...(holder?.kind === 'booking' &&
            !holder.through &&
            holder.order.memberId === memberId && { mine: 1, order_id: holder.order.id }),
        };
      }),
    ),
    setting: termsOnWire(terms),
  };
}

function book(call: Call) {
  const memberId = requireMember(call).id;
  const storeId = call.int('stadium_id');
  const day = call.text('date');
  // A court of another store gets through here if its id matches; checkFree then refuses it by its
  // storeId.
  const cells = call.records('list').map((entry) => {
    const cell = { court: courts.need(entry.int('space_id')), time: entry.int('time') };
    // The id joins day, court and minute, so a cell picked on one day does not pass with the date
    // of another. It says nothing about whether the cell is still free, which bookCourts finds
    // out.
    return entry.text('resource_id') === resourceIdOf(day, cell) ? cell : refuse('场地信息已变化，请重选');
  });
  const credit = creditOfInvite(call, { type: 'venue', stadiumId: storeId, id: storeId });
  const order = bookCourts({ memberId, storeId, day, cells, credit });
  return { order: { platform_order_id: order.id, order_no: order.no, actual_amount: order.amount } };
}

/**
 * Its seed makes the courts that courtCrowd fills, so it has to run before that one.
 */
export const booking: Subject = {
  seed: seedBooking,
  routes: {
    'GET /v1/platform/space/resources': courtDay,
    'POST /v1/platform/space/book': book,
  },
};

/** Seeded after the lessons and plays, into the cells that they leave. */
export const courtCrowd: Subject = { seed: seedCrowd };
