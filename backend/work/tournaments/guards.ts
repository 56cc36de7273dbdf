/*
 * Pairs each route that changes a tournament with the manager, who may call it, and the advisor,
 * who may not. `managing` supplies both people, so an entry states only the values it sends.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import { TOURNAMENT } from '../../platform/tournament/cast.ts';
import type { Guards } from '../../testing/guards.ts';
import { CUP } from './cast.ts';

const managing = (values: Record<string, unknown>) => ({ by: PEOPLE.manager, notBy: PEOPLE.advisor, values });

export const GUARDS: Guards = {
  'POST /api/tournaments/publish': managing({ stadiumId: STORE.chaoyang }),
  'PATCH /api/tournaments/:id': managing({ id: TOURNAMENT.open }),
  'POST /api/tournaments/:id/cancel': managing({ id: CUP.cancelled }),
  // The first entry of the seed is in the open tournament.
  'POST /api/tournaments/entries/:id/cancel': managing({ id: 1 }),
};
