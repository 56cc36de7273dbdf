/*
 * Answers for a member's points in one store: the balance, the calendar of signed days, the daily
 * sign-in and the history of changes, and whether the store takes sign-ins at all. Every route
 * except that last one starts from accountOf, and the figures come from the change history and the
 * sign-in records.
 */
import { DAY, dayOf, isDay, momentOf, today, unixSeconds } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { offsetPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Subject } from '../../http/subject.ts';
import { historyOf, pointsOf } from './changes.ts';
import { seedPoints } from './seed.ts';
import { daysInARow, signedDaysOf, signIn, signInRules } from './signIns.ts';

const MOST_DAYS = 31;

/**
 * A pair in the order (memberId, storeId), so that it can be spread straight into the functions
 * that take both. The member is checked before the store.
 */
const accountOf = (call: Call) => [requireMember(call).id, stores.need(call.int('stadium_id')).id] as const;

function daysAskedFor(call: Call): string[] {
  const [first = '', last = ''] = call.list('date').map(String);
  // Both ends belong to the range, so the 1st to the 3rd is 2 + 1 = 3 days. A last day before the
  // first gives a count below 1 and is refused.
  const count = (momentOf(last) - momentOf(first)) / DAY + 1;
  if (!isDay(first) || !isDay(last) || count < 1 || count > MOST_DAYS) refuse('日期范围不正确');
  return Array.from({ length: count }, (_, index) => dayOf(momentOf(first) + index * DAY));
}

export const points: Subject = {
  seed: seedPoints,
  routes: {
    'GET /v1/platform/member/info': (call) => ({ integral: pointsOf(...accountOf(call)) }),

    'GET /v1/platform/other/shop/config/get'(call) {
      // An open store answers 1 and one that switched sign-ins off answers 2. A store without a
      // rule gets an empty object, not an error.
      const rule = signInRules.get(stores.need(call.int('stadium_id')).id);
      return rule ? { is_sign: rule.open ? 1 : 2 } : {};
    },

    'POST /v1/platform/other/shop/sign/list'(call) {
      const signedDays = signedDaysOf(...accountOf(call));
      const flagOf = (day: string) => (signedDays.has(day) ? 1 : 2);
      return {
        today_sign: flagOf(today()),
        continue_sign_day: daysInARow(signedDays),
        date_signs: daysAskedFor(call).map((date) => ({ date, is_sign: flagOf(date) })),
      };
    },

    'GET /v1/platform/other/shop/sign/add'(call) {
      const reward = signIn(...accountOf(call));
      return { integral: reward.points, days: reward.days };
    },

    'POST /v1/platform/other/shop/change_history/list'(call) {
      // Rows are numbered before the list is reversed, so the highest number comes first in the
      // answer and does not depend on the page asked for. The sign moves into the type: a change
      // of -30 becomes type 2 with an amount of 30.
      const history = historyOf(...accountOf(call)).map((change, index) => ({
        store_integral_history_id: index + 1,
        change_type: change.points < 0 ? 2 : 1,
        integral_change: Math.abs(change.points),
        member_integral: change.balance,
        remark: change.remark,
        c_time: unixSeconds(change.at),
      }));
      return { list: offsetPage(call, history.toReversed()) };
    },
  },
};
