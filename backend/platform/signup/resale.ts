import { MINUTE, now } from '../../core/clock.ts';
import { cancelOrder, type Order } from '../../core/ledger.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { refuse } from '../../core/refusal.ts';
import { enrolledIn, isMatched, isSettled, isUpcoming, offerOf } from './places.ts';
import { enrollments, offers, orderOf, type Enrollment, type Offer } from './records.ts';
import { serveQueue, titleOf } from './signups.ts';

/** Only a session with a waitlist takes sign-ups when it is full, so only there can a buyer turn up. */
function obstacleTo(seller: Enrollment): string | null {
  const { session } = seller;
  if (!isSettled(seller)) return '当前订单状态不能代卖';
  if (!session.takesWaitlist) return '本场不支持代卖';
  if (!isUpcoming(session)) return '本场已开始，不能代卖';
  return offerOf(seller) ? '该名额已在代卖中' : null;
}

export function offerPlace(seller: Enrollment, cutoffMinutes: number): Offer {
  const obstacle = obstacleTo(seller);
  if (obstacle) refuse(obstacle);
  const until = seller.session.startsAt - Math.max(0, cutoffMinutes) * MINUTE;
  if (until <= now()) refuse('转让截止时间已过，请重新选择');
  const offer = offers.add({ seller, createdAt: now(), until, withdrawn: false });
  serveQueue(seller.session);
  return offer;
}

export function withdrawOffer(offer: Offer): void {
  // A member whose first answer was lost asks again.
  if (offer.withdrawn) return;
  if (offerOf(offer.seller) !== offer) refuse('代卖已结束');
  if (isMatched(offer)) refuse('已有人接手，不能取消代卖');
  offer.withdrawn = true;
}

export const buyerOf = (offer: Offer) =>
  enrolledIn(offer.seller.session).find((buyer) => buyer.offer === offer);

/** Staff may withdraw an offer until it is paid for. A buyer who came from the queue has their turn in it again. */
export function takeBackOffer(seller: Enrollment): void {
  const offer = offerOf(seller) ?? refuse('该名额没有在转让中');
  const buyer = buyerOf(offer);
  const order = buyer && orderOf(buyer);
  offer.withdrawn = true;
  if (!buyer || !order) return;
  const { session, wait } = buyer;
  if (wait) {
    enrollments.update(buyer, { state: 'waiting', orderId: null, offer: null });
    Object.assign(wait, { servedAt: null, cardFault: '' });
  }
  cancelOrder(order);
  notifyMember(buyer.memberId, {
    title: '名额转让已撤回',
    content: `${titleOf(session)}的名额不再转让，${wait ? '你已回到候补队列' : '待支付订单已取消'}。`,
  });
  serveQueue(session);
}

export function resaleToWire({ detail: seller }: Order<Enrollment>) {
  const offer = offerOf(seller);
  return {
    can_transfer: obstacleTo(seller) === null,
    transfer: offer && { alternate_id: offer.id, matched: isMatched(offer) },
  };
}
