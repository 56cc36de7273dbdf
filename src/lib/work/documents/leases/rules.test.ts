/*
 * Fixes the order of the badge rules around the due date: the day itself already counts as due.
 */
import { leasePlanBadge } from './rules';
import { parseLeasePaymentPlan } from './types';

test.each([
  [{ dueDate: '2025-03-01' }, '到期未生成'],
  [{ dueDate: '2025-03-02' }, '待生成申请'],
  [{ dueDate: '2025-03-01', documentId: 9 }, '已生成申请'],
  [{ dueDate: '2025-03-01', documentId: 9, cancelled: true }, '已取消'],
])('on 1 March the plan %j reads %s', (raw, text) => {
  expect(leasePlanBadge(parseLeasePaymentPlan(raw), '2025-03-01').text).toBe(text);
});
