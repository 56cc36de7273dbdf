// What lessons and the stores' group plays have in common: courts, a number of places, a waitlist, and resale.

import { dayOf, endMinutesOf, hhmm, minutesOf } from '../../core/clock.ts';
import { orders, type MemberOrder } from '../../core/ledger.ts';
import { Table } from '../../core/table.ts';
import { courts } from '../booking/records.ts';

export interface Session {
  id: number;
  /** The kind of its orders. */
  kind: 'schedule' | 'group_play';
  state: 'open' | 'confirmed' | 'running' | 'completed' | 'cancelled';
  storeId: number;
  sportId: number;
  name: string;
  startsAt: number;
  endsAt: number;
  courtIds: number[];
  /** Where it is held, beside or instead of the store's courts. */
  typedPlace: string;
  holdsCourts: 'always' | 'onceEnrolled' | 'never';
  /** Cents a seat. */
  price: number;
  /** What a seat takes off a card that counts lessons. */
  unitsPerSeat: number;
  places: number;
  /** The seats that it needs to take place, counted `confirmMinutes` before its start. */
  minPlaces: number;
  confirmMinutes: number;
  takesWaitlist: boolean;
  /** Left out of members' lists; a link still leads to it. */
  hidden: boolean;
  createdBy: number | null;
}

/** A member's seats in a session, or their wait for one. It is the `detail` of its order, if it has one. */
export interface Enrollment<S extends Session = Session> {
  id: number;
  session: S;
  memberId: number;
  /** Who attends, if not the member. */
  traineeId: number | null;
  seats: number;
  /** Staff read an enrollment in a completed session as completed. */
  state: 'waiting' | 'enrolled' | 'cancelled';
  /** Null while it waits, and for a seat that is given without charge. */
  orderId: number | null;
  rollCall: { answer: 'present' | 'absent' | 'excused'; at: number } | null;
  /** A trial may cover only one half of the lesson. An `extra` one takes none of its places. */
  trial: { segment: 'first' | 'second' | 'whole'; extra?: boolean } | null;
  /** Stays when the wait is over. */
  wait: Wait | null;
  /** The offer whose place it takes over. */
  offer: Offer | null;
  remark: string;
  createdAt: number;
}

interface Wait {
  /** Charged when a place frees; without one (0) the member gets an order to pay. */
  cardId: number;
  cutoff: number;
  servedAt: number | null;
  /** Why the card was not charged after all. */
  cardFault: string;
}

/** A place that its holder wants to sell on. It stays theirs until somebody else has paid for it. */
export interface Offer {
  id: number;
  seller: Enrollment;
  createdAt: number;
  until: number;
  withdrawn: boolean;
}

// The platform calls waits and offers both "alternates" and cancels them by one route, so their ids must not meet.
export const enrollments = new Table<Enrollment>('报名记录不存在');
export const offers = new Table<Offer>('代卖记录不存在', 500_001);

const keyOf = ({ kind, id }: Session) => `${kind} ${id}`;
const enrollmentsByKey = enrollments.index(({ session }) => keyOf(session));
const offersByKey = offers.index(({ seller }) => keyOf(seller.session));

/** In every state, the oldest first. */
export const enrollmentsOf = (session: Session) => enrollmentsByKey(keyOf(session));
export const enrollmentsOfMember = enrollments.index(({ memberId }) => memberId);
export const offersIn = (session: Session) => offersByKey(keyOf(session));

export const orderOf = ({ orderId }: Enrollment) =>
  orderId === null ? null : (orders.need(orderId) as MemberOrder<Enrollment>);

export const dayOfSession = (session: Pick<Session, 'startsAt'>) => dayOf(session.startsAt);

/** Its start and end as "HH:MM". */
export const clockOf = ({ startsAt, endsAt }: Pick<Session, 'startsAt' | 'endsAt'>): [string, string] => [
  hhmm(minutesOf(startsAt)),
  hhmm(endMinutesOf(endsAt)),
];

export const courtNamesOf = ({ courtIds, typedPlace }: Session) =>
  [...courtIds.map((id) => courts.need(id).name), typedPlace].filter(Boolean);

export const SIGN_STATUS = { uncalled: 1, present: 2, absent: 3, excused: 4 } as const;

export const signStatusOf = ({ rollCall }: Pick<Enrollment, 'rollCall'>) =>
  SIGN_STATUS[rollCall?.answer ?? 'uncalled'];
