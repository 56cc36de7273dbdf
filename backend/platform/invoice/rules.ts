import { now, today } from '../../core/clock.ts';
import { openRefundOf, orders, payments, watchLedger, type Payment } from '../../core/ledger.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { yuanText } from '../../core/money.ts';
import { refuse } from '../../core/refusal.ts';
import { sumOf } from '../../core/sums.ts';
import { isActive, roleTemplates, staffMembers } from '../../core/staff.ts';
import { notifyStaff } from '../../core/staffNotices.ts';
import { hasRight } from '../../http/rights.ts';
import {
  firstPaymentOf,
  INVOICE_STATUS,
  INVOICE_TYPE,
  invoiceOf,
  invoices,
  invoicesOfBusiness,
  invoiceStatusOf,
  invoiceSumOf,
  isInvoiceable,
  isOpen,
  paymentsOf,
  type Invoice,
  type InvoiceForm,
  type Issue,
  type Purchaser,
} from './records.ts';

/** Why no invoice can be made out so; empty when one can. */
export function partyFault({ type, purchaser }: InvoiceForm): string {
  if (type !== INVOICE_TYPE.ordinary && type !== INVOICE_TYPE.special) return '发票类型不正确';
  if (!purchaser.title) return '请填写发票抬头';
  if (purchaser.personal) return type === INVOICE_TYPE.special ? '增值税专用发票只能开给企业 / 单位' : '';
  return /^([0-9A-Z]{15}|[0-9A-Z]{17,18}|[0-9A-Z]{20})$/.test(purchaser.taxNo)
    ? ''
    : '请填写正确的纳税人识别号';
}

export function checkPayment(payment: Payment): void {
  if (invoiceStatusOf(payment)) refuse('该笔消费已申请开票，请勿重复申请');
  if (payment.card) refuse('会员卡抵扣，无需开票');
  if (openRefundOf(orders.need(payment.orderId))) refuse('该笔消费正在退款，暂不能开票');
  if (!isInvoiceable(payment)) refuse('该笔消费不能开票');
}

/** Where the business has invoiced the same title with another tax number, or the same number with another title. */
export function historyAgainst(businessId: number, { personal, title, taxNo }: Purchaser) {
  const others = invoicesOfBusiness(businessId)
    .filter(({ issue, purchaser }) => issue && !purchaser.personal)
    .map(({ purchaser }) => purchaser)
    .filter((old) => (old.title === title) !== (old.taxNo === taxNo));
  if (personal || others.length === 0) return null;
  return {
    titles: [...new Set(others.map((old) => old.title))].filter((old) => old !== title),
    taxNos: [...new Set(others.map((old) => old.taxNo))].filter((old) => old !== taxNo),
  };
}

/** Finance, else the owner; the applicant only if there is nobody else. */
function reviewerFor(businessId: number, appliedBy: number | null): number | null {
  const able = ['finance', 'owner'].flatMap((role) =>
    staffMembers.where((staff) => staff.businessId === businessId && staff.role === role && isActive(staff)),
  );
  return (able.find(({ id }) => id !== appliedBy) ?? able[0])?.id ?? null;
}

/** What staff add. They file for one payment, and may ask for less than all of it. */
interface Filing {
  id?: number;
  appliedBy?: number;
  amount?: number;
}

/** One invoice over the payments, for the sum that the ledger knows. Tells nobody: `tellReviewer` does. */
export function requestInvoice(paid: Payment[], form: InvoiceForm, filing: Filing = {}): Invoice {
  const [first] = paid;
  if (!first) refuse('请选择要开票的消费');
  for (const payment of paid) checkPayment(payment);
  if (paid.some(({ sellerId }) => sellerId !== first.sellerId)) refuse('收款主体不同，不能合开一张发票');
  const { businessId, storeId } = orders.need(first.orderId);
  if (partyFault(form)) refuse(partyFault(form));
  const { id, appliedBy = null, amount } = filing;
  if (amount !== undefined && !(Number.isInteger(amount) && amount > 0)) refuse('开票金额不正确');
  if (amount !== undefined && amount > invoiceSumOf(first)) refuse('开票金额超过这笔收款可开的金额');
  const shares = paid.map((payment) => amount ?? invoiceSumOf(payment));
  return invoices.add({
    ...form,
    id,
    businessId,
    storeId,
    sellerId: first.sellerId ?? 0,
    paymentIds: paid.map((payment) => payment.id),
    shares,
    amount: shares.reduce((sum, share) => sum + share, 0),
    status: INVOICE_STATUS.requested,
    titleNeedsReview: historyAgainst(businessId, form.purchaser) !== null,
    appliedBy,
    requestedAt: now(),
    reviewerId: reviewerFor(businessId, appliedBy),
    urges: [],
    decision: null,
    issue: null,
    rejectReason: '',
  });
}

