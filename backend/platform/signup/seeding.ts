import { CROWD, PEOPLE } from '../../core/cast.ts';
import { backdated, DAY, HOUR, MINUTE, momentOf, now, today } from '../../core/clock.ts';
import type { Order } from '../../core/ledger.ts';
import { byWechat } from '../payment/seeding.ts';
import { takenOf } from './places.ts';
import type { Session } from './records.ts';
import { placeSignup } from './signups.ts';

/** Today and the week after it. */
export const SEEDED_DAYS = [0, 1, 2, 3, 4, 5, 6, 7];

export const periodOn = (daysAhead: number, [from, to]: readonly [number, number]) => ({
  startsAt: momentOf(today(daysAhead), from * 60),
  endsAt: momentOf(today(daysAhead), to * 60),
});

function signUpEarlier(session: Session, memberId: number, then: (order: Order) => unknown, id?: number) {
  const hoursAgo = 2 + ((session.id + memberId) % 40);
  backdated(Math.min(now() - hoursAgo * HOUR, session.startsAt - 2 * DAY), () =>
    then(placeSignup(session, { id, memberId })),
  );
}

export const regularSignsUp = (session: Session, then: (order: Order) => unknown, id?: number) =>
  signUpEarlier(session, PEOPLE.regular.id, then, id);

export const regularHasYetToPay = (session: Session, id: number) =>
  placeSignup(session, { id, memberId: PEOPLE.regular.id, payBy: now() + 30 * MINUTE });

/** The crowd takes places until `free` are left; unless told, a number that varies from session to session. */
export function crowdFills(
  session: Session,
  free = (session.id * 5 + Math.floor(session.id / 100)) % session.places,
): void {
  const first = session.id % CROWD.length;
  const inTurn = [...CROWD.slice(first), ...CROWD.slice(0, first)];
  const wanted = Math.max(0, session.places - free - takenOf(session));
  for (const { id } of inTurn.slice(0, wanted)) signUpEarlier(session, id, byWechat);
}
