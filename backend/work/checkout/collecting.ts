// Taking an order's money at the desk, and changing its price before.

import {
  amountDue,
  checkPayable,
  CLASS_OF_CHANNEL,
  orders,
  paymentTypes,
  paymentTypesOf,
  payBatch,
  payOrder,
  setCoupon,
  setDiscount,
  unpaidOfBatch,
  type Channel,
  type DeskTender,
  type MemberOrder,
  type Order,
  type PaidPayment,
} from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { refuse } from '../../core/refusal.ts';
import { sumOf } from '../../core/sums.ts';
import type { Input } from '../../http/Input.ts';
import { payBatchByCard, payByCard } from '../../platform/cards/paying.ts';
import { applyCoupon, coupons } from '../../platform/payment/coupons.ts';
import type { Desk } from './access.ts';
import { checkNoVoucherUnderWay } from './vouchers.ts';

/**
 * The ways in which money can arrive. The desk asks for 'offline', 'online' or 'voucher',
 * depending on the route.
 */
type PayClass = (typeof CLASS_OF_CHANNEL)[Channel];

/**
 * Accepts only an image carried inside the request as base64 with at least one character of data,
 * so an ordinary link or a script address does not match.
 */
const SCREENSHOT = /^data:image\/(png|jpeg|webp);base64,[A-Za-z0-9+/]+=*$/;

export const usableTypesOf = (businessId: number) =>
  paymentTypesOf(businessId).filter(({ enabled }) => enabled);

/**
 * Finds the payment type and makes sure that it suits the route. A type that is disabled or
 * belongs to another business is not among the usable ones, so it counts as not found.
 */
export function typeOfClass(order: Order, typeId: number, wanted: PayClass) {
  if (!typeId) refuse('请选择收款方式');
  const type = paymentTypes.need(typeId, (each) => usableTypesOf(order.businessId).includes(each));
  return CLASS_OF_CHANNEL[type.channel] === wanted ? type : refuse(`「${type.name}」不能这样收款`);
}

export function screenshotsIn(input: Input, name: string): string[] {
  const images = input.list(name).map(String);
  if (images.length > 3) refuse('最多上传 3 张截图');
  // The limit counts characters of the whole data URI. Base64 turns 3 bytes into 4 characters, so
  // 2,700,000 characters hold about 2 MB of image. Length is tested first, which spares the
  // pattern from running over a huge string.
  if (images.some((url) => url.length > 2_700_000 || !SCREENSHOT.test(url))) {
    refuse('截图格式或大小不符合要求');
  }
  return images;
}

/**
 * The remark is trimmed before it is cut to 255 characters, so leading blanks do not use up the
 * room.
 */
export const notesOf = ({ acting }: Desk, input: Input) => ({
  remark: input.text('remark').trim().slice(0, 255),
  takenBy: acting.staff.id,
});

/** The kinds of order that show their log. */
const LOGGED_AS: Record<string, string> = { space: 'space', group_play: 'play' };

export function logAtDesk(
  { order, acting }: Desk,
  action: string,
  detail: Record<string, unknown> = {},
): void {
  // A kind without an entry is skipped silently. For a play, the action 'collect' is logged as
  // 'play.collect'.
  const subject = LOGGED_AS[order.kind];
  if (subject) {
    logOperation('order', order.id, `${subject}.${action}`, { staffId: acting.staff.id, ...detail });
  }
}

/**
 * Card sales need proof of payment from everyone, lessons and plays only when the sales portal
 * takes the money.
 */
const needsScreenshot = ({ order: { kind }, acting }: Desk) =>
  kind === 'card' || (acting.portal === 'sales' && (kind === 'schedule' || kind === 'group_play'));

