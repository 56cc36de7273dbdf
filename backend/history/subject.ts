// The seeded past, from which the reports are computed. It is lived through day by day, by the subjects' own rules.

import { backdated, DAY, momentOf } from '../core/clock.ts';
import { withoutMemberNotices } from '../core/memberNotices.ts';
import { runDueWork } from '../core/queue.ts';
import { stores, type Store } from '../core/stores.ts';
import type { Subject } from '../http/subject.ts';
import * as cards from '../work/cards/past.ts';
import * as courts from '../work/courts/past.ts';
import { pastHandoffs } from '../work/documents/handoffs/past.ts';
import * as generalReceipts from '../work/finance/general/past.ts';
import * as storeDesk from '../work/home/store/past.ts';
import * as headOffice from '../work/hq/past.ts';
import * as leads from '../work/leads/past.ts';
import * as operations from '../work/operations/past.ts';
import * as payroll from '../work/payroll/past.ts';
import * as plans from '../work/plans/past.ts';
import * as plays from '../work/plays/past.ts';
import * as targets from '../work/targets/past.ts';
import * as tournaments from '../work/tournaments/past.ts';
import { TRADE } from './clubs.ts';
import { FULL_DAYS, pastDayOf, PRESENT, type PastDay } from './day.ts';

/** Reaches January of last year from any day of this one. */
const ALL_DAYS = 730;

/** Lessons and plays take their courts before the bookings do. */
const ON_FULL_DAYS: { pastDay(store: Store, day: PastDay): void }[] = [
  leads,
  cards,
  plans,
  plays,
  courts,
  tournaments,
  generalReceipts,
];

/** What follows from the past as a whole: its income, and its costs with the salaries. */
const AFTERWARDS: { afterHistory(store: Store): void }[] = [storeDesk, targets, operations];

function seed(): void {
  const open = [...TRADE.keys()].map((id) => stores.need(id));
  // Runs before the past does, since what the other seeds have queued does send its notices.
  runDueWork();
  withoutMemberNotices(() => {
    for (let ago = ALL_DAYS; ago >= 0; ago -= 1) {
      const day = pastDayOf(ago);
      // Today's courts, lessons and plays are the other seeds'.
      const subjects = ago > 0 && ago <= FULL_DAYS ? ON_FULL_DAYS : [cards];
      for (const store of open) for (const subject of subjects) subject.pastDay(store, day);
      backdated(Math.min(momentOf(day.date) + DAY, PRESENT), runDueWork);
    }
    for (const store of open) headOffice.afterHistory(store);
  });
  payroll.pastMonths();
  pastHandoffs();
  for (const store of open) for (const subject of AFTERWARDS) subject.afterHistory(store);
  operations.pastReports();
  plans.closeLessonsToCome();
}

export const history: Subject = { seed };
