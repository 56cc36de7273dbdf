import { ALTERNATE_CATEGORY } from '@/lib/booking/alternatesApi';
import { listWaits } from '@/lib/course/ordersApi';
import { isWaiting } from '@/lib/course/rules';
import { sendOnce } from '@/lib/http/sendOnce';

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
export const signUpForPlay = async (booking: GroupPlayBooking) =>
  (
    await sendOnce(
      () => bookMerchantGroupPlay(booking),
      () => findPlace(booking),
    )
  ).orderId;
