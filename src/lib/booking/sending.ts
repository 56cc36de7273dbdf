import { sendOnce } from '@/lib/http/sendOnce';
import { withSalesInvite } from '@/lib/session/invites';

import { bookSpace, getSpaceResources } from './api';
import type { CourtDraft } from './courtDay';
import { bookingList, latestCancelTime } from './selection';

/** Whose reply was lost finds the order at its first cell, which was free until then. */
async function findOrder(stadiumId: number, { day, picks: [first] }: CourtDraft) {
  const { spaces } = await getSpaceResources(stadiumId, day);
  return spaces
    .find(({ spaceId }) => spaceId === first?.spaceId)
    ?.cells.find((cell) => cell.timeMinutes === first?.timeMinutes && cell.mine && cell.orderId > 0);
}

/** Answers the order to pay. */
export async function orderCourts(stadiumId: number, draft: CourtDraft): Promise<number> {
  const { day, grid, picks } = draft;
  const place = { type: 'venue', stadiumId, id: stadiumId } as const;
  const { orderId } = await withSalesInvite(place, true, (inviteToken) => {
    const options = { latestCancelTime: latestCancelTime(grid), inviteToken };
    return sendOnce(
      () => bookSpace(stadiumId, day, bookingList(picks), options),
      () => findOrder(stadiumId, draft),
    );
  });
  if (orderId <= 0) throw new Error('下单失败');
  return orderId;
}
