/*
 * Serves finance's list, count, detail and review of payments. A call first has its right checked,
 * which yields the stores and staff member it acts for; a payment named by id is then looked up
 * within those stores, and the decision itself is left to confirmReceipt or rejectReceipt. Both
 * review routes send their notices after the decision, so a refusal thrown on the way sends none.
 */
import {
  awaitsReview,
  classOf,
  isPaid,
  payments,
  paymentTypesOf,
  type Attachment,
  type Payment,
} from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { sumOf } from '../../core/sums.ts';
import { listPage } from '../../http/paging.ts';
import { hasRight, requireRight, requireStaff, type Acting } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { byAdvisor, isWithin, rowsAskedFor, storeOf, type Filters } from './lists.ts';
import { buyerOf, cardKindOf, orderTypeOf } from './orderWire.ts';
import {
  PAYMENT_STATUS,
  paymentDetailToWire,
  paymentStatusOf,
  paymentToWire,
  providerOf,
  reviewOptionsToWire,
  reviewStatusOf,
  typeNameOf,
} from './paymentWire.ts';
import { confirmReceipt, rejectReceipt, tellOfNewCard, tellOfRejection } from './reviewing.ts';

const MOST_ATTACHMENTS = 5;

// What a card pays is no receipt: that money came in when the card was sold.
const receiptsOfStore = payments.index((payment) => (classOf(payment) ? storeOf(payment) : null));
const unreviewedOfStore = payments.index((payment) => (awaitsReview(payment) ? storeOf(payment) : null));

/**
 * The index alone is not enough: a payment whose order has since been refunded reads as refunded
 * and drops out, which keeps the count equal to the list asked for with status 2 and review status
 * 1.
 */
export const awaitingReviewAt = (storeIds: number[]) =>
  storeIds
    .flatMap((storeId) => unreviewedOfStore(storeId))
    .filter((payment) => paymentStatusOf(payment) === PAYMENT_STATUS.paid);

const requireViewer = (call: Call) => requireRight(call, 'payments.view', 'finance:payment:view');

/** For what the screens of refunds show too. */
export function requireAnyViewer(call: Call): Acting {
  // Either right will do; without the one for refunds, the check for payments decides.
  const acting = requireStaff(call);
  return hasRight(acting, 'refunds.view') ? acting : requireViewer(call);
}

function requireReviewer(call: Call): Acting {
  const acting = requireRight(call, 'payments.approve', 'order:confirm');
  // Holding the right is not enough: the role has to be one of these as well.
  return ['owner', 'finance', 'manager'].includes(acting.staff.role) ? acting : refuse('没有操作权限', 403);
}

const paymentNamed = (call: Call, acting: Acting) => payments.need(call.int('id'), isWithin(acting));

/**
 * By review, an undecided payment falls back to when it was paid. By completed, one that was not
 * paid has no moment; on another basis it counts from its creation.
 */
function momentOf({ paidAt, createdAt, review }: Payment, basis: string): number | null {
  if (basis === 'review') return review ? review.at : paidAt;
  return basis === 'completed' ? paidAt : (paidAt ?? createdAt);
}

const filters: Filters<Payment> = {
  advisorId: byAdvisor,
  // Asking for all also matters by being there: it turns off the list route's default of showing
  // paid ones only.
  status: (status, payment) => status === 'all' || paymentStatusOf(payment) === Number(status),
  // Zero finds the payments that have no review.
  reviewStatus: (status, payment) => reviewStatusOf(payment) === Number(status),
  paymentTypeId: (id, { typeId }) => typeId === Number(id),
  provider: (key, payment) => providerOf(payment) === key,
  // Each name is encoded by itself, since one may hold a comma.
  methodName: (names, payment) => names.split(',').includes(encodeURIComponent(typeNameOf(payment))),
  cardKind: (kind, _, order) => cardKindOf(order) === kind,
  orderType: (type, _, order) => orderTypeOf(order) === type,
  orderTypes: (types, _, order) => types.split(',').includes(orderTypeOf(order)),
  // The payment's id must match whole, the order number, name and phone in part: by id, 12 finds
  // payment 12 but not payment 123.
  keyword: (keyword, { id }, order) =>
    String(id) === keyword ||
    [order.no, ...Object.values(buyerOf(order))].some((text) =>
      text.toLowerCase().includes(keyword.toLowerCase()),
    ),
};

