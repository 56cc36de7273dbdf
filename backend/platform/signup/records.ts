// What lessons and the stores' group plays have in common: a number of places, a waitlist, and resale.

import { dayOf, hhmm, minutesOf } from '../../core/clock.ts';
import type { Order } from '../../core/ledger.ts';
import { Table } from '../../core/table.ts';

export interface Session {
  id: number;
  /** The kind of its orders. */
  kind: 'schedule' | 'group_play';
  storeId: number;
  sportId: number;
  name: string;
  startsAt: number;
  endsAt: number;
  courts: string[];
  price: number;
  places: number;
  takesWaitlist: boolean;
}

export interface Signup<S extends Session = Session> {
  session: S;
  /** The offer whose place this order takes over. */
  offer: Offer | null;
  remark: string;
}

export interface Waiter {
  id: number;
  session: Session;
  memberId: number;
  /** Charged when a place frees; without one the member gets an order to pay. */
  cardId: number;
  cutoff: number;
  remark: string;
  outcome: 'served' | 'left' | null;
}

/** A paid place that its holder wants to sell on. It stays theirs until somebody else has paid for it. */
export interface Offer {
  id: number;
  order: Order<Signup>;
  until: number;
  withdrawn: boolean;
}

// The platform calls both "alternates" and cancels them by one route, so their ids must not meet.
export const waiters = new Table<Waiter>('候补记录不存在');
export const offers = new Table<Offer>('代卖记录不存在', 500_001);

export const dayOfSession = (session: Session) => dayOf(session.startsAt);

/** Its start and end as "HH:MM". */
export const clockOf = ({ startsAt, endsAt }: Session): [string, string] => [
  hhmm(minutesOf(startsAt)),
  hhmm(minutesOf(endsAt)),
];
