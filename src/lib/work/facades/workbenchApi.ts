// Work approvals, the day's figures, targets, invitations and one's own ranking.
export {
  approvals,
  createApproval,
  reviewApproval,
  withdrawApproval,
} from '@/lib/work/approvals/workApprovalApi';
export { staffMe } from '@/lib/work/home/api';
export { caseMetrics, hrToday } from '@/lib/work/home/hr/api';
export { inviteCopy, inviteLink } from '@/lib/work/home/inviteApi';
export { financeToday, myRanking, salesToday } from '@/lib/work/home/todayApi';
export {
  salesTargets,
  saveSalesTarget,
  saveStoreTarget,
  storeTargets,
  targetDashboard,
} from '@/lib/work/targets/api';
