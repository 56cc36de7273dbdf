import { DAY, now } from '../../core/clock.ts';
import { ordersOfMember } from '../../core/ledger.ts';

export interface Visit {
  memberId: number;
  storeId: number;
  at: number;
}

/** The courts, lessons and plays that a member has paid a store for and that have begun, the latest first. */
export const visitsOf = (memberId: number, days = Infinity): Visit[] =>
  ordersOfMember(memberId)
    .flatMap(({ state, line, period, storeId }) =>
      state === 'paid' && line !== null && period ? { memberId, storeId, at: period.startsAt } : [],
    )
    .filter(({ at }) => at <= now() && at > now() - days * DAY)
    .sort((a, b) => b.at - a.at);
