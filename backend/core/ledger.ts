// Every purchase is an order of some kind. What holds a court, a place or stock, what a card has left and
// what a report adds up are all read from the ledger. Subjects use it through this file alone.

export { rulesOf, watchLedger, type KindRules, type OrderHooks } from './ledger/kinds.ts';
export {
  cancelOrder,
  defineOrderKind,
  newBatchId,
  PAY_WINDOW,
  setCoupon,
  setDiscount,
  setPayDeadline,
  type OrderDraft,
} from './ledger/orders.ts';
export { confirmPayment, rejectPayment, reviewersOf } from './ledger/paymentReview.ts';
export {
  checkPayable,
  classOf,
  completePayment,
  openPayment,
  payBatch,
  payOrder,
  type DeskTender,
  type Tender,
} from './ledger/payments.ts';
export * from './ledger/paymentTypes.ts';
export * from './ledger/records.ts';
export {
  costNothing,
  failRefund,
  firstStartOf,
  FREE_CANCEL_HOURS,
  isApprovable,
  isFreelyCancelled,
  refundAtOnce,
  refundOrder,
  refundStageByStart,
  reviewAtStore,
  reviewInFinance,
  transferRefund,
  unreviewedStage,
  withdrawRefund,
  type RefundTerms,
} from './ledger/refunds.ts';