function offlineTender(desk: Desk, input: Input): DeskTender {
  const type = typeOfClass(desk.order, input.int('paymentTypeId'), 'offline');
  const vouchers = screenshotsIn(input, 'voucherImages');
  // Cash is exempt, since it leaves no transfer to photograph.
  if (vouchers.length === 0 && type.channel !== 'cash' && needsScreenshot(desk)) refuse('请上传到账截图凭证');
  // The default makes a missing sellerId count as a match, so only a request that names a
  // different seller than the bound one is refused.
  if (type.sellerId && input.int('sellerId', type.sellerId) !== type.sellerId) {
    refuse(`「${type.name}」只能记到它绑定的收款主体，请不要另选`);
  }
  return {
    ...notesOf(desk, input),
    method: 'desk',
    typeId: type.id,
    sellerId: input.int('sellerId'),
    txnNo: input.text('providerTxnId').trim().slice(0, 64),
    vouchers,
  };
}

/**
 * Writes one log entry for each payment, under the payment's own order, so a batch shows up in the
 * log of every order it paid. Only the cash part is summed for the reply.
 */
function logged({ acting }: Desk, made: PaidPayment[]) {
  for (const { orderId, card, txnNo, remark } of made) {
    logAtDesk({ order: orders.need(orderId), acting }, card ? 'pay_card' : 'collect', {
      providerTxnId: txnNo,
      remark,
    });
  }
  return { paid: made.length, cashAmount: sumOf(made, ({ cash }) => cash) };
}

/**
 * Every way of taking money goes through this check, because a voucher being consumed may still
 * turn out to have paid the order.
 */
export function checkCollectable(order: Order): void {
  checkPayable(order);
  checkNoVoucherUnderWay(order);
}

/** An order that costs nothing needs no type. */
export function registerReceipt(desk: Desk, input: Input) {
  const { order } = desk;
  checkCollectable(order);
  // Naming a payment type, even for an order that costs nothing, sends it down the offline path
  // with that path's checks.
  const isFree = amountDue(order) === 0 && !input.has('paymentTypeId');
  const payment = payOrder(
    order,
    isFree ? { ...notesOf(desk, input), method: 'free' } : offlineTender(desk, input),
  );
  return logged(desk, [payment]);
}

export function chargeCard(desk: Desk, input: Input) {
  checkCollectable(desk.order);
  return logged(desk, [payByCard(desk.order, input.int('cardId'), notesOf(desk, input))]);
}

/** Every unpaid order of the batch, or none. */
export function collectBatch(desk: Desk, input: Input) {
  const { order } = desk;
  // Comes before unpaidOfBatch, which leaves paid orders out: without it, a paid order could still
  // be used to pay the rest of its batch.
  checkPayable(order);
  // All orders are checked before any money is recorded, so one voucher under way stops the whole
  // batch.
  unpaidOfBatch(order).forEach(checkCollectable);
  const made =
    input.text('method') === 'card'
      ? payBatchByCard(order, input.int('cardId'), notesOf(desk, input))
      : payBatch(order, offlineTender(desk, input));
  return logged(desk, made);
}

export function changeCoupon(desk: Desk, input: Input): void {
  const { order } = desk;
  checkNoVoucherUnderWay(order);
  // A request without couponId takes the coupon off. Otherwise the coupon is looked up by id but
  // applied by its code, the same way as a code that a member enters.
  if (input.has('couponId')) applyCoupon(order as MemberOrder, coupons.need(input.int('couponId')).code);
  else setCoupon(order, null);
  logAtDesk(desk, 'coupon', { after: order.coupon?.id, cashAmount: amountDue(order) });
}

export function changeDiscount(desk: Desk, input: Input): void {
  const { order } = desk;
  // Read before setDiscount overwrites it, so that the log can show both values.
  const before = order.discount;
  checkNoVoucherUnderWay(order);
  // NaN keeps a missing amount apart from 0, which is a real request to remove the discount.
  setDiscount(order, input.number('manualDiscountAmount', NaN));
  logAtDesk(desk, 'discount', { before, after: order.discount, cashAmount: amountDue(order) });
}
