/*
 * Gives seeded sessions their common fields and puts sign-ups into them. Every sign-up goes
 * through `placeEnrollment`, which does not check for room, so `crowdFills` counts the places left
 * itself. People with a fixed role in a session therefore have to be placed before the crowd.
 */
import { CROWD, PEOPLE } from '../../core/cast.ts';
import { backdated, DAY, HOUR, MINUTE, momentOf, now, today } from '../../core/clock.ts';
import type { Order } from '../../core/ledger.ts';
import { courtIdOf } from '../booking/cast.ts';
import { byWechat, paidBefore } from '../payment/seeding.ts';
import { takenOf } from './places.ts';
import { orderOf, type Session } from './records.ts';
import { placeEnrollment, type Seating } from './signups.ts';

/** Today and the week after it. */
export const SEEDED_DAYS = [0, 1, 2, 3, 4, 5, 6, 7];

export const periodOn = (daysAhead: number, [from, to]: readonly [number, number]) => ({
  startsAt: momentOf(today(daysAhead), from * 60),
  endsAt: momentOf(today(daysAhead), to * 60),
});

/** What seeded sessions have in common. `courts` are numbers within the store. */
export function heldOn(
  daysAhead: number,
  hours: readonly [number, number],
  storeId: number,
  courts: number[],
) {
  return {
    ...periodOn(daysAhead, hours),
    state: daysAhead < 0 ? 'completed' : 'open',
    storeId,
    courtIds: courts.map((number) => courtIdOf(storeId, number)),
    typedPlace: '',
    holdsCourts: 'always',
    hidden: false,
    createdBy: null,
  } satisfies Partial<Session>;
}

/**
 * The cast holds while no caller passes `order: null`, the one case in which `placeEnrollment`
 * makes no order.
 */
const placeSignup = (session: Session, seating: Seating) =>
  orderOf(placeEnrollment(session, seating)) as Order;

export function regularSignsUp(session: Session, then: (order: Order) => unknown, id?: number) {
  const memberId = PEOPLE.regular.id;
  // Spreads sign-ups over 2 to 41 hours ago, but at least two days before the start. A sum of 85
  // gives 7 hours; for a session 24 hours from now, the two-day rule wins and gives 24 hours ago.
  const hoursAgo = 2 + ((session.id + memberId) % 40);
  backdated(Math.min(now() - hoursAgo * HOUR, session.startsAt - 2 * DAY), () =>
    then(placeSignup(session, { memberId, order: { id } })),
  );
}

export const signUpEarlier = (session: Session, memberId: number) =>
  backdated(paidBefore(session.startsAt, session.id * 7.3 + memberId), () =>
    byWechat(placeSignup(session, { memberId })),
  );

export const regularHasYetToPay = (session: Session, id: number) =>
  placeSignup(session, { memberId: PEOPLE.regular.id, order: { id, payBy: now() + 30 * MINUTE } });

/** The crowd takes places until `free` are left; unless told, a number that varies from session to session. */
export function crowdFills(
  session: Session,
  free = (session.id * 5 + Math.floor(session.id / 1000)) % session.places,
): void {
  const first = session.id % CROWD.length;
  const inTurn = [...CROWD.slice(first), ...CROWD.slice(0, first)];
  // With 8 places, 2 to stay free and 1 taken, 5 people are wanted. The floor of 0 matters: a
  // negative end would make `slice` return nearly the whole crowd.
  const wanted = Math.max(0, session.places - free - takenOf(session));
  for (const { id } of inTurn.slice(0, wanted)) signUpEarlier(session, id);
}
