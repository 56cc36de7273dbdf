// Filing, issuing and rejecting, as staff do it.

import { isDay, today } from '../../core/clock.ts';
import { openRefundOf, orders, sellers, type Payment } from '../../core/ledger.ts';
import { yuanText } from '../../core/money.ts';
import { refuse } from '../../core/refusal.ts';
import type { Staff } from '../../core/staff.ts';
import type { Input } from '../../http/Input.ts';
import {
  INVOICE_TYPE,
  INVOICE_TYPE_NAMES,
  invoicesOfSeller,
  isOpen,
  paymentsOf,
  type Invoice,
  type InvoiceForm,
  type Purchaser,
} from '../../platform/invoice/records.ts';
import {
  checkPayment,
  decideInvoice,
  historyAgainst,
  partyFault,
  requestInvoice,
  tellApplicant,
  tellReviewer,
} from '../../platform/invoice/rules.ts';
import { quotaOf } from './quota.ts';

/**
 * Gives the reason as text, or an empty text when nothing stands in the way. One order with an
 * open refund blocks an invoice over several, and an invoice already handled is never blocked.
 */
export const handlingBlockOf = (invoice: Invoice) =>
  isOpen(invoice) && paymentsOf(invoice).some(({ orderId }) => openRefundOf(orders.need(orderId)))
    ? '关联订单有退款正在处理，等退款办完再办理这张开票申请。'
    : '';

/** Nobody checks their own application, but an owner who has no colleague to do it. */
export const isSelfReview = (invoice: Invoice, { id, role }: Staff) =>
  invoice.appliedBy === id && !(role === 'owner' && invoice.reviewerId === id);

/** The app looks for the code among the details. */
const askToConfirm = (message: string, code: string, details?: object) =>
  refuse(message, 409, code, { code, ...details });

/**
 * Refuses with the earlier titles and tax numbers, so that the app can show them. The caller skips
 * this check once `titleConfirmed` is sent.
 */
function checkHistory(businessId: number, purchaser: Purchaser): void {
  const history = historyAgainst(businessId, purchaser);
  if (!history) return;
  askToConfirm('抬头与税号和历史记录不一致，请核对', 'INVOICE_TITLE_MISMATCH', {
    historyTitles: history.titles,
    historyTaxNos: history.taxNos,
  });
}

/**
 * A missing goods name or receiver's email stops the request right here, through `refuse`. An
 * unknown invoice type becomes 0 and is not refused at this point.
 */
function formIn(input: Input): InvoiceForm {
  const field = (name: string) => input.text(name).trim();
  return {
    type: Object.values(INVOICE_TYPE).find((type) => INVOICE_TYPE_NAMES[type] === field('invoiceType')) ?? 0,
    purchaser: {
      personal: field('titleType') === 'personal',
      title: field('title'),
      taxNo: field('taxNo'),
      address: field('regAddress'),
      tel: field('regPhone'),
      bank: field('bankName'),
      bankAccount: field('bankAccount'),
    },
    goodsName: field('goodsName') || refuse('请选择商品名称'),
    remark: field('remark'),
    receiverName: field('receiverName'),
    email: field('receiverEmail') || refuse('请填写收件邮箱'),
    mobile: field('receiverPhone'),
  };
}

/** Those who could vouch for an unusual title are asked at once; for the others the reviewer will. */
export function fileInvoice(staff: Staff, payment: Payment, input: Input): Invoice {
  checkPayment(payment);
  const form = formIn(input);
  // Finance and owners get the question about the title before anything is filed. An advisor's
  // request goes in with the same doubt and meets it again in `issueInvoice`.
  const vouches = staff.role === 'finance' || staff.role === 'owner';
  if (vouches && !input.flag('titleConfirmed')) checkHistory(staff.businessId, form.purchaser);
  // An invoice can cover several payments, hence the list, but staff file for one at a time.
  const invoice = requestInvoice([payment], form, { appliedBy: staff.id, amount: input.number('amount') });
  tellReviewer(invoice);
  return invoice;
}