function tellStaff(staffId: number | null, invoice: Invoice, title: string): void {
  const { id, purchaser, amount, rejectReason } = invoice;
  const staff = staffMembers.get(staffId ?? 0);
  const content = `「${purchaser.title}」¥${yuanText(amount)}${rejectReason && `：${rejectReason}`}`;
  if (!staff) return;
  // An advisor may apply for an invoice, but not open the list.
  const standing = { role: staff.role, template: roleTemplates.get(staff.templateId ?? 0) };
  const path = hasRight(standing, 'invoices.view', 'finance:invoice:view') ? '/finance?tab=i' : undefined;
  notifyStaff(staff, { title, content, path, resourceType: 'invoice', resourceId: id });
}

export const tellReviewer = (invoice: Invoice, title = '开票申请待办理') =>
  tellStaff(invoice.reviewerId, invoice, title);

export const tellApplicant = (invoice: Invoice) =>
  tellStaff(invoice.appliedBy, invoice, invoice.issue ? '发票已开具' : '开票申请已驳回');

// A request that covers money since refunded is for the wrong sum. The rest of it can be asked for again.
watchLedger({
  onRefunded(_, { paymentId }) {
    const invoice = invoiceOf(payments.need(paymentId));
    if (!invoice || !isOpen(invoice)) return;
    decideInvoice(invoice, false, { by: null, reason: '订单已发生退款，如有剩余金额可重新申请' });
    tellApplicant(invoice);
  },
});

/** What is left out is made up: for seeds and levers. */
interface Verdict extends Partial<Issue> {
  by?: number | null;
  reason?: string;
}

/** The form for what can still be invoiced of the same payments; empty when nothing can. */
function formLinkOf(invoice: Invoice): string {
  const paid = paymentsOf(invoice).filter(isInvoiceable);
  const ids = `${paid.length > 1 ? 'paymentIds' : 'paymentId'}=${paid.map(({ id }) => id).join(',')}`;
  const amount = sumOf(paid, invoiceSumOf);
  return paid.length > 0 ? `/invoice/apply?sid=${invoice.storeId}&${ids}&amount=${amount}` : '';
}

export function decideInvoice(invoice: Invoice, issued: boolean, verdict: Verdict = {}): void {
  if (!isOpen(invoice)) refuse('该开票申请已处理', 409);
  const { by = invoice.reviewerId, reason = '抬头与营业执照不一致，请核对后重新提交', ...given } = verdict;
  // Twenty digits: the year, the province, the channel and a serial number.
  const no = `${today().slice(2, 4)}112${String(invoice.id).padStart(15, '0')}`;
  invoices.update(invoice, {
    status: issued ? INVOICE_STATUS.issued : INVOICE_STATUS.rejected,
    decision: { by, at: now() },
    issue: issued ? { no, day: today(), file: '', remark: '', ...given } : null,
    rejectReason: issued ? '' : reason,
  });
  const outcome = invoice.issue
    ? `已开具${invoice.issue.no && `，发票号码 ${invoice.issue.no}`}`
    : `未能开具：${reason.replace(/。$/, '')}`;
  const order = orders.need(firstPaymentOf(invoice).orderId);
  notifyMember(order.memberId, {
    title: issued ? '发票已开具' : '开票申请未通过',
    content: `抬头为「${invoice.purchaser.title}」的发票${outcome}。`,
    link: (!issued && formLinkOf(invoice)) || `/orders/${order.id}`,
  });
}
