// The routes of stores and head office.
export { getCardOperations as cardOperations, reviewCardOperation } from '@/lib/work/cards/api';
export {
  getNotifications as notifications,
  getUnreadCount as unreadCount,
  markAllRead,
  markRead,
  setDefaultStadium,
} from '@/lib/work/core/api';
export { getSpaceOrders as spaceOrders } from '@/lib/work/courts/api';
export {
  getFinanceDashboard as financeDashboard,
  getMembershipFees as membershipFees,
  getReconciliation as reconcile,
} from '@/lib/work/finance/api';
export {
  getPaymentReviewOptions as paymentReviewOptions,
  getPendingPayments as paymentsPendingCount,
  rejectPayment as rejectPaymentReview,
  reviewPayment,
} from '@/lib/work/finance/paymentApi';
export {
  approveRefund,
  getRefund as refundInfo,
  getRefunds as refunds,
  rejectRefund,
  storeReviewRefund,
} from '@/lib/work/finance/refundApi';
export {
  getBusiness as businessMe,
  getStaff as staff,
  getStaffStadiumOptions as staffStadiumOptions,
} from '@/lib/work/hq/api';
export {
  assignStaffRole,
  configureStaff,
  getStaffRoleOptions as staffRoleOptions,
  getStaffStoreGaps as staffStoreGaps,
} from '@/lib/work/hq/staff/api';
export { getPhoneOperations as phoneOperations, reviewPhoneOperation } from '@/lib/work/members/api';
export {
  cancelEnrollment,
  getDailyOverview as dailyOverview,
  getWaitlist as waitlist,
} from '@/lib/work/plans/api';
export {
  getBusinessReport as businessReport,
  getCoachReport as coachReport,
  getCustomerAnalysis as customerAnalysis,
  getDailyStats as dailyStats,
  getHighValueOrders as highValue,
  getOperationEfficiency as operationEfficiency,
} from '@/lib/work/reports/api';
