// The desk books for a member: any day, any number of cells, also on courts that are not let online.
import { DAY, MINUTE, now } from '../../core/clock.ts';
import { newBatchId, type Order } from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import type { MemberFile } from '../../core/memberFiles.ts';
import { courtPurchase, placeCourtOrder, type CourtRequest } from '../../platform/booking/booking.ts';
import type { Purchase } from '../../platform/cards/paying.ts';
import type { Picked } from './slots.ts';

const DESK_PAY_WINDOW = 30 * MINUTE;
const BATCH_PAY_WINDOW = DAY;
const LATE_ARRIVAL = 15 * MINUTE;

/** Until when the courts are kept for somebody who will pay at the store. */
export const arrivalDeadline = ({ period }: Pick<Order, 'period'>) =>
  Math.max((period?.startsAt ?? 0) + LATE_ARRIVAL, now() + DESK_PAY_WINDOW);

interface DeskBooking extends Picked, Pick<CourtRequest, 'id' | 'remark' | 'paysAtStore' | 'batchId'> {
  file: MemberFile;
  staffId: number;
}

export const purchaseOf = (
  { file, storeId, cells }: Picked & { file: MemberFile },
  day: string,
): Purchase => ({
  kind: 'space',
  memberId: file.memberId,
  storeId,
  coupon: null,
  ...courtPurchase(storeId, day, cells),
});

/** Unchecked. */
export function placeDeskOrder(booking: DeskBooking, day: string) {
  const { file, staffId, ...request } = booking;
  const { batchId, paysAtStore } = request;
  const window = batchId ? BATCH_PAY_WINDOW : DESK_PAY_WINDOW;
  const order = placeCourtOrder({
    ...request,
    day,
    memberId: file.memberId,
    createdBy: staffId,
    credit: { advisorId: file.advisorId, channelId: file.channelId },
    payBy: paysAtStore ? arrivalDeadline(purchaseOf(booking, day)) : now() + window,
  });
  logOperation('order', order.id, 'space.book', { staffId, batch: !!batchId, arrivalPay: !!paysAtStore });
  return order;
}

/** An order a day, unchecked. */
export function placeWeeklyOrders(booking: DeskBooking, days: string[]) {
  const batchId = newBatchId();
  return days.map((day) => placeDeskOrder({ ...booking, batchId }, day));
}
