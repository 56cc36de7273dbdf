import { MINUTE, now } from '../../core/clock.ts';
import type { Order } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { isMatched, isSettled, offerOf, takesSignups } from './places.ts';
import { offers, type Enrollment, type Offer } from './records.ts';
import { serveQueue } from './signups.ts';

/** Only a session with a waitlist takes sign-ups when it is full, so only there can a buyer turn up. */
function obstacleTo(seller: Enrollment): string | null {
  const { session } = seller;
  if (!isSettled(seller)) return '当前订单状态不能代卖';
  if (!session.takesWaitlist) return '本场不支持代卖';
  if (session.startsAt <= now() || !takesSignups(session)) return '本场已开始，不能代卖';
  return offerOf(seller) ? '该名额已在代卖中' : null;
}

export function offerPlace(seller: Enrollment, cutoffMinutes: number): Offer {
  const obstacle = obstacleTo(seller);
  if (obstacle) refuse(obstacle);
  const until = seller.session.startsAt - Math.max(0, cutoffMinutes) * MINUTE;
  if (until <= now()) refuse('代卖截止时间已过，请重新选择');
  const offer = offers.add({ seller, createdAt: now(), until, withdrawn: false });
  serveQueue(seller.session);
  return offer;
}

export function withdrawOffer(offer: Offer): void {
  if (offerOf(offer.seller) !== offer) refuse('代卖已结束');
  if (isMatched(offer)) refuse('已有人接手，不能取消代卖');
  offer.withdrawn = true;
}

export function resaleToWire({ detail: seller }: Order<Enrollment>) {
  const offer = offerOf(seller);
  return {
    can_transfer: obstacleTo(seller) === null,
    transfer: offer && { alternate_id: offer.id, matched: isMatched(offer) },
  };
}
