// The platform calls a wait for a place and a place on offer both "alternates", whatever the place is in.

import type { ChangeOptions } from '@/lib/http/change';
import { http } from '@/lib/http/client';

export const ALTERNATE_CATEGORY = { course: 1, court: 2, play: 3 } as const;

type Seen = Pick<ChangeOptions, 'seenIn' | 'seenAt'>;

/** Offers a booked seat to the waitlist, until so many minutes before the start. `seen` says where it shows. */
export async function createTransfer(
  stadiumId: number,
  category: number,
  orderId: number,
  latestCancelMinutes: number,
  seen: Seen,
): Promise<void> {
  const body = {
    stadium_id: stadiumId,
    alternate_category: category,
    order_id: orderId,
    latest_cancel_time: latestCancelMinutes,
  };
  await http.post('/v1/platform/alternate_cancel/add', body, seen);
}

/** Leaves a waitlist, with a refund if it was paid for. */
export async function cancelAlternate(
  stadiumId: number,
  alternateId: number,
  options: ChangeOptions,
  remark = '',
): Promise<void> {
  const body = { stadium_id: stadiumId, alternate_id: alternateId, remark };
  await http.post('/v1/platform/alternate/cancel', body, options);
}

/** Takes a seat back that is on offer. That gives no money back, so it may arrive twice. */
export const withdrawSeat = (stadiumId: number, alternateId: number, seen: Seen, remark?: string) =>
  cancelAlternate(
    stadiumId,
    alternateId,
    { ...seen, repeatable: true, sets: `alternate ${alternateId}` },
    remark,
  );
