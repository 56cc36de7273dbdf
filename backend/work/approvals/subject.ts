import type { Subject } from '../../http/subject.ts';
import { cardOperationRoutes } from './cardOperationRoutes.ts';
import { hrFlowRoutes } from './hrFlows.ts';
import { seedCardOperations } from './seed.ts';

export const workApprovals: Subject = {
  seed: seedCardOperations,
  routes: { ...cardOperationRoutes, ...hrFlowRoutes },
};
