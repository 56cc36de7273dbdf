import type { Subject } from '../../http/subject.ts';
import { noticeLevers, noticeRoutes } from './hrNotices.ts';
import { ownContractRoutes, seedOwnContracts } from './ownContracts.ts';
import { seedConfirmations } from './seedConfirmations.ts';

export const hr: Subject = {
  seed() {
    seedConfirmations();
    seedOwnContracts();
  },
  routes: { ...noticeRoutes, ...ownContractRoutes },
  levers: noticeLevers,
};
