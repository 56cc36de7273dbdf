/*
 * Joins hiring, candidates, cases and items into one subject, and answers one route itself: the
 * list of people that HR forms choose from. That list covers the whole business and isn't narrowed
 * to the viewer's stores. The spread route tables share one object, so a repeated key would
 * replace the earlier handler.
 */
import { refuse } from '../../core/refusal.ts';
import { staffMembers } from '../../core/staff.ts';
import { requirePost } from '../../http/rights.ts';
import type { Call, Subject } from '../../http/subject.ts';
import { approversAt } from '../approvals/signers.ts';
import { mayHr } from './access.ts';
import { boardRoutes } from './candidates/board.ts';
import { candidateRoutes } from './candidates/routes.ts';
import { caseRoutes } from './cases/routes.ts';
import { seedCases } from './cases/seed.ts';
import { hiringRoutes } from './hiring/routes.ts';
import { seedHiring } from './hiring/seed.ts';
import { itemRoutes } from './items/routes.ts';
import { seedItems } from './items/seed.ts';

/**
 * The right to view any one of these sections is enough to read the list of names.
 */
const NAMING_STAFF = ['hr_recruitment', 'hr_lifecycle', 'hr_items'] as const;

function peopleOptions(call: Call) {
  const { staff: viewer, business } = requirePost(call);
  if (!NAMING_STAFF.some((section) => mayHr(viewer, section, 'view'))) refuse('没有操作权限', 403);
  const approvers = approversAt(business.id, null);
  // People who have left or are disabled stay in the list with a flag, so the caller must check
  // the flags before offering them.
  return staffMembers
    .where(({ businessId }) => businessId === business.id)
    .map((staff) => ({
      id: staff.id,
      name: staff.name || '未命名员工',
      left: staff.state === 'left',
      disabled: staff.state === 'disabled',
      approver: approvers.includes(staff),
    }));
}

/** Hiring requests, candidates, lifecycle cases and items. They build on staff accounts and salary templates. */
export const hrRecords: Subject = {
  seed() {
    seedHiring();
    seedItems();
    seedCases();
  },
  routes: {
    'GET /api/hr/options': peopleOptions,
    ...hiringRoutes,
    ...candidateRoutes,
    ...boardRoutes,
    ...caseRoutes,
    ...itemRoutes,
  },
};
