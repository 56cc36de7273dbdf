import { refuse } from '../../core/refusal.ts';
import { storeIdsOf } from '../../core/staff.ts';
import { requireStaff } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { announce, decideOperation, mayReviewOperations } from '../cards/operations.ts';
import { cardOperations } from '../cards/records.ts';

function decide(call: Call, approved: boolean): void {
  const acting = requireStaff(call);
  if (!mayReviewOperations(acting)) refuse('没有操作权限', 403);
  const { staff } = acting;
  const operation = cardOperations.need(call.int('id'), ({ storeId }) => storeIdsOf(staff).includes(storeId));
  decideOperation(operation, {
    approved,
    by: staff.id,
    remark: call.text('auditRemark').trim().slice(0, 255),
  });
  announce(operation);
}

export const cardOperationRoutes: Routes = {
  'POST /api/cards/operations/:id/approve': (call) => decide(call, true),
  'POST /api/cards/operations/:id/refuse': (call) => decide(call, false),
};
