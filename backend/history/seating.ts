// What past lessons and plays share: they find their courts free, fill up, and have their roll called.

import { backdated, HOUR, MINUTE } from '../core/clock.ts';
import type { Order } from '../core/ledger.ts';
import { scatter } from '../core/scatter.ts';
import type { Store } from '../core/stores.ts';
import { cellKey, cellsUnder, holdersOf } from '../platform/booking/cells.ts';
import { courtTerms } from '../platform/booking/records.ts';
import { orderOf, type Enrollment, type Session } from '../platform/signup/records.ts';
import { callRoll, placeEnrollment } from '../platform/signup/signups.ts';
import { crewOf } from './clubs.ts';
import { hasJoined, type Customer } from './customers.ts';
import type { Luck, PastDay } from './day.ts';
import { payForVisit } from './paying.ts';

export function areCourtsFree(
  store: Store,
  { date }: PastDay,
  hold: Pick<Session, 'courtIds' | 'startsAt' | 'endsAt'>,
): boolean {
  const held = holdersOf(store.id, date);
  return (
    held.size === 0 ||
    cellsUnder(courtTerms.need(store.id), date, { ...hold, id: 0 }).every((cell) => !held.has(cellKey(cell)))
  );
}

/** That many different customers. They are neighbours in the list, so that the same people meet again and again. */
export function someOf(customers: Customer[], count: number, luck: Luck): Customer[] {
  const first = Math.floor(luck.next() * customers.length);
  return customers
    .slice(first, first + count)
    .concat(customers.slice(0, Math.min(first, Math.max(0, first + count - customers.length))));
}

const SHARE_CHANNELS = ['wechat', 'wechat', 'moments', 'xiaohongshu'];

/** One in five of those who book for themselves followed a link that their advisor had sent. */
function invitedBy(advisorId: number | null, seed: number) {
  const shareChannel = SHARE_CHANNELS[Math.floor(scatter(seed) * SHARE_CHANNELS.length * 5)];
  return advisorId && shareChannel ? { advisorId, shareChannel } : {};
}

/** They sign up the day before, or on the day itself for an evening. */
export function seat<S extends Session>(
  store: Store,
  day: PastDay,
  session: S,
  customers: Customer[],
  luck: Luck,
): Enrollment<S>[] {
  const seats: Enrollment<S>[] = [];
  for (const customer of customers) {
    const sameDay = luck.moment(day, 8, 17);
    backdated(sameDay < session.startsAt - 3 * HOUR ? sameDay : luck.moment(day, 9, 22, -1), () => {
      if (!hasJoined(customer)) return;
      const { memberId, advisorId, channelId } = customer.file;
      const staffId = luck.chance(0.25) ? crewOf(store).deskId : undefined;
      const enrollment = placeEnrollment(session, {
        memberId,
        staffId,
        order: {
          credit: { channelId, ...(staffId ? { advisorId } : invitedBy(advisorId, memberId + session.id)) },
        },
      });
      payForVisit(orderOf(enrollment) as Order, customer, luck);
      seats.push(enrollment as Enrollment<S>);
    });
  }
  return seats;
}

export function takeRoll(session: Session, seats: Enrollment[], staffId: number, luck: Luck): void {
  backdated(session.startsAt + 3 * MINUTE, () => {
    for (const enrollment of seats) {
      const draw = luck.next();
      callRoll(enrollment, draw < 0.03 ? 'absent' : draw < 0.07 ? 'excused' : 'present', staffId);
    }
  });
}
