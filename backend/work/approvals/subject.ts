/*
 * Joins the route tables of card operations, approvals and HR flows with two seeders into one
 * subject; where route keys coincide, the later spread wins.
 */
import type { Subject } from '../../http/subject.ts';
import { approvalRoutes } from './approvalRoutes.ts';
import { cardOperationRoutes } from './cardOperationRoutes.ts';
import { hrFlowRoutes } from './hrFlows.ts';
import { seedApprovals } from './seedApprovals.ts';
import { seedCardOperations } from './seedCardOperations.ts';

export const workApprovals: Subject = {
  seed() {
    seedCardOperations();
    seedApprovals();
  },
  routes: { ...cardOperationRoutes, ...approvalRoutes, ...hrFlowRoutes },
};
