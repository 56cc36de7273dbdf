// The finance lists and the reports.
export { cardPackages, cardTypeOptions } from '@/lib/work/cards/api';
export { courses } from '@/lib/work/classes/api';
export { staffOptions } from '@/lib/work/finance/api';
export {
  cancelGeneralReceipt,
  collectGeneralReceipt,
  createGeneralReceipt,
  findReceipt,
  generalFixedQr,
  generalPaymentOptions,
  generalReceipts,
  generalTypes,
} from '@/lib/work/finance/general/api';
export {
  invoiceFiles,
  paymentInfo,
  paymentInfoWithFiles,
  paymentMethodNames,
  payments,
  paymentTypeOptions,
} from '@/lib/work/finance/paymentApi';
export { refundInfo, refunds } from '@/lib/work/finance/refundApi';
export {
  confirmInvoice,
  invoice,
  invoices,
  invoiceSummary,
  rejectInvoice,
  setInvoiceQuota,
  titleSuggestions,
  urgeInvoice,
} from '@/lib/work/invoices/api';
export {
  advisorPerformance,
  cardSales,
  cardSalesByStore,
  coachReport,
  dailyReport,
  generalReport,
  orderTypeReport,
  pendingCards,
  stadiumProfit,
} from '@/lib/work/reports/api';
