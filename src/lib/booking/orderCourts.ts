import { withSalesInvite } from '@/lib/session/invites';

import { bookSpace } from './api';
import type { CourtDraft } from './courtDay';
import { bookingList, latestCancelTime } from './selection';

/** Answers the order to pay. */
export async function orderCourts(stadiumId: number, draft: CourtDraft): Promise<number> {
  const { day, grid, picks } = draft;
  const place = { type: 'venue', stadiumId, id: stadiumId } as const;
  const { orderId } = await withSalesInvite(place, true, (inviteToken) => {
    const options = { latestCancelTime: latestCancelTime(grid), inviteToken };
    return bookSpace(stadiumId, day, bookingList(picks), options);
  });
  if (orderId <= 0) throw new Error('下单失败');
  return orderId;
}
