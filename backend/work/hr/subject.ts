/*
 * Joins notices and own contracts into one subject; on an equal route key the contracts' handler
 * would win.
 */
import type { Subject } from '../../http/subject.ts';
import { noticeRoutes } from './hrNotices.ts';
import { seedNotices } from './notices/seed.ts';
import { ownContractRoutes, seedOwnContracts } from './ownContracts.ts';

export const hr: Subject = {
  seed() {
    seedNotices();
    seedOwnContracts();
  },
  routes: { ...noticeRoutes, ...ownContractRoutes },
};
