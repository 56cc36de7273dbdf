// The discount that staff give on the checkout. The order's discount is that and the reduction of the sale.

import { amountDue, setDiscount, type Order } from '../../../core/ledger.ts';
import { yuanWithUnit } from '../../../core/money.ts';
import { refuse } from '../../../core/refusal.ts';
import { cardOrders } from '../../../platform/cards/buying.ts';
import { contractsOf, reissueUnsigned } from '../../../platform/esign/contracts.ts';
import { lowestPriceOf } from '../../cards/catalogue.ts';
import { checkNoVoucherUnderWay } from '../vouchers.ts';
import { salePrices } from './selling.ts';

/**
 * An order with no record in `salePrices` counts as not reduced. Its floor comes from the
 * catalogue if it is for a card, and is 0 otherwise.
 */
const pricesOf = (order: Order) =>
  salePrices.get(order.id) ?? {
    reduced: 0,
    floor: cardOrders.is(order) ? lowestPriceOf(order.detail.item) : 0,
  };

/**
 * An empty answer means that the discount may still change.
 */
function whyFixed(order: Order): string {
  if (order.state !== 'unpaid') return '订单已支付或已关闭，不能调整优惠';
  if (order.coupon) return '客户已使用优惠券，不能再叠加优惠';
  return contractsOf(order).some(({ signedAt }) => signedAt) ? '合同已签署，成交价不能再调整' : '';
}

export function payDiscountOf(order: Order) {
  const { reduced, floor } = pricesOf(order);
  const reason = whyFixed(order);
  // For a card of 216,000 cents sold at 10,000 off, the base is 206,000. With a floor of 194,400,
  // staff can give 11,600 more.
  return {
    orderId: order.id,
    baseAmount: order.amount - reduced,
    minAmount: floor,
    manualDiscountAmount: Math.max(0, order.discount - reduced),
    adjustable: !reason,
    reason,
  };
}

export function setPayDiscount(order: Order, amount: number) {
  const { baseAmount, minAmount, manualDiscountAmount, reason } = payDiscountOf(order);
  if (reason) refuse(reason);
  checkNoVoucherUnderWay(order);
  if (!Number.isInteger(amount) || amount < 0) refuse('优惠金额不正确');
  // An amount of 0 skips the floor, so a discount can be taken back whatever the base is.
  if (amount > 0 && baseAmount - amount < minAmount) refuse(`成交价不能低于 ${yuanWithUnit(minAmount)}`);
  // `setDiscount` takes the order's whole discount, so the sale's part is added again: 10,000 +
  // 11,600 = 21,600.
  setDiscount(order, pricesOf(order).reduced + amount);
  // `manualDiscountAmount` was read before the change. Setting the same amount again leaves the
  // contracts as they are.
  const regeneratedContracts = amount !== manualDiscountAmount && reissueUnsigned(order).length > 0;
  return { cashAmount: amountDue(order), regeneratedContracts };
}
