import { MINUTE, now } from '../../core/clock.ts';
import { openRefundOf, type Order } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { isMatched, offerOf } from './places.ts';
import { offers, type Offer, type Signup } from './records.ts';
import { serveQueue } from './signups.ts';

/** Only a session with a waitlist takes sign-ups when it is full, so only there can a buyer turn up. */
function obstacleTo(order: Order<Signup>): string | null {
  const { takesWaitlist, startsAt } = order.detail.session;
  if (order.state !== 'paid' || openRefundOf(order)) return '当前订单状态不能代卖';
  if (!takesWaitlist) return '本场不支持代卖';
  if (startsAt <= now()) return '本场已开始，不能代卖';
  return offerOf(order) ? '该名额已在代卖中' : null;
}

export function offerPlace(order: Order<Signup>, cutoffMinutes: number): void {
  const obstacle = obstacleTo(order);
  if (obstacle) refuse(obstacle);
  const { session } = order.detail;
  const until = session.startsAt - Math.max(0, cutoffMinutes) * MINUTE;
  if (until <= now()) refuse('代卖截止时间已过，请重新选择');
  offers.add({ order, until, withdrawn: false });
  serveQueue(session);
}

export function withdrawOffer(offer: Offer): void {
  if (offerOf(offer.order) !== offer) refuse('代卖已结束');
  if (isMatched(offer)) refuse('已有人接手，不能取消代卖');
  offer.withdrawn = true;
}

export function resaleToWire(order: Order<Signup>) {
  const offer = offerOf(order);
  return {
    can_transfer: obstacleTo(order) === null,
    transfer: offer && { alternate_id: offer.id, matched: isMatched(offer) },
  };
}
