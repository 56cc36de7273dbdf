// The finance lists and the reports.
export { getCardPackageOptions as cardPackages, getCardTypeOptions as cardTypes } from '@/lib/work/cards/api';
export { getCourses as courses } from '@/lib/work/classes/api';
export { getStaffOptions as staffOptions } from '@/lib/work/finance/api';
export {
  cancelGeneralReceipt,
  collectGeneralReceipt,
  createFixedQr as generalFixedQr,
  createGeneralReceipt,
  getGeneralPaymentTypes as generalPaymentOptions,
  getGeneralReceipts as generalReceipts,
  getGeneralTypes as generalTypes,
} from '@/lib/work/finance/general/api';
export {
  getPayment as paymentInfo,
  getPaymentMethodNames as paymentMethodNames,
  getPayments as payments,
  getPaymentTypes as paymentTypeOptions,
} from '@/lib/work/finance/paymentApi';
export { getRefund as refundInfo, getRefunds as refunds } from '@/lib/work/finance/refundApi';
export {
  getAdvisorPerformance as advisorPerformance,
  getCardSales as cardSales,
  getCardSalesByStore as cardSalesByStore,
  getCoachReport as coach,
  getDailyReport as dailyReport,
  getGeneralReport as general,
  getPendingCards as pendingCards,
  getStadiumProfit as stadiumProfit,
  getUsageReport as orderType,
} from '@/lib/work/reports/api';
