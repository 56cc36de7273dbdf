/*
 * Serves invoice requests to staff: lists and totals, a payment picker, filing, urging, deciding,
 * and monthly quotas. The list, the summary and the title suggestions all start from
 * `invoicesAskedFor`, so one set of filters gives them the same invoices. Handlers that change
 * something first take the acting person from a rights check, then look the record up within that
 * person's reach, and only then pass it on to `handling.ts` or `quota.ts`. Replies with invoices
 * or payments get their shape in `wire.ts`.
 */
import { now, thisMonth } from '../../core/clock.ts';
import { isPaid, orders, paymentOf, payments, sellers, sellersOf, type Payment } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { staffName } from '../../core/staff.ts';
import { totalOf } from '../../core/sums.ts';
import { listPage } from '../../http/paging.ts';
import { hasRight, requireRight, requireStaff, type Acting } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { movementsOf } from '../../platform/cards/records.ts';
import { invoices, isOpen } from '../../platform/invoice/records.ts';
import { tellReviewer } from '../../platform/invoice/rules.ts';
import { requireReadableCard } from '../cards/finding.ts';
import { isWithin } from '../finance/lists.ts';
import { requireAnyViewer } from '../finance/paymentRoutes.ts';
import { invoiceNamed, invoicesAskedFor, mayReach, requireApplicant, requireViewer } from './finding.ts';
import { fileInvoice, issueInvoice, rejectInvoice } from './handling.ts';
import { checkedMonth, quotaOf, setQuota } from './quota.ts';
import { invoiceDetail, invoiceRow, progressToWire } from './wire.ts';

const MOST_SUGGESTIONS = 8;

/** What bought the card and topped it up, the newest first. */
function paymentsOfCard(call: Call, acting: Acting): Payment[] {
  const card = requireReadableCard(acting, call.int('id'));
  // Movements without an order and orders without a payment turn into empty arrays, which
  // `flatMap` drops. Reversing puts the newest first only because the movements come oldest first.
  return movementsOf(card.id)
    .filter(({ kind }) => kind === 'sale' || kind === 'top-up')
    .flatMap(({ orderId }) => (orderId && paymentOf(orders.need(orderId))) || [])
    .toReversed();
}

