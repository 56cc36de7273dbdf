import { refuse } from '../../core/refusal.ts';
import { staffMembers } from '../../core/staff.ts';
import { grantsOf, requirePost, type Post } from '../../http/rights.ts';
import type { Routes } from '../../http/subject.ts';

/** The pages that name staff or filter by them: the finance lists and the reports. */
const FIGURES_KEY = /^(daily_report|payments|refunds|general_receipts|report_\w+)\.view$/;
const FIGURES_CODE = /^(report:|finance:(access|payment:view|invoice:view)$)/;

function seesFigures(post: Post): boolean {
  const { full, permissionKeys, apiCodes } = grantsOf(post);
  return (
    full ||
    permissionKeys.some((key) => FIGURES_KEY.test(key)) ||
    apiCodes.some((code) => FIGURES_CODE.test(code))
  );
}

export const routes: Routes = {
  // Those who have left stay in the list: old records still carry their ids.
  'GET /api/finance/staff-options'(call) {
    const post = requirePost(call);
    if (!seesFigures(post)) refuse('没有操作权限', 403);
    return staffMembers
      .where((staff) => staff.businessId === post.business.id)
      .map(({ id, name, state, workspaces }) => ({
        id,
        name,
        left: state === 'left',
        isAdvisor: workspaces.includes('advisor'),
        isCoach: workspaces.includes('coach'),
      }));
  },
};
