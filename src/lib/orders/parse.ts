/*
 * Turns the backend's raw records into the typed orders that the list, the detail and the rules
 * for refunds and invoices work from. Rows and details both start from parseOrderBase and add
 * their own fields, while upcoming orders and frequent stadiums are read separately. Where a value
 * can come under several names, ?? takes the first that is neither null nor undefined, so a 0
 * stands and does not fall through to the next name.
 */
import { isRecord, num, optionalFlag, record, records, strictFlag, text, type Raw } from '@/lib/read/fields';

import { PLATFORM_ORDER_STATUS_TEXT } from './labels';
import {
  ORDER,
  type FrequentStadium,
  type PlatformOrder,
  type PlatformOrderDetail,
  type SpaceDeduction,
  type UpcomingOrder,
} from './types';

/**
 * What a card covered of a court booking or a play. invoiceNote takes a result other than null as
 * a sign that a card paid. Lessons get null here, since their deduction is read from a separate
 * reply by parseScheduleDeduction.
 */
export function parseSpaceDeduction(raw: Raw): SpaceDeduction | null {
  if (raw.order_type !== 'space' && raw.order_type !== 'group_play') return null;
  // Negative values are raised to 0 first, so a count of -1 with a worth of 0 gives null and not a
  // deduction.
  const consumeCount = Math.max(0, num(raw.consumption_count));
  const consumeWorth = Math.max(0, num(raw.consumption_worth));
  if (consumeCount === 0 && consumeWorth === 0) return null;
  return { originalAmount: num(raw.amount), cashAmount: num(raw.actual_amount), consumeCount, consumeWorth };
}

/**
 * The order may sit under "order" or be the reply itself. Unlike parseSpaceDeduction, this answers
 * an object even when no card was used.
 */
export function parseScheduleDeduction(reply: Raw): SpaceDeduction {
  const raw = isRecord(reply.order) ? reply.order : reply;
  const consumeCount = num(raw.consumption_count);
  const consumeWorth = num(raw.consumption_worth);
  // A cash_amount that is present is taken at its word, even 1. Without one, a payment_amount of 1
  // beside a consumption_count of 1 ends as cashAmount 0, but stays 1 when no card was used.
  const cash = num(raw.cash_amount ?? record(raw.payment).payment_amount ?? raw.payment_amount);
  // Stores book a lesson that a card paid in full as a payment of one cent.
  const isToken = raw.cash_amount == null && (consumeCount > 0 || consumeWorth > 0) && cash <= 1;
  return {
    originalAmount: num(raw.original_amount ?? raw.consume_price),
    cashAmount: isToken ? 0 : cash,
    consumeCount,
    consumeWorth,
  };
}

/**
 * The fallback id is for a reply that names no order. A missing status counts as unpaid, and the
 * table supplies the status text only where the backend sends none.
 */
function parseOrderBase(raw: Raw, fallbackId = 0) {
  const status = num(raw.status, ORDER.unpaid);
  return {
    orderId: num(raw.platform_order_id ?? raw.order_id, fallbackId),
    orderNo: text(raw.order_no),
    orderType: text(raw.order_type),
    status,
    statusText: text(raw.status_text ?? PLATFORM_ORDER_STATUS_TEXT[status]),
    cardItemType: num(raw.card_item_type),
    spaceDeduction: parseSpaceDeduction(raw),
    stadiumId: num(raw.stadium_id),
    stadiumName: text(raw.stadium_name),
    itemName: text(raw.item_name),
    date: text(raw.date),
    saasOrderId: num(raw.saas_order_id),
    saasPaymentId: num(raw.saas_payment_id),
    refundPending: strictFlag(raw.refund_pending),
    refundReview: strictFlag(raw.refund_review),
    needRedeem: Boolean(raw.need_redeem),
    redeemDeadline: text(raw.redeem_deadline),
    expiredAt: text(raw.expired_at),
  };
}

/**
 * Here amount is what was actually paid and originalAmount the price before that; in a detail,
 * amount is the price and actualAmount what was paid.
 */