export const routes: Routes = {
  'GET /api/finance/invoices': (call) => listPage(call, invoicesAskedFor(call), invoiceRow),

  'GET /api/finance/invoices/summary'(call) {
    const acting = requireViewer(call);
    const found = invoicesAskedFor(call);
    // An empty month has to become the current one before the check, since `checkedMonth` refuses
    // an empty string.
    const month = checkedMonth(call.text('month') || thisMonth());
    // A quota is a company's, whichever stores it serves.
    const quotaVisible =
      acting.portal === 'hq' || hasRight(acting, 'invoices.quota', 'finance:invoice:quota');
    // `sellerTotals` has only companies with a matching invoice, while `sellers` takes in the
    // business's companies whatever the filter. Without the quota right the spread adds nothing,
    // so the quota fields are absent rather than null.
    return {
      total: { count: found.length, amount: totalOf(found) },
      sellerTotals: [...Map.groupBy(found, ({ sellerId }) => sellerId)]
        .map(([sellerId, some]) => ({
          sellerId,
          name: sellers.need(sellerId).name,
          count: some.length,
          amount: totalOf(some),
        }))
        .toSorted((a, b) => b.amount - a.amount),
      sellers: sellersOf(acting.business.id).map(({ id, name, enabled }) => ({
        sellerId: id,
        name,
        status: enabled ? 1 : 2,
        ...(quotaVisible && quotaOf(id, month)),
      })),
      quotaVisible,
    };
  },

  'GET /api/finance/invoices/title-suggestions'(call) {
    const byTitle = Map.groupBy(invoicesAskedFor(call), ({ purchaser }) => purchaser.title);
    return [...byTitle]
      .map(([title, some]) => {
        // A number that was never invoiced may be the very reason of a rejection.
        const taxNo = (some.find(({ issue }) => issue) ?? some.find(isOpen))?.purchaser.taxNo;
        // When a title has only rejected requests, `taxNo` stays undefined, but the title is still
        // suggested and those requests count towards its rank.
        return { title, taxNo, count: some.length };
      })
      .toSorted((a, b) => b.count - a.count)
      .slice(0, MOST_SUGGESTIONS);
  },

  'GET /api/finance/invoices/payment-progress'(call) {
    const acting = requireApplicant(call);
    const named = call.ints('paymentIds').map((id) => payments.need(id, (found) => mayReach(acting, found)));
    // Unpaid payments drop out before the split by store, so `hiddenCount` never includes them.
    return progressToWire(named.filter(isPaid), acting.storeIds);
  },

  // The details of payments and refunds show an invoice's files too.
  'GET /api/finance/invoices/:id'(call) {
    const acting = requireStaff(call);
    // The invoice right is enough by itself; without it, the person must pass the check for
    // viewers of payments and the like.
    if (!hasRight(acting, 'invoices.view', 'finance:invoice:view')) requireAnyViewer(call);
    return invoiceDetail(invoiceNamed(call, acting), acting.staff);
  },

  'GET /api/cards/member-cards/:id/invoice-payments'(call) {
    const acting = requireApplicant(call);
    return progressToWire(paymentsOfCard(call, acting), acting.storeIds);
  },

  'GET /api/cards/member-cards/:id/invoices/:invoiceId'(call) {
    const acting = requireApplicant(call);
    const paid = paymentsOfCard(call, acting);
    // The invoice must cover at least one payment of this card. A merged invoice passes with a
    // single match and is then shown whole, other payments included.
    const invoice = invoices.need(call.int('invoiceId'), ({ paymentIds }) =>
      paid.some(({ id }) => paymentIds.includes(id)),
    );
    return invoiceDetail(invoice, acting.staff);
  },

  'POST /api/finance/invoices'(call) {
    const acting = requireApplicant(call);
    const payment = payments.need(call.int('paymentId'), (found) => mayReach(acting, found));
    // Reach and current store are separate tests: a payment that `mayReach` lets through may still
    // fail here, and the message then asks to switch stores.
    if (!isWithin(acting)(payment)) refuse('这笔收款是在其他门店收的，请切换到对应门店再开票', 403);
    const { id, reviewerId, titleNeedsReview } = fileInvoice(acting.staff, payment, call);
    return { id, reviewerName: staffName(reviewerId), titleNeedsReview };
  },

  'POST /api/finance/invoices/:id/urge'(call) {
    const acting = requireViewer(call);
    const invoice = invoiceNamed(call, acting);
    if (!isOpen(invoice)) refuse('该开票申请已处理', 409);
    // Urges pile up on the invoice itself, and `stepsOf` shows each one as an event of the review
    // step.
    invoice.urges.push({ by: acting.staff.id, at: now() });
    tellReviewer(invoice, `${acting.staff.name}提醒你办理开票申请`);
  },

  'POST /api/finance/invoices/:id/confirm'(call) {
    const acting = requireViewer(call);
    issueInvoice(invoiceNamed(call, acting), acting.staff, call);
  },

  'POST /api/finance/invoices/:id/reject'(call) {
    const acting = requireViewer(call);
    rejectInvoice(invoiceNamed(call, acting), acting.staff, call.text('reason').trim());
  },

  'PUT /api/finance/sellers/:id/invoice-quota'(call) {
    const { business } = requireRight(call, 'invoices.quota', 'finance:invoice:quota');
    const seller = sellers.need(call.int('id'), ({ businessId }) => businessId === business.id);
    // Leaving `quota` out removes the month's own setting, while 0 stores "no limit". NaN is no
    // integer, so `setQuota` refuses it. The default's empty month fails `checkedMonth`, so this
    // route can't change a default.
    setQuota(seller.id, call.text('month'), call.has('quota') ? call.number('quota', NaN) : null);
  },
};
