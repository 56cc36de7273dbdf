/*
 * Maps a payment to what finance sees: a row for the list, a detail built on that row, and the
 * choices offered when it is reviewed. Status, review status and provider are derived by small
 * functions that the routes also filter by, so a listed value and the filter for it agree. Order,
 * cards, refunds and log are looked up when the answer is built.
 */
import { dayOf, isoText, isoTextOrNull } from '../../core/clock.ts';
import {
  CLASS_OF_CHANNEL,
  doneRefundsOf,
  openRefundOf,
  orders,
  paymentTypes,
  paymentTypesOf,
  refundsOf,
  reviewersOf,
  rulesOf,
  SELLER_CHANNELS,
  sellersOf,
  type Payment,
} from '../../core/ledger.ts';
import { logOf } from '../../core/log.ts';
import { staffName } from '../../core/staff.ts';
import { heldCards } from '../../platform/cards/records.ts';
import { cardFundedBy, cardKindOf, cardToWire, invoicesToWire, orderFields } from './orderWire.ts';

export const PAYMENT_STATUS = { waiting: 1, paid: 2, refunded: 3, closed: 4 } as const;

const REVIEW_STATUS = { pending: 1, confirmed: 2, rejected: 3 } as const;

const LOG_WORDS: Record<string, string> = { 'payment.confirm': '确认到账', 'payment.reject': '驳回收款' };

/**
 * Refunded is here a state of the order, not of the payment: a paid one turns from 2 to 3 when its
 * order is refunded, and stays 2 while only part has gone back.
 */
export const paymentStatusOf = ({ state, orderId }: Payment) =>
  PAYMENT_STATUS[state === 'paid' && orders.need(orderId).state === 'refunded' ? 'refunded' : state];

export const reviewStatusOf = ({ review }: Payment) => (review ? REVIEW_STATUS[review.state] : 0);

/**
 * One channel goes out under a shorter name, so code that compares providers must use this result
 * and not the raw channel.
 */
export const providerOf = ({ channel }: Pick<Payment, 'channel'>) =>
  channel === 'alipay_isv' ? 'alipay' : channel;

/** As the type is called now. */
export const typeNameOf = ({ typeId, typeName }: Payment) => paymentTypes.get(typeId ?? 0)?.name ?? typeName;

export function paymentToWire(payment: Payment) {
  const order = orders.need(payment.orderId);
  return {
    id: payment.id,
    ...orderFields(order),
    cardKind: cardKindOf(order),
    amount: payment.cash,
    provider: providerOf(payment),
    paymentTypeName: typeNameOf(payment),
    status: paymentStatusOf(payment),
    reviewStatus: reviewStatusOf(payment),
    reviewStaffIds: reviewersOf(payment),
    paidAt: isoTextOrNull(payment.paidAt),
  };
}

/**
 * Null unless the payment was paid through one of the two channels handled below. Built numbers
 * depend on the id and the day of payment alone, so repeated reads agree. Id 42 ends outTradeNo
 * with 000042 and has the serial 0000332598, from 42 × 7919 = 332598.
 */
export function gatewayOf(payment: Payment) {
  const { id, channel, cash, paidAt, txnNo } = payment;
  if (!paidAt) return null;
  const day = dayOf(paidAt).replaceAll('-', '');
  const outTradeNo = `P${day}${String(id).padStart(6, '0')}`;
  const serial = String(id * 7919).padStart(10, '0');
  const isRefunded = paymentStatusOf(payment) === PAYMENT_STATUS.refunded;
  if (channel === 'wechat') {
    const transactionId = txnNo || `4200002${day}${serial}`;
    const tradeStateDesc = isRefunded ? '转入退款' : '支付成功';
    return { channel, outTradeNo, transactionId, totalFee: cash, tradeStateDesc };
  }
  if (channel !== 'alipay_isv') return null;
  const tradeNo = txnNo || `${day}2200141${serial}`;
  const tradeStatus = isRefunded ? 'TRADE_CLOSED' : 'TRADE_SUCCESS';
  return { channel: 'alipay', outTradeNo, tradeNo, totalAmount: cash, tradeStatus };
}

/** The oldest first. */
function logToWire({ id, paidAt, takenBy, remark }: Payment) {
  // This first line is made from the payment, not from the log, and has 0 for its id. It reads as
  // registered by staff when somebody took the money, and as a successful payment otherwise.
  const taking = paidAt && {
    id: 0,
    action: takenBy ? '登记收款' : '支付成功',
    operatorName: staffName(takenBy),
    detail: remark,
    createdAt: isoText(paidAt),
  };
  const lines = logOf('payment', id).map((line) => ({
    id: line.id,
    action: LOG_WORDS[line.action] ?? line.action,
    operatorName: staffName(line.staffId),
    detail: line.detail,
    createdAt: isoText(line.at),
  }));
  return [...(taking ? [taking] : []), ...lines.toReversed()];
}

export function paymentDetailToWire(payment: Payment) {
  const order = orders.need(payment.orderId);
  // One card was bought or topped up by the order, the other is the one that the payment itself
  // names; whichever is missing is dropped by flatMap below.
  const cards = [cardFundedBy(order), heldCards.get(payment.card?.cardId ?? 0)];
  return {
    ...paymentToWire(payment),
    advisorName: staffName(order.credit.advisorId),
    paymentTypeNameSnapshot: payment.typeName,
    reviewRemark: payment.review?.remark ?? '',
    reviewAttachments: payment.review?.attachments ?? [],
    voucherImages: payment.vouchers,
    gateway: gatewayOf(payment),
    cards: cards.flatMap((card) => (card ? cardToWire(card) : [])),
    invoices: invoicesToWire(payment),
    refunds: refundsOf(order)
      .filter(({ paymentId, stage }) => paymentId === payment.id && stage !== 'withdrawn')
      .map(({ id, amount }) => ({ id, amount })),
    operationLogs: logToWire(payment),
  };
}

/**
 * The current type stays on offer even if it is disabled or online, so the form can show what is
 * set; other choices are limited to enabled offline types. The amount is locked by a fixed-amount
 * rule, an open refund or a finished one.
 */
export function reviewOptionsToWire(payment: Payment) {
  const order = orders.need(payment.orderId);
  return {
    current: { paymentTypeId: payment.typeId, sellerId: payment.sellerId, provider: providerOf(payment) },
    methods: paymentTypesOf(order.businessId)
      .filter(
        (type) =>
          type.id === payment.typeId || (type.enabled && CLASS_OF_CHANNEL[type.channel] === 'offline'),
      )
      .map(({ id, name, channel, sellerId }) => ({ id, name, channel, sellerId })),
    sellers: sellersOf(order.businessId).map(({ id, name, storeIds, enabled }) => ({
      id,
      name,
      enabled,
      storeSeller: storeIds.includes(order.storeId),
    })),
    sellerChannels: SELLER_CHANNELS,
    amountEditable: !rulesOf(order).fixedAmount && !openRefundOf(order) && doneRefundsOf(order).length === 0,
  };
}