const totalOf = (some: Payment[]) => sumOf(some, ({ cash }) => cash);

function attachmentsIn(call: Call): Attachment[] {
  const files = call
    .records('attachments')
    .map((file) => ({ name: file.text('name'), url: file.text('url') }));
  return files.length > MOST_ATTACHMENTS ? refuse(`最多上传 ${MOST_ATTACHMENTS} 个附件`) : files;
}

/** An app that could not read the review options names a channel in place of a type. */
function typeIdIn(call: Call, { business }: Acting): number | undefined {
  if (!call.has('provider')) return call.int('paymentTypeId') || undefined;
  // The first enabled type with that provider is taken, even if several would fit.
  const fits = paymentTypesOf(business.id).find(
    (type) => type.enabled && providerOf(type) === call.text('provider'),
  );
  return fits?.id ?? refuse('该门店不支持该收款方式');
}

export const paymentRoutes: Routes = {
  'GET /api/finance/payments'(call) {
    requireViewer(call);
    const rows = rowsAskedFor(call, { ofStore: receiptsOfStore, momentOf, filters });
    return listPage(call, call.has('status') ? rows : rows.filter(isPaid), paymentToWire);
  },
  'GET /api/finance/payments/pending-count'(call) {
    const pending = awaitingReviewAt(requireViewer(call).storeIds);
    // Grouped by the type's present name, so types that share a name are counted as one.
    const channels = [...Map.groupBy(pending, typeNameOf)]
      .map(([name, some]) => ({ name, count: some.length, amount: totalOf(some) }))
      .toSorted((a, b) => b.amount - a.amount);
    return { pending: pending.length, amount: totalOf(pending), channels };
  },
  'GET /api/finance/payments/:id/info': (call) =>
    paymentDetailToWire(paymentNamed(call, requireViewer(call))),
  'GET /api/finance/payments/:id/review-options': (call) =>
    reviewOptionsToWire(paymentNamed(call, requireReviewer(call))),

  'POST /api/finance/payments/:id/review'(call) {
    const acting = requireReviewer(call);
    const payment = paymentNamed(call, acting);
    // An amount that is absent stays undefined, but one that is there and cannot be read becomes
    // NaN, so a bad correction is not mistaken for none.
    confirmReceipt(
      payment,
      { by: acting.staff.id, remark: call.text('remark').trim(), attachments: attachmentsIn(call) },
      {
        cash: call.has('amount') ? call.number('amount', NaN) : undefined,
        typeId: typeIdIn(call, acting),
        sellerId: call.int('sellerId') || undefined,
      },
    );
    tellOfNewCard(payment);
  },
  'POST /api/finance/payments/:id/reject-review'(call) {
    const acting = requireReviewer(call);
    const payment = paymentNamed(call, acting);
    // A reason of blanks counts as none.
    const remark = call.text('reason').trim() || refuse('请填写驳回原因');
    rejectReceipt(payment, { by: acting.staff.id, remark, attachments: attachmentsIn(call) });
    tellOfRejection(payment);
  },

  'GET /api/finance/payment-type-options': (call) =>
    paymentTypesOf(requireAnyViewer(call).business.id).map((type) => ({
      id: type.id,
      name: type.name,
      channel: providerOf(type),
      status: type.enabled ? 1 : 2,
    })),
  'GET /api/finance/payment-method-names'(call) {
    // Types may share a name and the list filters by name, so duplicates are merged below.
    const names = paymentTypesOf(requireViewer(call).business.id).map(({ name }) => name);
    return [...new Set(names)].map((name) => ({ value: name, label: name }));
  },
};
