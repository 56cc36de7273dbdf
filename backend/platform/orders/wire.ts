// An order as its member sees it, whatever its kind.
import { ITEM_TYPE } from '../cards/records.ts';
import { dayOf, endMinutesOf, hhmm, isoText, isoTextOrNull, minutesOf, now } from '../../core/clock.ts';
import {
  amountCharged,
  doneRefundsOf,
  isInReview,
  openRefundOf,
  paymentOf,
  refundsOf,
  rulesOf,
  type CardCharge,
  type Order,
  type OrderState,
  type Payment,
  type Refund,
} from '../../core/ledger.ts';
import { businesses, stores } from '../../core/stores.ts';
import { Input } from '../../http/Input.ts';
import { invoiceStatusOf, invoiceSumOf, isInvoiceable } from '../invoice/records.ts';

/**
 * These numbers are sent out and also compared with the `status` parameter of the order list, so a
 * change affects both.
 */
export const ORDER_STATUS: Record<OrderState, number> = { unpaid: 1, paid: 2, cancelled: 3, refunded: 4 };

const OFFLINE = { code: 'offline', words: '线下支付' };

const PAY_METHODS: Partial<Record<Payment['channel'], typeof OFFLINE>> = {
  wechat: { code: 'wechat_app', words: '微信支付' },
  alipay_isv: { code: 'alipay', words: '支付宝' },
  card: { code: 'card', words: '会员卡' },
  free: { code: '', words: '' },
};

/** Members are not told who reviews. What went back to a card, where it is at once, has no stage. */
export function refundStageToWire(refund: Refund) {
  // Review is tested first, so a refund of 0 that is still in review answers 'review' and not
  // null.
  if (isInReview(refund)) return 'review';
  return refund.amount > 0 ? refund.stage : null;
}

/** Their orders tell the cash and a card's share apart. Other kinds have one amount, however it was paid. */
const KINDS_WITH_DEDUCTION = new Set(['space', 'schedule', 'group_play']);

/**
 * An order without a payment is treated as 'free', which gives an empty code and no words. A
 * channel that `PAY_METHODS` lacks is shown as paid offline.
 */
const payMethodOf = (order: Order) => PAY_METHODS[paymentOf(order)?.channel ?? 'free'] ?? OFFLINE;

/**
 * An order without a period never ends. One with a period ends at the very moment of `endsAt`, or
 * sooner if its kind's `endedEarly` says so.
 */
export const hasEnded = (order: Order) =>
  order.period !== null && (order.period.endsAt <= now() || !!rulesOf(order).endedEarly?.(order));

/**
 * `hasEnded` is included because a kind may declare an order over before its start, and that one
 * must count as begun too.
 */
export const hasBegun = (order: Order) =>
  order.period !== null && (order.period.startsAt <= now() || hasEnded(order));

/**
 * An open refund keeps an order unfinished whatever its state. A paid order without a period and
 * without such a refund is finished.
 */
export const isUnfinished = (order: Order) =>
  order.state === 'unpaid' ||
  (order.state === 'paid' && order.period !== null && !hasEnded(order)) ||
  openRefundOf(order) !== undefined;

/**
 * Without a `handIn` the optional chain yields undefined, which is not null, so the answer is
 * false. An open refund suspends the wait.
 */
export const awaitsRedemption = (order: Order) =>
  order.state === 'paid' && order.handIn?.at === null && !openRefundOf(order);

/**
 * Where something is to be handed in, that alone decides, and the end of the period does not
 * matter.
 */
const isUsed = (order: Order) =>
  order.state === 'paid' && (order.handIn ? order.handIn.at !== null : hasEnded(order));

/**
 * `worth` is money on a stored-value card and a count on others, so at most one field is filled. A
 * worth of 2 on a card of neither value nor days gives 0 and 2, and a card of days gives 0 and 0.
 */
const consumptionOf = ({ itemType, worth }: CardCharge) => ({
  card_item_type: itemType,
  consumption_worth: itemType === ITEM_TYPE.value ? worth : 0,
  consumption_count: itemType === ITEM_TYPE.value || itemType === ITEM_TYPE.days ? 0 : worth,
});

/** What the order costs in money, be that cash or stored value at a member's price. */
function priceOf(order: Order): number {
  // If an order of 8000 cost 6000 of stored value, the price is 6000. Other cards carry no money
  // in `worth`, so the amount charged is used.
  const card = paymentOf(order)?.card;
  return card?.itemType === ITEM_TYPE.value ? card.worth : amountCharged(order);
}

