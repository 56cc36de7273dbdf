// The platform calls a wait for a place and a place on offer both "alternates", whatever the place is in.

import { http } from '@/lib/http/client';
import { SEEN_IN_ORDERS } from '@/lib/orders/seen';

export const ALTERNATE_CATEGORY = { course: 1, court: 2, play: 3 } as const;

/** Offers a booked seat to the waitlist, until so many minutes before the start. */
export async function createTransfer(
  stadiumId: number,
  category: number,
  orderId: number,
  latestCancelMinutes: number,
): Promise<void> {
  const body = {
    stadium_id: stadiumId,
    alternate_category: category,
    order_id: orderId,
    latest_cancel_time: latestCancelMinutes,
  };
  // Only the order itself tells that its place is on offer, not the list.
  const seen = { ...SEEN_IN_ORDERS, seenAt: `/orders/${orderId}` } as const;
  await http.post('/v1/platform/alternate_cancel/add', body, seen);
}

/** Leaves a waitlist, or withdraws a seat on offer. */
export async function cancelAlternate(stadiumId: number, alternateId: number, remark = ''): Promise<void> {
  const body = { stadium_id: stadiumId, alternate_id: alternateId, remark };
  await http.post('/v1/platform/alternate/cancel', body, {
    repeatable: true,
    sets: `alternate ${alternateId}`,
  });
}
