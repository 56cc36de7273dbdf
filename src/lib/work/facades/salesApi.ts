// What advisors work with.
export {
  applyCardOperation,
  cardDetail,
  cardPackages,
  cardTypesOnSale,
  consumeLogs,
  memberCards,
  refundOptions,
} from '@/lib/work/cards/api';
export {
  cancelOrder,
  checkCardContracts,
  confirmCash,
  paymentCandidates,
  paymentQrcode,
  paymentTypes,
  voucherCheck,
} from '@/lib/work/checkout/api';
export { sellCard } from '@/lib/work/checkout/sale/api';
export { advisorDetail, advisorReport } from '@/lib/work/home/advisor/api';
export { applyInvoice, cardInvoicePayments, paymentInvoicePayments } from '@/lib/work/invoices/api';
export { allAdvisors } from '@/lib/work/hq/api';
export {
  addFollow,
  cardOptions,
  channels,
  claimCustomers,
  createCustomer,
  createTag,
  customer,
  customerById,
  customerCount,
  customerDashboard,
  customerDetail,
  customers,
  distributeCustomer,
  dueCustomers,
  follows,
  inviters,
  lookUpCustomer,
  prepareCard,
  projectTypes,
  sellAdvisors,
  tags,
  transferCustomers,
  transferCustomersByFilter,
  updateCustomer,
  wasClaimedByOthers,
} from '@/lib/work/leads/api';
export {
  createMember,
  member,
  memberByPhone,
  memberOptions,
  memberTxSearch,
  updateMemberRemark,
} from '@/lib/work/members/api';
export { bookTrial, trialPaymentOptions } from '@/lib/work/trials/api';
