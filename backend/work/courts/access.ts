import { orders } from '../../core/ledger.ts';
import { storeIdsOf } from '../../core/staff.ts';
import { hasRight, requireRight, type Post } from '../../http/rights.ts';
import type { Call } from '../../http/subject.ts';
import { courtOrders, type CourtOrder } from '../../platform/booking/records.ts';

export const requireBooker = (call: Call) =>
  requireRight(call, 'space_booking.create', 'space:book', 'space:order:create');

export const requireLocker = (call: Call) => requireRight(call, 'space_locks.space_lock', 'space:lock');

export const requireCanceller = (call: Call) =>
  requireRight(call, 'space_orders.space_cancel', 'space:cancel');

export const requireRefunder = (call: Call) => requireRight(call, 'refunds.refund', 'finance:refund:refund');

export const mayHoldForArrival = (post: Post) => hasRight(post, 'space_booking.arrival_pay', 'space:cancel');

/** Whoever works with the courts may read a booking that they meet on the grid. */
export const requireReader = (call: Call) =>
  requireRight(
    call,
    'space_orders.pay space_booking.view space_booking.create /space-orders /space-grid',
    'space:order:view',
    'space:book',
    'space:order:create',
  );

/** The booking of the path's `id`, in any of the caller's stores. */
export const courtOrderNamed = (call: Call, { staff }: Post) =>
  orders.need(
    call.int('id'),
    (order) => courtOrders.is(order) && storeIdsOf(staff).includes(order.storeId),
  ) as CourtOrder;
