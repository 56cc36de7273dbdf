/*
 * Marks three referral routes as 'own', and names who may decide a reward and who may not.
 */
import { PEOPLE } from '../../../core/cast.ts';
import type { Guards } from '../../../testing/guards.ts';
import { REWARD } from '../cast.ts';

export const GUARDS: Guards = {
  'POST /api/hr-referrals/code': 'own',
  'POST /api/hr-referrals/jobs/:id/poster': 'own',
  'POST /api/hr-referrals/shares': 'own',
  'POST /api/hr/referral-rewards/:id': {
    by: PEOPLE.hr,
    notBy: PEOPLE.manager,
    values: { id: REWARD.pending },
  },
};
