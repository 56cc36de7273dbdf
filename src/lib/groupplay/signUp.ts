import { ALTERNATE_CATEGORY } from '@/lib/booking/alternatesApi';
import { listWaits } from '@/lib/course/ordersApi';
import { isWaiting } from '@/lib/course/rules';
import { sendOnce } from '@/lib/http/sendOnce';
import { withSalesInvite } from '@/lib/session/invites';

import { bookMerchantGroupPlay, getGroupPlayDetail } from './api';
import type { GroupPlayBooking } from './types';

async function findPlace({ stadiumId, playId, isAlternate }: GroupPlayBooking) {
  const { myOrder, name, date, times } = await getGroupPlayDetail(playId, stadiumId);
  if (myOrder || !isAlternate) return myOrder ?? undefined;
  // A wait does not carry its play's id.
  const waits = (await listWaits(stadiumId, ALTERNATE_CATEGORY.play)).some(
    (wait) =>
      isWaiting(wait) && wait.name === name && wait.dateText === date && wait.timeText === times.join('-'),
  );
  return waits && { orderId: 0 };
}

/** Answers the order of the place, or 0 without one, also when only the reply was lost. */
export async function signUpForPlay(booking: GroupPlayBooking): Promise<number> {
  const { stadiumId, playId, isAlternate } = booking;
  const play = { type: 'group-play', stadiumId, id: playId } as const;
  const { orderId } = await withSalesInvite(play, !isAlternate, (inviteToken) =>
    sendOnce(
      () => bookMerchantGroupPlay({ ...booking, inviteToken }),
      () => findPlace(booking),
    ),
  );
  return orderId;
}
