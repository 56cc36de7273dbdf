import { workHttp } from '@/lib/http/workClient';
import { record, text } from '@/lib/read/fields';
import { storeApi, workGet, workRecord, workRecords } from '@/lib/work/core/api';
import { parsePagedList } from '@/lib/work/core/pagedList';
import type { WorkQuery } from '@/lib/work/core/types';

import {
  parseFixedQr,
  parseGeneralReceipt,
  parseGeneralType,
  parseNewReceipt,
  type FixedQrBody,
  type GeneralReceiptBody,
  type OfflineCollection,
} from './generalReceipt';
import { parsePayment, parsePaymentDetail } from './payment';
import { parseMethodName, parsePaymentTypes, parseStaffOptions } from './types';

const RECEIPTS = '/api/finance/general-receipts';

/** The finance lists and the reports. A report is answered as it came, for its screen to turn into tables. */
export const financeReportsApi = {
  staffOptions: () => workGet('/api/finance/staff-options').then(parseStaffOptions),
  dailyReport: (type: 'payment' | 'refund', query: WorkQuery) =>
    storeApi.dailyReport({ type, dateBasis: 'legacy', ...query, includeFee: Boolean(query.includeFee) }),
  payments: async (query: WorkQuery) =>
    parsePagedList(await workGet('/api/finance/payments', query), parsePayment),
  paymentInfo: (id: number) => workRecord(`/api/finance/payments/${id}/info`).then(parsePaymentDetail),
  refunds: storeApi.refunds,
  refundInfo: storeApi.refundInfo,
  paymentTypeOptions: () => workGet('/api/finance/payment-type-options').then(parsePaymentTypes),
  paymentMethodNames: async () =>
    (await workRecords('/api/finance/payment-method-names')).map(parseMethodName),

  generalTypes: async () => (await workRecords('/api/finance/general-types')).map(parseGeneralType),
  /** Not paged. */
  generalReceipts: async (query: WorkQuery) => (await workRecords(RECEIPTS, query)).map(parseGeneralReceipt),
  createGeneralReceipt: (body: GeneralReceiptBody) =>
    workHttp.post(RECEIPTS, body).then(record).then(parseNewReceipt),
  /** The action is "refund_requested" or "refund_pending" when a refund was asked for instead. */
  async cancelGeneralReceipt(id: number, reason?: string) {
    const reply = await workHttp.post(`${RECEIPTS}/${id}/cancel`, reason ? { reason } : {});
    return { action: text(record(reply).action) };
  },
  generalFixedQr: (body: FixedQrBody) =>
    workHttp.post(`${RECEIPTS}/fixed-qr`, body).then(record).then(parseFixedQr),
  generalPaymentOptions: (stadiumId?: number | null) =>
    workGet(`${RECEIPTS}/payment-options`, { stadiumId }).then(parsePaymentTypes),
  collectGeneralReceipt: (id: number, body: OfflineCollection) =>
    workHttp.post(`${RECEIPTS}/${id}/collect`, body),

  courses: () => workGet('/api/courses', { lite: 1 }),
  cardTypes: (category?: string) => workGet('/api/cards/types', { lite: 1, category }),
  cardPackages: (category?: string) => workGet('/api/cards/packages', { lite: 1, category }),

  cardSales: (query: WorkQuery) => workGet('/api/reports/card-sales', query),
  cardSalesByStore: async (query: WorkQuery): Promise<unknown> =>
    (await workRecord('/api/reports/card', query)).sales ?? { rows: [] },
  coach: storeApi.coachReport,
  orderType: (kind: 'edu' | 'space' | 'play', query: WorkQuery) => workGet(`/api/reports/${kind}`, query),
  general: (query: WorkQuery) => workGet('/api/reports/general', query),
  stadiumProfit: (query: WorkQuery) =>
    workGet('/api/finance/stadium-report', { reportType: 'store', rowBy: 'stadium', ...query }),
  advisorPerformance: (query: WorkQuery) => workGet('/api/reports/advisor-performance', query),
  pendingCards: (query: WorkQuery) => workGet('/api/reports/pending-cards', query),
};
