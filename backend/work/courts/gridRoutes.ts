/*
 * Serves the grid of courts and hours: the courts themselves, a day's slots, the booking behind
 * one slot, and the locking and unlocking of cells. Each route settles the staff member's rights
 * first and then resolves the slots within them. A lock is a row of its own for one day and one
 * cell, while bookings and locks are both found through the day's holders. Checks come before the
 * first change, so a refused request leaves the locks as they were.
 */
import { isDay } from '../../core/clock.ts';
import { amountDue } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { storeIdsOf } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { requireStaff, requireStore } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { cellKey, holdersOf } from '../../platform/booking/cells.ts';
import { courtLocks, courtsOf, type CourtLock } from '../../platform/booking/records.ts';
import { orderStatusOf } from '../finance/orderWire.ts';
import { requireLocker, requireReader } from './access.ts';
import { memberOf, resourcesOf } from './orderWire.ts';
import { canCancel } from './refunding.ts';
import { cellsNamed, checkFree, obstacleTo, slotIdOf, slotNamed, weeklyDays } from './slots.ts';
import { slotsToWire } from './slotWire.ts';

const IN_SERVICE = 1;
const OUT_OF_SERVICE = 2;

/** As many as the app can count before it asks. */
const MOST_LOCKED_DAYS = 367;

const dayIn = (call: Call) => (isDay(call.text('date')) ? call.text('date') : refuse('日期格式不正确'));

/**
 * A holder with `through` set counts as nobody here. Such a cell shows no order in its detail and
 * cannot be unlocked by itself.
 */
function ownHolderOf({ day, cell }: Pick<CourtLock, 'day' | 'cell'>) {
  const holder = holdersOf(cell.court.storeId, day).get(cellKey(cell));
  return holder?.through ? undefined : holder;
}

/**
 * Does what both lock routes share: rights, cells and a remark that is required and cut to 255
 * characters. Nothing is locked until the caller runs `lockOn`, which adds rows without looking,
 * so the caller must check the day first.
 */
function locking(call: Call) {
  const acting = requireLocker(call);
  const picked = cellsNamed(acting, call);
  const remark = call.text('remark').trim().slice(0, 255) || refuse('请填写锁定备注');
  const lockOn = (day: string) =>
    picked.cells.map((cell) => {
      courtLocks.add({ day, cell, remark, staffId: acting.staff.id });
      return { id: slotIdOf(day, cell) };
    });
  return { picked, lockOn };
}

export const gridRoutes: Routes = {
  'GET /api/spaces'(call) {
    const { staff, storeIds } = requireStaff(call);
    // Without a `stadiumId` the answer covers all the stores of the staff member.
    return (call.has('stadiumId') ? storeIds : storeIdsOf(staff)).flatMap((stadiumId) => {
      const status = stores.need(stadiumId).closed ? OUT_OF_SERVICE : IN_SERVICE;
      // The sequence starts again at 1 in each store.
      return courtsOf(stadiumId).map(({ id, name }, index) => ({
        id,
        name,
        status,
        sequence: index + 1,
        stadiumId,
      }));
    });
  },

  'GET /api/spaces/availability': (call) =>
    slotsToWire(requireStore(requireStaff(call), call.int('stadiumId')).id, dayIn(call)),

  'GET /api/spaces/resources/:id/detail'(call) {
    const acting = requireReader(call);
    const slot = slotNamed(acting, call.text('id'));
    const resource = { date: slot.day, stadiumId: slot.cell.court.storeId };
    const holder = ownHolderOf(slot);
    // A free or locked cell answers with its place and date only, without order or member.
    if (holder?.kind !== 'booking') return { resource, canCancel: false, relatedResources: [] };
    const { order } = holder;
    return {
      resource,
      order: { id: order.id, status: orderStatusOf(order), cashAmount: amountDue(order) },
      member: memberOf(order, acting),
      canCancel: canCancel(order),
      relatedResources: resourcesOf(order),
    };
  },

  'POST /api/spaces/lock'(call) {
    const { picked, lockOn } = locking(call);
    // The whole pick is checked before any cell is locked, so one taken cell leaves none of them
    // locked.
    checkFree(picked, dayIn(call));
    lockOn(dayIn(call));
  },

  'POST /api/spaces/lock-batch'(call) {
    const { picked, lockOn } = locking(call);
    const dates = weeklyDays(call, MOST_LOCKED_DAYS);
    // A date is skipped whole if any picked cell is taken: two cells on three dates, with one cell
    // taken on the second, give four locks. An empty obstacle becomes `undefined`, which marks the
    // date as free.
    const results = dates.map((date) => ({ date, error: obstacleTo(picked, date) || undefined }));
    return { dates, results, locked: results.flatMap(({ date, error }) => (error ? [] : lockOn(date))) };
  },

  'POST /api/spaces/unlock'(call) {
    const acting = requireLocker(call);
    // All ids are looked up before the first lock is removed, so one wrong slot leaves every lock
    // in place.
    const lockIds = call.list('resourceIds').map((id) => {
      const holder = ownHolderOf(slotNamed(acting, id));
      return holder?.kind === 'lock' ? holder.id : refuse('该时段已不是锁定状态，请刷新后查看');
    });
    for (const id of lockIds) courtLocks.remove(id);
  },
};
