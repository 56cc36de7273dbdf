import { workHttp, workQs } from '@/lib/http/workClient';
import { num, record, records } from '@/lib/read/fields';
import {
  parsePayment,
  parsePendingPayments,
  parseReviewOptions,
  type PaymentRejection,
  type PaymentReview,
} from '@/lib/work/finance/payment';
import { parseRefund, type RefundApproval } from '@/lib/work/finance/refund';

import type { CommonMenuRemote } from './commonMenuSync';
import { parsePagedList } from './pagedList';
import {
  parseBusinessReport,
  parseDailyOverview,
  parseFinanceDashboard,
  parseHighValueOrder,
  parseMembershipFees,
  parseNotification,
  parseReconciliation,
  parseStaffRow,
  type ReviewDecision,
  type StaffBody,
  type StaffPlacement,
  type WorkQuery,
} from './types';

export const workGet = (path: string, query: WorkQuery = {}) => workHttp.get(path + workQs(query));
export const workRecord = (path: string, query?: WorkQuery) => workGet(path, query).then(record);
export const workRecords = (path: string, query?: WorkQuery) => workGet(path, query).then(records);

const staffStadiumOptions = () => workRecords('/api/staff/stadium-options');

/** The store and head-office routes: one request a method, nothing kept and nothing caught. */
export const storeApi = {
  dailyOverview: (query: WorkQuery) =>
    workRecord('/api/schedules/daily-overview', query).then(parseDailyOverview),
  waitlist: (query: WorkQuery) => workRecords('/api/schedules/waitlist', query),
  cancelEnrollment: (id: number) => workHttp.post(`/api/schedules/enrollments/${id}/cancel`),
  spaceOrders: (query: WorkQuery) => workGet('/api/spaces/orders', query),

  cardOperations: (query: WorkQuery) => workRecords('/api/cards/operations', query),
  reviewCardOperation: (id: number, decision: ReviewDecision, auditRemark?: string) =>
    workHttp.post(`/api/cards/operations/${id}/${decision}`, { auditRemark }),
  phoneOperations: (query: WorkQuery) => workGet('/api/members/phone-operations', query),
  reviewPhoneOperation: (id: number, decision: ReviewDecision, auditRemark?: string) =>
    workHttp.post(`/api/members/phone-operations/${id}/${decision}`, { auditRemark }),

  refunds: async (query: WorkQuery) =>
    parsePagedList(await workGet('/api/finance/refunds', query), parseRefund),
  refundInfo: (id: number) => workRecord(`/api/finance/refunds/${id}/info`).then(parseRefund),
  storeReviewRefund: (id: number, approve: boolean, remark?: string) =>
    workHttp.post(`/api/finance/refunds/${id}/store-review`, { approve, remark }),
  approveRefund: (id: number, body: RefundApproval) =>
    workHttp.post(`/api/finance/refunds/${id}/approve`, body),
  rejectRefund: (id: number, auditRemark: string) =>
    workHttp.post(`/api/finance/refunds/${id}/reject`, { auditRemark }),

  payments: async (query: WorkQuery) =>
    parsePagedList(await workGet('/api/finance/payments', { pageSize: 20, ...query }), parsePayment),
  paymentsPendingCount: (query?: WorkQuery) =>
    workRecord('/api/finance/payments/pending-count', query).then(parsePendingPayments),
  reviewPayment: (id: number, body: PaymentReview) =>
    workHttp.post(`/api/finance/payments/${id}/review`, body),
  rejectPaymentReview: (id: number, body: PaymentRejection) =>
    workHttp.post(`/api/finance/payments/${id}/reject-review`, body),
  paymentReviewOptions: (id: number) =>
    workRecord(`/api/finance/payments/${id}/review-options`).then(parseReviewOptions),

  dailyReport: (query: WorkQuery) => workGet('/api/finance/daily-report', query),
  dailyStats: (query: WorkQuery) => workGet('/api/finance/daily-report/stats', query),
  financeDashboard: (query?: WorkQuery) =>
    workRecord('/api/finance/dashboard', query).then(parseFinanceDashboard),
  membershipFees: (query: WorkQuery) =>
    workRecord('/api/finance/membership-fees', query).then(parseMembershipFees),
  reconcile: () => workRecord('/api/finance/reconcile').then(parseReconciliation),

  coachReport: (query: WorkQuery) => workGet('/api/reports/coach', query),
  customerAnalysis: (query: WorkQuery) => workRecord('/api/crm/customers/dashboard', query),
  businessReport: (query: WorkQuery) => workRecord('/api/reports/business', query).then(parseBusinessReport),
  operationEfficiency: ({ stadiumIds, ...query }: WorkQuery & { stadiumIds?: readonly number[] }) =>
    workRecord('/api/reports/operation-efficiency', { ...query, stadiumIds: stadiumIds?.join(',') }),
  highValue: async (query: WorkQuery) =>
    (await workRecords('/api/reports/high-value', { limit: 10, ...query })).map(parseHighValueOrder),

  businessMe: () => workGet('/api/business/me'),
  staffStadiumOptions,
  stadiumOptions: staffStadiumOptions,
  staffRoleOptions: () => workGet('/api/staff/role-options'),
  configureStaff: (id: number | null | undefined, body: StaffBody) =>
    id == null ? workHttp.post('/api/staff', body) : workHttp.patch(`/api/staff/${id}`, body),
  staffStoreGaps: (id: number, body: StaffPlacement) =>
    workHttp.post(`/api/staff/${id}/workspace-store-gaps`, body),
  assignStaffRole: (id: number, roleId: number | null) => workHttp.post(`/api/staff/${id}/role`, { roleId }),
  staff: async (query?: WorkQuery) => (await workRecords('/api/staff', query)).map(parseStaffRow),
  setDefaultStadium: (stadiumId: number) => workHttp.put('/api/rbac/my-default-stadium', { stadiumId }),

  notifications: async (query: WorkQuery) =>
    parsePagedList(await workGet('/api/notifications/inbox', { pageSize: 20, ...query }), parseNotification),
  unreadCount: async () => ({ unread: num((await workRecord('/api/notifications/unread-count')).unread) }),
  markRead: (id: number) => workHttp.post(`/api/notifications/${id}/read`),
  markAllRead: () => workHttp.post('/api/notifications/read-all'),
};

export const commonMenuRemote: CommonMenuRemote = {
  get: () => workHttp.get('/api/staff/me/common-menu'),
  save: (workspace, keys) => workHttp.put('/api/staff/me/common-menu', { workspace, keys }),
};