export const statusToWire = (order: Order) => ({
  status: ORDER_STATUS[order.state],
  order_no: order.no,
  pay_method: payMethodOf(order).code,
});

export const typeOf = (order: Order) => rulesOf(order).type ?? order.kind;

const headOf = (order: Order) => ({
  ...statusToWire(order),
  platform_order_id: order.id,
  order_type: typeOf(order),
  item_name: order.title,
  stadium_id: order.storeId,
  stadium_name: stores.need(order.storeId).name,
  stadium_address: stores.need(order.storeId).address,
  date: order.period ? dayOf(order.period.startsAt) : '',
  need_redeem: awaitsRedemption(order),
  redeem_deadline: isoTextOrNull(order.handIn?.by),
  refund_pending: openRefundOf(order) !== undefined,
});

/** For cards that were handed back without a payout. */
const HANDED_BACK: Partial<Record<Refund['kind'], string>> = {
  none: '已退卡',
  transfer_stadium: '已转店',
  transfer_project: '已转项目',
};

function ownStatusText(order: Order): string | undefined {
  // The latest finished refund supplies the words for a refunded order, if its kind is in
  // `HANDED_BACK`. On a paid order any finished refund means a partial one, and that takes
  // precedence over being used.
  const last = doneRefundsOf(order).at(-1);
  if (order.state === 'refunded') return last && HANDED_BACK[last.kind];
  if (order.state === 'paid' && last) return '部分退款';
  return isUsed(order) ? '已完成' : undefined;
}

/**
 * The kind's `topFields` are spread last and so replace fields of the same name. The consumption
 * fields are left out unless a card paid. `discount_amount` is held at 0 or above: 8000 charged at
 * 7000 gives 1000, and at 8500 gives 0.
 */
export function orderToWire(order: Order) {
  const payment = paymentOf(order);
  return {
    ...headOf(order),
    saas_order_id: order.id,
    saas_payment_id: payment?.id ?? 0,
    business_id: order.businessId,
    seller_id: payment?.sellerId ?? 0,
    club_name: businesses.get(order.businessId)?.name ?? '',
    amount: order.amount,
    discount_amount: Math.max(0, order.amount - amountCharged(order)),
    actual_amount: payment && KINDS_WITH_DEDUCTION.has(order.kind) ? payment.cash : priceOf(order),
    ...(payment?.card && consumptionOf(payment.card)),
    invoiceable: payment ? isInvoiceable(payment) : false,
    invoice_status: payment ? invoiceStatusOf(payment) : 0,
    invoice_amount: payment && invoiceSumOf(payment),
    refund_review: refundsOf(order).some(isInReview),
    used: isUsed(order),
    status_text: ownStatusText(order),
    expired_at: order.state === 'unpaid' ? isoText(order.payBy) : null,
    ...rulesOf(order).topFields?.(order),
  };
}

/**
 * A refund is offered while the order is paid, its kind's rules have a `refundStage`, and it is
 * neither used nor begun. `orderToWire` comes last, so its fields win over those above.
 */
export const orderDetailToWire = (order: Order) => ({
  stadium_cover: stores.need(order.storeId).cover,
  created_at: isoText(order.createdAt),
  pay_time: isoTextOrNull(paymentOf(order)?.paidAt),
  redeem_at: isoTextOrNull(order.handIn?.at),
  can_refund: order.state === 'paid' && 'refundStage' in rulesOf(order) && !isUsed(order) && !hasBegun(order),
  detail: rulesOf(order).describe?.(order) ?? {},
  ...orderToWire(order),
});

/**
 * The period is passed separately because an order's own may be null, and callers must have ruled
 * that out.
 */
export function bookingToWire(order: Order, { startsAt, endsAt }: NonNullable<Order['period']>) {
  const detail = new Input(rulesOf(order).describe?.(order));
  const ownHours = rulesOf(order).ownHours?.(order);
  // Several slots on one court name it once: slots on A, A and B give A and B. The first becomes
  // `space_name`, and `space_names` joins them unless the kind words its own hours.
  const courts = [...new Set(detail.records('spaces').map((space) => space.text('space_name')))];
  return {
    ...headOf(order),
    coach_name: detail.text('coach_name'),
    space_name: courts[0] ?? detail.text('space_name'),
    space_names: ownHours || courts.join('、') || detail.text('court_names'),
    start_time: hhmm(minutesOf(startsAt)),
    // Separate hours have no one end.
    end_time: ownHours ? '' : hhmm(endMinutesOf(endsAt)),
    ended: hasEnded(order),
    amount: priceOf(order),
    pay_way: payMethodOf(order).words,
  };
}
