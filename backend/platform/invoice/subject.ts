/*
 * Gives members their payments that can be invoiced, the state of an invoice, and a way to ask for
 * one. Each route narrows payments with `isCallers` to the signed-in member and the named store
 * before anything is shown or filed. An application turns the call into a form, lets
 * `requestInvoice` check it and fix the amount, and then tells the reviewer. The lever stands in
 * for the store's decision.
 */
import { unixSeconds } from '../../core/clock.ts';
import { orders, ordersOfMember, paymentOf, payments, type Payment } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import type { Input } from '../../http/Input.ts';
import { offsetPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Subject } from '../../http/subject.ts';
import { invoiceOf, invoiceSumOf, isInvoiceable, type InvoiceForm } from './records.ts';
import { decideInvoice, requestInvoice, tellReviewer } from './rules.ts';
import { seedInvoices } from './seed.ts';

/** The test for a payment that the caller made at the store which the call names. */
function isCallers(call: Call) {
  // Sign-in is checked once, when the test is built, so a signed-out call is refused before any
  // payment is looked up.
  const memberId = requireMember(call).id;
  return (payment: Payment) => {
    const order = orders.need(payment.orderId);
    return order.memberId === memberId && order.storeId === call.int('stadium_id');
  };
}

/**
 * The latest request that covers the payment, which after a rejection may be a newer one.
 */
const needInvoiceOf = (payment: Payment) => invoiceOf(payment) ?? refuse('暂无开票记录', 404);

/**
 * Checks nothing itself: `partyFault` judges the result. A title of spaces is trimmed to an empty
 * one and refused there, and any `title_type` but `personal` is held to the tax number rule.
 */
const formOf = (input: Input): InvoiceForm => ({
  type: input.int('invoice_type'),
  purchaser: {
    personal: input.text('title_type') === 'personal',
    title: input.text('purchaser_name').trim(),
    taxNo: input.text('purchaser_number'),
    address: input.text('purchaser_addr'),
    tel: input.text('purchaser_tel'),
    bank: input.text('purchaser_bank'),
    bankAccount: input.text('purchaser_bank_no'),
  },
  goodsName: input.text('goods_name'),
  remark: input.text('remark'),
  email: input.text('receiver_email'),
  mobile: input.text('receiver_phone'),
});

export const invoice: Subject = {
  seed: seedInvoices,
  routes: {
    'POST /v1/platform/payment_record/list'(call) {
      // Orders without a payment drop out in the `flatMap`. `isInvoiceable` does not look at
      // earlier requests, so a payment already invoiced stays in the list.
      const paid = ordersOfMember(requireMember(call).id)
        .flatMap((order) => paymentOf(order) ?? [])
        .filter(isCallers(call))
        .filter(isInvoiceable)
        .toSorted((a, b) => b.paidAt - a.paidAt);
      return {
        payment: offsetPage(call, paid).map((payment) => ({
          payment_id: payment.id,
          payment_name: orders.need(payment.orderId).title,
          payment_amount: invoiceSumOf(payment),
          c_time: unixSeconds(payment.paidAt),
        })),
      };
    },
    'GET /v1/platform/payment_record/invoice/get'(call) {
      const payment = payments.need(call.int('payment_id'), isCallers(call));
      // For a merged invoice, `amount` covers all its payments, not just the one asked about.
      const { id, status, type, purchaser, amount, issue, titleNeedsReview } = needInvoiceOf(payment);
      return {
        invoice: {
          invoice_id: id,
          payment_id: payment.id,
          invoice_status: status,
          invoice_type: type,
          purchaser_name: purchaser.title,
          total_price: amount,
          invoice_no: issue?.no ?? '',
          invoice_date: issue?.day ?? '',
          titleNeedsReview,
        },
      };
    },
    'POST /v1/platform/payment_record/invoice/apply'(call) {
      const isOwn = isCallers(call);
      const ids = call.has('payment_ids') ? call.ints('payment_ids') : [call.int('payment_id')];
      // Repeats go first, because `requestInvoice` compares payments with stored invoices and not
      // with each other: ids 5, 5, 6 would otherwise bill payment 5 twice. One payment that fails
      // `isOwn` refuses the whole request before anything is filed.
      const paid = [...new Set(ids)].map((id) => payments.need(id, isOwn));
      const filed = requestInvoice(paid, formOf(call));
      tellReviewer(filed);
      return { invoice_id: filed.id, titleNeedsReview: filed.titleNeedsReview };
    },
  },
  levers: {
    'store-decides-invoice': {
      about: 'The store issues the invoice requested for `paymentId`, or rejects it unless `issued`.',
      example: { paymentId: 7005, issued: true },
      // Acts on the latest request for the payment. Pulled again after a decision, it is refused
      // with 409, since that request is no longer open.
      pull: (input) =>
        decideInvoice(needInvoiceOf(payments.need(input.int('paymentId'))), input.flag('issued')),
    },
  },
};
