// Work approvals, the day's figures, targets, invitations and one's own ranking.
export {
  createApproval,
  getApprovals as approvals,
  reviewApproval,
  withdrawApproval,
} from '@/lib/work/approvals/workApprovalApi';
export { createInviteLink as inviteLink, writeInviteCopy as inviteCopy } from '@/lib/work/home/inviteApi';
export {
  getFinanceToday as financeToday,
  getMyRanking as myRanking,
  getSalesToday as salesToday,
} from '@/lib/work/home/todayApi';
export {
  getSalesTargets as salesTargets,
  getStoreTargets as storeTargets,
  saveSalesTarget,
  saveStoreTarget,
} from '@/lib/work/targets/api';
