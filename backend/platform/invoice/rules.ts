import { dayOf, now } from '../../core/clock.ts';
import { openRefundOf, orders, payments, watchLedger, type Payment } from '../../core/ledger.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { refuse } from '../../core/refusal.ts';
import {
  INVOICE_STATUS,
  INVOICE_TYPE,
  invoiceOf,
  invoices,
  invoiceStatusOf,
  invoiceSumOf,
  isInvoiceable,
  type Invoice,
  type InvoiceForm,
  type Purchaser,
} from './records.ts';

function checkForm({ type, purchaser }: InvoiceForm) {
  if (type !== INVOICE_TYPE.ordinary && type !== INVOICE_TYPE.special) refuse('发票类型不正确');
  if (!purchaser.title) refuse('请填写发票抬头');
  if (purchaser.personal) {
    if (type === INVOICE_TYPE.special) refuse('增值税专用发票只能开给企业 / 单位');
  } else if (!/^([0-9A-Z]{15}|[0-9A-Z]{17,18}|[0-9A-Z]{20})$/.test(purchaser.taxNo)) {
    refuse('请填写正确的纳税人识别号');
  }
}

function checkPayment(payment: Payment) {
  if (invoiceStatusOf(payment)) refuse('该笔消费已申请开票，请勿重复申请');
  if (payment.card) refuse('会员卡抵扣，无需开票');
  if (!isInvoiceable(payment)) refuse('该笔消费不能开票');
  if (openRefundOf(orders.need(payment.orderId))) refuse('该笔消费正在退款，暂不能开票');
}

/** A title and its tax number belong together: the business has invoiced one of them with another partner. */
const differsFromHistory = (businessId: number, { personal, title, taxNo }: Purchaser) =>
  !personal &&
  invoices
    .where((invoice) => invoice.businessId === businessId && invoice.status === INVOICE_STATUS.issued)
    .some(({ purchaser: old }) => !old.personal && (old.title === title) !== (old.taxNo === taxNo));

/** One invoice over the payments, for the sum that the ledger knows. */
export function requestInvoice(paid: Payment[], form: InvoiceForm): Invoice {
  const [first] = paid;
  if (!first) refuse('请选择要开票的消费');
  for (const payment of paid) checkPayment(payment);
  if (paid.some(({ sellerId }) => sellerId !== first.sellerId)) refuse('收款主体不同，不能合开一张发票');
  const { businessId } = orders.need(first.orderId);
  checkForm(form);
  return invoices.add({
    ...form,
    businessId,
    paymentIds: paid.map((payment) => payment.id),
    amount: paid.reduce((sum, payment) => sum + invoiceSumOf(payment), 0),
    status: INVOICE_STATUS.requested,
    titleNeedsReview: differsFromHistory(businessId, form.purchaser),
    requestedAt: now(),
    issue: null,
  });
}

// A request that covers money since refunded is for the wrong sum. The rest of it can be asked for again.
watchLedger({
  onRefunded(_, { paymentId }) {
    const invoice = invoiceOf(payments.need(paymentId));
    if (invoice?.status === INVOICE_STATUS.requested) decideInvoice(invoice, false);
  },
});

export function decideInvoice(invoice: Invoice, issued: boolean): void {
  if (invoice.status !== INVOICE_STATUS.requested) refuse('该开票申请已处理');
  invoice.status = issued ? INVOICE_STATUS.issued : INVOICE_STATUS.rejected;
  const { memberId } = orders.need(payments.need(invoice.paymentIds[0] ?? 0).orderId);
  notifyMember(memberId, {
    title: issued ? '发票已开具' : '开票申请未通过',
    content: `抬头为「${invoice.purchaser.title}」的发票${issued ? '已开具' : '未能开具'}，可在发票记录中查看。`,
    link: '/invoice',
  });
  if (!issued) return;
  // Twenty digits: the year, the province, the channel and a serial number.
  const no = `${dayOf(now()).slice(2, 4)}112${String(invoice.id).padStart(15, '0')}`;
  invoice.issue = { no, at: now() };
}
