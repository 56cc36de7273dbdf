// Online payments: a code that the customer scans, or the customer's own Alipay code.

import {
  amountDue,
  checkPayable,
  completePayment,
  openPayment,
  orders,
  payments,
} from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { readSigned, sign } from '../../core/signature.ts';
import { stores } from '../../core/stores.ts';
import { requireStaff } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { mayCollectOnline, requireOrder } from './access.ts';
import { checkCollectable, notesOf, typeOfClass } from './collecting.ts';
import { orRefusalPage, paidPage, payPage, qrDataUri } from './payPage.ts';
import { unionChannelsOf } from './wire.ts';

/**
 * Payment codes already presented. A code may be tried once, whatever came of it.
 */
const spentPayCodes = new Set<string>();

/**
 * Gives the payment behind a code, provided that it can still be paid and the caller may collect
 * online for its order.
 */
function waitingPayment(call: Call) {
  // Comes before the lookup, so a caller who is not staff is refused whatever id they send.
  requireStaff(call);
  const payment = payments.need(call.int('paymentId'));
  // The order is checked before the payment's state, so staff learn that the order is paid and not
  // merely that the code has expired.
  checkCollectable(requireOrder(call, payment.orderId, mayCollectOnline).order);
  return payment.state === 'waiting' ? payment : refuse('收款码已失效，请重新生成');
}

/**
 * A code whose signature does not hold falls back to id 0 and so ends like an unknown payment.
 */
const paymentBehind = (call: Call) => payments.need(readSigned<{ id: number }>(call.text('code'))?.id ?? 0);

export const onlineRoutes: Routes = {
  'GET /api/payments/union-options': (call) =>
    unionChannelsOf(requireOrder(call, call.int('orderId'), mayCollectOnline).order),

  'POST /api/payments'(call) {
    const desk = requireOrder(call, call.int('orderId'), mayCollectOnline);
    const { order } = desk;
    checkCollectable(order);
    // An order that costs nothing is settled at the desk by registerReceipt, without a payment
    // type.
    if (amountDue(order) === 0) refuse('应收为 0 元，不需要扫码');
    const type = typeOfClass(order, call.int('paymentTypeId'), 'online');
    const { id, channel, cash } = openPayment(order, {
      ...notesOf(desk, call),
      method: 'desk',
      typeId: type.id,
    });
    // The amount comes from the payment just opened, so it is the sum that the customer's page
    // will show.
    return { paymentId: id, provider: channel, amount: cash };
  },

  'GET /api/payments/:paymentId/qrcode': (call) => ({
    dataUri: qrDataUri(`${call.origin}/pay/${sign({ id: waitingPayment(call).id })}`),
  }),

  // The last digit plays the customer: 0 has too little money, 9 is asked to confirm, any other pays.
  'POST /api/payments/:paymentId/alipay-barcode'(call) {
    const payment = waitingPayment(call);
    const code = call.text('authCode');
    // Tested before the code is marked as spent, so a payment of the wrong channel does not use it
    // up.
    if (payment.channel !== 'alipay_isv') refuse('这笔支付不能使用支付宝付款码');
    if (!/^\d{16,24}$/.test(code) || spentPayCodes.has(code)) {
      refuse('付款码已失效，请让顾客刷新付款码后重试');
    }
    // Marked before the outcome is known. A code ending in 0 or 9 is therefore used up as well,
    // and the customer has to show a new one.
    spentPayCodes.add(code);
    if (code.endsWith('0')) refuse('顾客余额不足，请换一种付款方式');
    if (code.endsWith('9')) return { prepay: { _state: 'waiting' } };
    completePayment(payment);
    return { prepay: { _state: 'paid' } };
  },

  'GET /pay/:code': (call) =>
    orRefusalPage(() => {
      // No staff login is asked for: the signed code alone leads to the payment. The order is
      // checked again here, since it may have been paid in another way after the code was shown.
      const payment = paymentBehind(call);
      const order = orders.need(payment.orderId);
      checkPayable(order);
      return payPage({ payee: stores.need(order.storeId).name, title: order.title, cents: payment.cash });
    }),

  'POST /pay/:code': (call) => orRefusalPage(() => paidPage(completePayment(paymentBehind(call)).cash)),
};
