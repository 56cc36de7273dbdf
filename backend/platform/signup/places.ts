// Who holds the places of a session. All of it is read from the ledger.

import { now } from '../../core/clock.ts';
import { isLive, openRefundOf, orders, type MemberOrder, type Order } from '../../core/ledger.ts';
import { offers, waiters, type Offer, type Session, type Signup } from './records.ts';

const isFor =
  (session: Session) =>
  (order: Order): order is MemberOrder<Signup> =>
    order.kind === session.kind && (order as Order<Signup>).detail.session === session;

export const liveOrdersOf = (session: Session) => orders.where(isLive).filter(isFor(session));

export const liveOrderOf = (session: Session, memberId?: number) =>
  liveOrdersOf(session).find((order) => order.memberId === memberId);

/** A place that is changing hands has two orders, and counts once. */
export const takenOf = (session: Session) =>
  liveOrdersOf(session).filter(({ detail }) => !(detail.offer && isLive(detail.offer.order))).length;

export const freeOf = (session: Session) => Math.max(0, session.places - takenOf(session));

export const isMatched = (offer: Offer) =>
  liveOrdersOf(offer.order.detail.session).some(({ detail }) => detail.offer === offer);

const isStanding = (offer: Offer) =>
  !offer.withdrawn &&
  offer.order.state === 'paid' &&
  !openRefundOf(offer.order) &&
  (now() < offer.until || isMatched(offer));

export const offerOf = (order: Order) => offers.find((offer) => offer.order === order && isStanding(offer));

/** Where the next sign-up would go: a free place first, then the oldest offer. Null when there is neither. */
export function vacancyOf(session: Session): { offer: Offer | null } | null {
  if (freeOf(session) > 0) return { offer: null };
  const offer = offers.find((o) => o.order.detail.session === session && isStanding(o) && !isMatched(o));
  return offer ? { offer } : null;
}

/** First come, first. Whoever was not served by their cut-off is no longer in it. */
export const queueOf = (session: Session) =>
  waiters.where((waiter) => waiter.session === session && !waiter.outcome && now() < waiter.cutoff);
