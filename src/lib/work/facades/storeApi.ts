// The routes of stores and head office.
export { cardOperations, reviewCardOperation } from '@/lib/work/cards/api';
export {
  commonMenuRemote,
  markAllRead,
  markRead,
  notifications,
  setDefaultStadium,
  unreadCount,
} from '@/lib/work/core/api';
export { financeDashboard, membershipFees, reconcile } from '@/lib/work/finance/api';
export {
  paymentReviewOptions,
  paymentsPendingCount,
  rejectPaymentReview,
  reviewPayment,
} from '@/lib/work/finance/paymentApi';
export {
  approveRefund,
  refundInfo,
  refunds,
  rejectRefund,
  storeReviewRefund,
} from '@/lib/work/finance/refundApi';
export { businessMe, staff, staffStadiumOptions } from '@/lib/work/hq/api';
export { assignStaffRole, configureStaff, staffRoleOptions, staffStoreGaps } from '@/lib/work/hq/staff/api';
export { reviewPhoneOperation } from '@/lib/work/members/api';
export { fetchStoreSalary } from '@/lib/work/payroll/api';
export { dailyOverview, waitlist } from '@/lib/work/plans/api';
export {
  businessReport,
  customerAnalysis,
  dailyStats,
  highValueOrders,
  operationEfficiency,
} from '@/lib/work/reports/api';
