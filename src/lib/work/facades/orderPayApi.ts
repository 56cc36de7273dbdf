// Making and collecting the orders of courts, lessons and plays.
export {
  chargeAlipayBarcode as alipayBarcode,
  confirmCash,
  createOnlinePayment,
  getPlayOrder as playOrder,
  getPlayOrderCoupons as playOrderCoupons,
  getScheduleOrder as scheduleOrder,
  getScheduleOrderCoupons as scheduleOrderCoupons,
  getUnionOptions as unionOptions,
  payByCard,
  setCoupon,
  setManualDiscount,
} from '@/lib/work/checkout/api';
export {
  confirmSpaceCash,
  getSpaceBatch as spaceBatch,
  paySpaceBatch,
  paySpaceByCard,
} from '@/lib/work/checkout/spaceOrderApi';
export { bookSpaces, bookSpacesBatch, getSpaceOrder as spaceOrder } from '@/lib/work/courts/api';
export { enroll as enrollSchedule } from '@/lib/work/plans/api';
export { enrollPlay } from '@/lib/work/plays/api';
