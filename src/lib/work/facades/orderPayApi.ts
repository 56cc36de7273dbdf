// Making and collecting the orders of courts, lessons and plays.
export {
  chargeAlipayBarcode,
  confirmCash,
  consumeVoucher,
  createOnlinePayment,
  isOrderPaid,
  payByCard,
  playOrder,
  playOrderCoupons,
  prepareVoucher,
  releaseVoucher,
  scheduleOrder,
  scheduleOrderCoupons,
  setCoupon,
  setManualDiscount,
  unionOptions,
  voucherCheckout,
} from '@/lib/work/checkout/api';
export {
  confirmSpaceCash,
  paySpaceBatch,
  paySpaceByCard,
  spaceBatch,
} from '@/lib/work/checkout/spaceOrderApi';