/**
 * The person is checked before the state, so someone other than the reviewer gets 403 even on a
 * closed request, while the reviewer who tries twice gets 409.
 */
function checkHandler(invoice: Invoice, staff: Staff): void {
  if (invoice.reviewerId !== staff.id) refuse('这张申请未指定由你办理', 403);
  if (!isOpen(invoice)) refuse('该开票申请已处理', 409);
  if (isSelfReview(invoice, staff)) refuse('本人提交的申请不能由本人办理', 403);
  if (handlingBlockOf(invoice)) refuse(handlingBlockOf(invoice), 409);
}

/**
 * A `remaining` of null sets no limit. An amount equal to what is left passes: with 500 cents
 * left, 500 goes through and 501 has to be confirmed.
 */
function checkQuota({ sellerId, amount }: Invoice, month: string): void {
  const { remaining } = quotaOf(sellerId, month);
  if (remaining === null || amount <= remaining) return;
  askToConfirm(
    `${sellers.need(sellerId).shortName} ${month} 的开票额度只剩 ¥${yuanText(remaining)}，这张 ¥${yuanText(amount)} 将超出额度`,
    'INVOICE_QUOTA_EXCEEDED',
  );
}

/**
 * All checks come before `decideInvoice`, so a refusal leaves the request open. Faults that no
 * answer can lift come first; then the doubts over order, title and quota, each lifted by its own
 * flag. The app can thus send the same request again with one more flag.
 */
export function issueInvoice(invoice: Invoice, staff: Staff, input: Input): void {
  checkHandler(invoice, staff);
  const file = input.text('invoiceUrl');
  const day = input.text('invoiceDate');
  const no = input.text('invoiceNo').trim();
  if (partyFault(invoice)) refuse(partyFault(invoice));
  // Takes a data URL of a PNG, JPEG or WebP image with at least one character after the comma.
  if (!/^data:image\/(png|jpeg|webp);base64,./.test(file)) refuse('请上传已开具的发票文件');
  if (!isDay(day)) refuse('开票日期不正确');
  // Compares as text, which holds only because `isDay` has passed the form of the day.
  if (day > today()) refuse('开票日期不能晚于今天');
  // A request without `sellerId` counts as agreeing. One that names another seller comes from a
  // page that no longer matches the invoice.
  if (input.int('sellerId', invoice.sellerId) !== invoice.sellerId) {
    refuse('开票主体已变更，请刷新后重试', 409);
  }
  // The number may be left empty; if given, it must be new among this seller's invoices.
  if (no && invoicesOfSeller(invoice.sellerId).some(({ issue }) => issue?.no === no)) {
    refuse('这个发票号码已经登记过');
  }
  // Asked only where a staff member filed the request, which is when `appliedBy` is set.
  if (invoice.appliedBy !== null && !input.flag('orderAssociationConfirmed')) {
    refuse('请先核对发票申请与关联销售订单');
  }
  if (!input.flag('titleConfirmed')) checkHistory(invoice.businessId, invoice.purchaser);
  // The quota is that of the month on the invoice, not of the request: '2099-02-14' counts against
  // '2099-02'.
  if (!input.flag('ignoreQuota')) checkQuota(invoice, day.slice(0, 7));
  decideInvoice(invoice, true, { by: staff.id, no, day, file, remark: input.text('invoiceRemark') });
  tellApplicant(invoice);
}

export function rejectInvoice(invoice: Invoice, staff: Staff, reason: string): void {
  checkHandler(invoice, staff);
  // The reason is evaluated before the call, so an empty one refuses while the request is still
  // untouched.
  decideInvoice(invoice, false, { by: staff.id, reason: reason || refuse('请填写驳回原因') });
  tellApplicant(invoice);
}
