import type { Subject } from '../../http/subject.ts';
import { approvalRoutes } from './approvalRoutes.ts';
import { seedApprovals } from './approvalSeed.ts';
import { cardOperationRoutes } from './cardOperationRoutes.ts';
import { hrFlowRoutes } from './hrFlows.ts';
import { seedCardOperations } from './seed.ts';

export const workApprovals: Subject = {
  seed() {
    seedCardOperations();
    seedApprovals();
  },
  routes: { ...cardOperationRoutes, ...approvalRoutes, ...hrFlowRoutes },
};
