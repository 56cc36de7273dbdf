/*
 * Gives, for the two routes that set targets, someone who may call them, someone who may not, and
 * a body to send; both aim at next month, which the seeding leaves without targets.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import { thisMonth } from '../../core/clock.ts';
import { staffOf } from '../../core/staff.ts';
import type { Guards } from '../../testing/guards.ts';

const { manager, advisor, owner, finance } = PEOPLE;

export const GUARDS: Guards = {
  'PUT /api/workbench/sales-targets': {
    by: manager,
    notBy: advisor,
    values: {
      stadiumId: STORE.chaoyang,
      advisorId: staffOf(advisor).id,
      month: thisMonth(1),
      targetAmount: 5_000_000,
    },
  },
  'PUT /api/workbench/store-targets': {
    by: owner,
    notBy: finance,
    values: { stadiumId: STORE.chaoyang, month: thisMonth(1), revenueTarget: 9_000_000 },
  },
};
