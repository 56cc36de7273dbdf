// Who holds the places of a session. Nothing is counted ahead: all of it is read from the enrollments.

import { now } from '../../core/clock.ts';
import { openRefundOf } from '../../core/ledger.ts';
import { stores } from '../../core/stores.ts';
import { sumOf } from '../../core/sums.ts';
import {
  clockOf,
  dayOfSession,
  enrollmentsOf,
  offersIn,
  orderOf,
  type Enrollment,
  type Offer,
  type Session,
} from './records.ts';

export const takesSignups = ({ state }: Session) => state === 'open' || state === 'confirmed';

/** Once it has begun nobody can join, though staff may start it in the app only later. */
export const isUpcoming = (session: Session) => takesSignups(session) && now() < session.startsAt;

/** An order that has yet to be paid holds its seats too. */
export const enrolledIn = (session: Session) =>
  enrollmentsOf(session).filter(({ state }) => state === 'enrolled');

export const enrollmentOf = (session: Session, memberId?: number, traineeId: number | null = null) =>
  enrolledIn(session).find((held) => held.memberId === memberId && held.traineeId === traineeId);

/** Its seats are the member's for good: they owe nothing, and have asked for nothing back. */
export function isSettled(enrollment: Enrollment): boolean {
  const order = orderOf(enrollment);
  return enrollment.state === 'enrolled' && (!order || (order.state === 'paid' && !openRefundOf(order)));
}

/** Who counts as signed up. A place that is changing hands has two enrollments, and counts once. */
export const placedIn = (session: Session) =>
  enrolledIn(session).filter(({ offer, trial }) => offer?.seller.state !== 'enrolled' && !trial?.extra);

export const takenOf = (session: Session) => sumOf(placedIn(session), ({ seats }) => seats);

export const freeOf = (session: Session) => Math.max(0, session.places - takenOf(session));

/** Whether somebody can still be asked to join. */
export const hasVacancy = (session: Session) => isUpcoming(session) && freeOf(session) > 0;

export const isMatched = (offer: Offer) =>
  enrolledIn(offer.seller.session).some((buyer) => buyer.offer === offer);

const isStanding = (offer: Offer) =>
  !offer.withdrawn && isSettled(offer.seller) && (now() < offer.until || isMatched(offer));

export const standingOffersIn = (session: Session) => offersIn(session).filter(isStanding);

export const offerOf = (enrollment: Enrollment) =>
  standingOffersIn(enrollment.session).find(({ seller }) => seller === enrollment);

/** Where so many seats would go: to free places first, then to the oldest offer. Null when there is neither. */
export function vacancyOf(session: Session, seats = 1): { offer: Offer | null } | null {
  if (freeOf(session) >= seats) return { offer: null };
  const offer = standingOffersIn(session).find((open) => open.seller.seats >= seats && !isMatched(open));
  return offer ? { offer } : null;
}

/** The waitlist, first come first served. Those who got no place by their cut-off are no longer in it. */
export const queueOf = (session: Session) =>
  enrollmentsOf(session).filter(({ state, wait }) => state === 'waiting' && now() < (wait?.cutoff ?? 0));

/** What its share page tells anybody with the link. */
export const previewRowsOf = (session: Session): [label: string, value: string][] => [
  ['时间', `${dayOfSession(session)} ${clockOf(session).join('-')}`],
  ['场馆', stores.need(session.storeId).name],
  ['报名', `${takenOf(session)}/${session.places} 人`],
];
