import { PEOPLE, STORE } from '../../core/cast.ts';
import { monthsAgo } from '../../core/clock.ts';
import { staffOf } from '../../core/staff.ts';
import type { Guards } from '../../testing/guards.ts';

const { manager, advisor } = PEOPLE;

export const GUARDS: Guards = {
  'PUT /api/workbench/sales-targets': {
    by: manager,
    notBy: advisor,
    values: {
      stadiumId: STORE.chaoyang,
      advisorId: staffOf(advisor).id,
      month: monthsAgo(-1),
      targetAmount: 5_000_000,
    },
  },
};
