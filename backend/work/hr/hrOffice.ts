/*
 * Joins the seeds and the route tables of the HR office into one subject for the server. The
 * tables are spread into a single object, so if two of them used the same method and path, the
 * later one would silently replace the earlier. Keep the route keys distinct across them.
 */
import type { Subject } from '../../http/subject.ts';
import { attendanceRoutes } from './attendance/routes.ts';
import { seedShifts } from './attendance/seed.ts';
import { dossierRoutes } from './dossiers/routes.ts';
import { seedTags } from './dossiers/tags.ts';
import { publishingRoutes } from './notices/routes.ts';
import { referralPages } from './referrals/pages.ts';
import { referralRoutes } from './referrals/routes.ts';
import { seedReferrals } from './referrals/seed.ts';
import { supplyRoutes } from './supplies/routes.ts';
import { seedPurchases } from './supplies/seed.ts';

/** Purchases, referrals, attendance, dossiers and the publishing of notices. They build on the HR records. */
export const hrOffice: Subject = {
  seed() {
    seedPurchases();
    seedReferrals();
    seedShifts();
    seedTags();
  },
  routes: {
    ...supplyRoutes,
    ...referralRoutes,
    ...referralPages,
    ...attendanceRoutes,
    ...dossierRoutes,
    ...publishingRoutes,
  },
};
