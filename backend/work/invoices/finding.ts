/*
 * Decides who may see or apply for invoices and finds the ones asked for. The list route's path
 * runs from the right to view, through the stores in scope, to the filters and the order. A single
 * invoice is looked up among all stores of the staff member instead. `mayReach` answers for
 * payments, by business and then by owner.
 */
import { dayOf } from '../../core/clock.ts';
import { orders, type Payment } from '../../core/ledger.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { storeIdsOf } from '../../core/staff.ts';
import { requireRight, type Acting } from '../../http/rights.ts';
import { scopeOf } from '../../http/scope.ts';
import type { Call } from '../../http/subject.ts';
import { firstPaymentOf, invoices, invoicesOfStore, type Invoice } from '../../platform/invoice/records.ts';
import { isOthersCard } from '../cards/finding.ts';
import { buyerOf, cardFundedBy } from '../finance/orderWire.ts';
import { isOthers } from '../members/finding.ts';

export const requireViewer = (call: Call) => requireRight(call, 'invoices.view', 'finance:invoice:view');

export function requireApplicant(call: Call): Acting {
  const acting = requireRight(call, 'invoices.create', 'finance:invoice:create', 'finance:invoice:apply');
  // A coach is turned away even when the right itself was granted.
  return acting.portal === 'coach' ? refuse('没有操作权限', 403) : acting;
}

/** In any store of theirs: the list's filter reaches beyond the one that they work in. */
export const invoiceNamed = (call: Call, { staff }: Acting) =>
  invoices.need(call.int('id'), ({ storeId }) => storeIdsOf(staff).includes(storeId));

/** Whether it is the business's money and, to an advisor, that of a member or a card of their own. */
export function mayReach(acting: Acting, payment: Payment): boolean {
  // A card that the order funded decides by its own owner. Without one the member's file decides,
  // and where there is no file, the order's `credit`.
  const order = orders.need(payment.orderId);
  if (order.businessId !== acting.business.id) return false;
  const card = cardFundedBy(order);
  const file = fileOf(order.memberId ?? 0, order.businessId);
  return card ? !isOthersCard(acting, card) : !isOthers(acting, file ?? order.credit);
}

/**
 * `keyword` must already be in lower case, as only the invoice's side is lowered here. The phone
 * comes from the order of the first payment, also when the invoice covers several.
 */
function matches(invoice: Invoice, keyword: string): boolean {
  const { title, taxNo } = invoice.purchaser;
  const { memberPhone } = buyerOf(orders.need(firstPaymentOf(invoice).orderId));
  return [title, taxNo, memberPhone].some((text) => text.toLowerCase().includes(keyword));
}

/** The newest first. */
export function invoicesAskedFor(call: Call): Invoice[] {
  const { staff } = requireViewer(call);
  const { storeIds, from, to } = scopeOf(call);
  const keyword = call.text('keyword').trim().toLowerCase();
  const isInRange = ({ issue, requestedAt }: Invoice) => {
    // By issue date, an invoice not yet issued has no day and drops out, even with no range given.
    const day = call.text('dateBasis') === 'issued' ? issue?.day : dayOf(requestedAt);
    // Both ends are included. Days compare as text, which works because year, month and day stand
    // in that order.
    return day !== undefined && (!from || from <= day) && (!to || day <= to);
  };
  // Equal request times fall back to the higher id, which keeps the order steady.
  return storeIds
    .flatMap((storeId) => invoicesOfStore(storeId))
    .filter(
      (invoice) =>
        (!call.has('status') || invoice.status === call.int('status')) &&
        (call.text('handler') !== 'me' || invoice.reviewerId === staff.id) &&
        (!call.has('sellerId') || invoice.sellerId === call.int('sellerId')) &&
        isInRange(invoice) &&
        (!keyword || matches(invoice, keyword)),
    )
    .toSorted((a, b) => b.requestedAt - a.requestedAt || b.id - a.id);
}
