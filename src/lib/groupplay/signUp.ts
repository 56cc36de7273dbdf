/*
 * Books a store's play, or a waitlist place, with an invite token obtained for that play.
 */
import { withSalesInvite } from '@/lib/session/invites';

import { bookMerchantGroupPlay } from './api';
import type { GroupPlayBooking } from './types';

/** Answers the order of the place, or 0 without one. */
export async function signUpForPlay(booking: GroupPlayBooking): Promise<number> {
  const { stadiumId, playId, isAlternate } = booking;
  const play = { type: 'group-play', stadiumId, id: playId } as const;
  // `inviteToken` follows the spread, so it replaces one that the booking already carries.
  const { orderId } = await withSalesInvite(play, !isAlternate, (inviteToken) =>
    bookMerchantGroupPlay({ ...booking, inviteToken }),
  );
  return orderId;
}