export const parseOrder = (raw: Raw): PlatformOrder => ({
  ...parseOrderBase(raw),
  amount: num(raw.actual_amount ?? raw.amount),
  originalAmount: num(raw.amount),
  clubName: text(raw.club_name),
  businessId: num(raw.business_id),
  sellerId: num(raw.seller_id),
  invoiceable: strictFlag(raw.invoiceable),
  invoiceStatus: num(raw.invoice_status),
  invoiceAmount: num(raw.invoice_amount ?? raw.actual_amount ?? raw.amount),
  used: strictFlag(raw.used),
  isAlternate: Boolean(raw.is_alternate),
});

/**
 * The asked id fills in when the reply has none. canRefund must keep "not said" apart from false,
 * because barOffer withholds the refund only on false. transfer must be null when nothing is on
 * offer: cancelTransfer compares with null to learn whether a withdrawal went through.
 */
export function parseOrderDetail(raw: Raw, askedId: number): PlatformOrderDetail {
  const detail = record(raw.detail);
  return {
    ...parseOrderBase(raw, askedId),
    amount: num(raw.amount),
    discountAmount: num(raw.discount_amount),
    actualAmount: num(raw.actual_amount ?? raw.amount),
    invoiceable: optionalFlag(raw.invoiceable),
    stadiumCover: text(raw.stadium_cover),
    stadiumAddress: text(raw.stadium_address),
    payMethod: text(raw.pay_method),
    payTime: text(raw.pay_time),
    createdAt: text(raw.created_at),
    spaces: records(detail.spaces).map((space) => ({
      spaceName: text(space.space_name),
      startTime: text(space.start_time),
      endTime: text(space.end_time),
    })),
    scheduleName: text(detail.schedule_name),
    coachName: text(detail.coach_name),
    coachAvatar: text(detail.coach_avatar),
    startTime: text(detail.start_time),
    endTime: text(detail.end_time),
    playName: text(detail.play_name),
    courtNames: text(detail.court_names),
    currentCount: num(detail.current_count),
    maxCount: num(detail.max_count),
    redeemAt: text(raw.redeem_at),
    canRefund: optionalFlag(raw.can_refund),
    canTransfer: optionalFlag(raw.can_transfer),
    transfer: isRecord(raw.transfer)
      ? { alternateId: num(raw.transfer.alternate_id), matched: Boolean(raw.transfer.matched) }
      : null,
  };
}

/**
 * A missing status counts as paid here, not as unpaid as in parseOrderBase, and the id is read
 * from platform_order_id alone.
 */
export const parseUpcomingOrder = (raw: Raw): UpcomingOrder => ({
  orderId: num(raw.platform_order_id),
  status: num(raw.status, ORDER.paid),
  orderType: text(raw.order_type),
  itemName: text(raw.item_name),
  stadiumId: num(raw.stadium_id),
  stadiumName: text(raw.stadium_name),
  stadiumAddress: text(raw.stadium_address),
  coachName: text(raw.coach_name),
  spaceName: text(raw.space_name),
  spaceNames: text(raw.space_names),
  date: text(raw.date),
  startTime: text(raw.start_time),
  endTime: text(raw.end_time),
  needRedeem: Boolean(raw.need_redeem),
  ended: Boolean(raw.ended),
  redeemDeadline: text(raw.redeem_deadline),
  orderNo: text(raw.order_no),
  amount: num(raw.amount),
  payWay: text(raw.pay_way),
  refundPending: Boolean(raw.refund_pending),
});

export const parseFrequentStadium = (raw: Raw): FrequentStadium => ({
  stadiumId: num(raw.stadium_id),
  businessId: num(raw.business_id),
  name: text(raw.name),
  cover: text(raw.cover),
  address: text(raw.address),
  times: num(raw.times),
  spaceTimes: num(raw.space_times),
  scheduleTimes: num(raw.schedule_times),
  playTimes: num(raw.play_times),
});
