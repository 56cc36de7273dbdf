// What advisors work with.
export {
  addFollow,
  claimCustomers as claim,
  createCustomer,
  createTag,
  distributeCustomer,
  getCardOptions as cardOptions,
  getChannels as channels,
  getCustomer as customer,
  getCustomerById as customerById,
  getCustomerCount as customerCount,
  getCustomerDashboard as dashboard,
  getCustomerDetail as customerDetail,
  getCustomers as customers,
  getDueCustomers as todo,
  getFollows as follows,
  getInviters as inviters,
  getProjectTypes as projectTypes,
  getSellAdvisors as sellAdvisors,
  getTags as tags,
  lookUpCustomer as lookup,
  prepareCard,
  transferCustomers,
  transferCustomersByFilter,
  updateCustomer,
} from '@/lib/work/leads/api';
export {
  createMember,
  getMember as member,
  getMemberByPhone as memberByPhone,
  getMemberOptions as memberOptions,
  searchMembersForSale as memberTxSearch,
  updateMemberRemark,
} from '@/lib/work/members/api';
export {
  applyCardOperation,
  getCardDetail as cardDetail,
  getCardItemsOnSale as cardTypes,
  getCardPackageOptions as cardPackages,
  getConsumeLogs as consumeLogs,
  getMemberCards as memberCards,
  getRefundOptions as refundOptions,
} from '@/lib/work/cards/api';
export {
  applyInvoice,
  getCardInvoicePayments as cardInvoicePayments,
  getPaymentProgress as paymentInvoicePayments,
} from '@/lib/work/invoices/api';
export {
  cancelOrder,
  checkCardContracts,
  checkVoucherImages as voucherCheck,
  confirmCash,
  getPaymentCandidates as paymentCandidates,
  getPaymentQrcode as paymentQrcode,
  getPaymentTypes as paymentTypes,
} from '@/lib/work/checkout/api';
export { sellCard as sell } from '@/lib/work/checkout/sale/api';
export { bookTrial, getTrialPaymentOptions as trialPaymentOptions } from '@/lib/work/trials/api';
export {
  getAdvisorDetail as advisorDetail,
  getAdvisorReport as advisorReport,
} from '@/lib/work/home/advisor/api';
