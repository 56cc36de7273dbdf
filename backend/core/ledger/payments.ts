/*
 * Turns a tender into a payment and settles the order with it. `openPayment` records a waiting
 * attempt whose amount, fee and receiving company are fixed at that moment, and `completePayment`
 * later marks attempt and order as paid; `payOrder` does both at once. The order is checked at
 * both steps because it can change in between. Money taken offline gets a pending review, and its
 * confirmation is announced once finance has decided.
 */
import { now } from '../clock.ts';
import { refuse } from '../refusal.ts';
import { rulesOf, tell } from './kinds.ts';
import { closeAttempts } from './orders.ts';
import {
  CLASS_OF_CHANNEL,
  paymentTypeFor,
  paymentTypes,
  SELLER_CHANNELS,
  sellerOfStore,
  sellers,
  type PaymentType,
} from './paymentTypes.ts';
import {
  amountDue,
  orders,
  payments,
  unpaidOfBatch,
  type CardCharge,
  type Order,
  type PaidPayment,
  type Payment,
} from './records.ts';

/** Only seeds choose the `id`. */
type PaymentNotes = Partial<Pick<Payment, 'id' | 'txnNo' | 'remark' | 'vouchers' | 'takenBy' | 'byHand'>>;

/** Staff collect, by one of the business's payment types. */
export type DeskTender = PaymentNotes & { method: 'desk'; typeId: number; sellerId?: number };

/** `wechat` is the member paying in the app. */
export type Tender =
  DeskTender | (PaymentNotes & ({ method: 'wechat' | 'free' } | { method: 'card'; card: CardCharge }));

type Receipt = Pick<Payment, 'typeId' | 'typeName' | 'channel' | 'sellerId' | 'cash' | 'fee'>;

/**
 * Booked under no payment type and no company. Spread first, so that a case can still set its own
 * `cash`.
 */
const UNBOOKED = { typeId: null, sellerId: null, cash: 0, fee: 0 };
const BY_CARD: Receipt = { ...UNBOOKED, typeName: '会员卡', channel: 'card' };

export const usableType = (order: Order, typeId: number) =>
  paymentTypes.need(typeId, ({ businessId, enabled }) => enabled && businessId === order.businessId);

/**
 * A company bound to the type wins even over a named one. A name given for a channel outside
 * `SELLER_CHANNELS` is ignored, not refused, and the store's own company is used.
 */
function sellerIdFor(order: Order, type: PaymentType, named?: number): number {
  if (type.sellerId !== null) return type.sellerId;
  if (!named || !SELLER_CHANNELS.includes(type.channel)) return sellerOfStore(order.storeId).id;
  return sellers.need(named, ({ businessId, enabled }) => enabled && businessId === order.businessId).id;
}

/**
 * The fee is rounded to whole cents: 12345 at 6 per mille is 74.07, so 74.
 */
export const receiptBy = (order: Order, type: PaymentType, cash: number, sellerId?: number): Receipt => ({
  typeId: type.id,
  typeName: type.name,
  channel: type.channel,
  sellerId: sellerIdFor(order, type, sellerId),
  cash,
  fee: Math.round((cash * type.feePerMille) / 1000),
});

function receiptOf(order: Order, tender: Tender): Receipt {
  // The amount comes from the order, never from the tender.
  const cash = amountDue(order);
  switch (tender.method) {
    case 'desk':
      return receiptBy(order, usableType(order, tender.typeId), cash, tender.sellerId);
    case 'wechat':
      // An order without a line has business 0 and so no payment types to look up; the money is
      // recorded without a fee or a company.
      if (order.line === null) return { ...UNBOOKED, typeName: '微信支付', channel: 'wechat', cash };
      return receiptBy(order, paymentTypeFor(order.businessId, 'wechat'), cash);
    case 'card':
      return BY_CARD;
    case 'free':
      return cash === 0 ? { ...UNBOOKED, typeName: '无需支付', channel: 'free' } : refuse('请选择收款方式');
  }
}

/**
 * Null means that no money class applies. `byHand` outweighs the channel, so a `wechat` payment
 * marked by hand is offline.
 */
export function classOf({ channel, byHand }: Pick<Payment, 'channel' | 'byHand'>) {
  if (channel === 'card' || channel === 'free') return null;
  return byHand ? 'offline' : CLASS_OF_CHANNEL[channel];
}

/** Refuses unless the order could be paid right now. */
export function checkPayable(order: Order): void {
  if (order.state === 'paid') refuse('订单已支付，请勿重复支付');
  if (order.state !== 'unpaid') refuse('订单已关闭，请重新下单');
  // Runs when an attempt is opened and again when it is completed, and more often in a batch, so a
  // `beforePay` rule has to bear repeated calls.
  rulesOf(order).beforePay?.(order);
}

/** An attempt that waits for the customer, such as a code to scan. */
export function openPayment(order: Order, tender: Tender): Payment {
  checkPayable(order);
  const { typeId, typeName, channel, sellerId, cash, fee } = receiptOf(order, tender);
  return payments.adopt({
    id: tender.id ?? payments.nextId,
    orderId: order.id,
    state: 'waiting',
    typeId,
    typeName,
    channel,
    sellerId,
    cash,
    fee,
    card: tender.method === 'card' ? tender.card : null,
    txnNo: tender.txnNo ?? '',
    remark: tender.remark ?? '',
    vouchers: tender.vouchers ?? [],
    takenBy: tender.takenBy ?? null,
    byHand: tender.byHand,
    review: null,
    createdAt: now(),
    paidAt: null,
  });
}

function reviewFor(payment: Payment): Payment['review'] {
  if (payment.typeId === null || payment.cash === 0 || classOf(payment) !== 'offline') return null;
  // A copy, so that later changes to the type's own list do not reach this review.
  const reviewerIds = [...paymentTypes.need(payment.typeId).reviewerIds];
  return { state: 'pending', reviewerIds, by: null, at: null, remark: '', attachments: [] };
}

/** The order may have been paid, closed or priced anew while the attempt waited; then no money moves. */
export function completePayment(payment: Payment): PaidPayment {
  const order = orders.need(payment.orderId);
  checkPayable(order);
  if (payment.state !== 'waiting') refuse('订单金额已变化，请重新支付');

  // The attempt must be paid before `closeAttempts` runs, which would otherwise close it along
  // with the others that wait.
  payments.update(payment, { state: 'paid', paidAt: now(), review: reviewFor(payment) });
  orders.update(order, { state: 'paid' });
  closeAttempts(order);
  tell(order, (listener) => listener.onPaid?.(order));
  // With a review pending, `confirmPayment` sends this instead.
  if (!payment.review) tell(order, (listener) => listener.onConfirmed?.(order));
  return payment as PaidPayment;
}

export const payOrder = (order: Order, tender: Tender) => completePayment(openPayment(order, tender));

/** Takes offline money for every unpaid order of this order's batch, or for none. */
export function payBatch(order: Order, tender: DeskTender): PaidPayment[] {
  // `unpaidOfBatch` leaves out closed and paid orders, so without this check a closed order would
  // be skipped silently while the rest of its batch was paid.
  checkPayable(order);
  const batch = unpaidOfBatch(order);
  // The whole batch is checked before the first payment: if the third order of three is refused
  // here, the first two are still unpaid.
  for (const each of batch) {
    checkPayable(each);
    if (classOf(receiptOf(each, tender)) !== 'offline') refuse('该收款方式不能合并收款');
  }
  return batch.map((each) => payOrder(each, tender));
}
