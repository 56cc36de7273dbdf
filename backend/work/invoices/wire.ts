/*
 * Shapes invoices and payments into the replies that the invoice routes send. One path,
 * `progressToWire`, tells for each payment whether it can be invoiced and, if not, why. The other
 * builds a list row with `invoiceRow`, which `invoiceDetail` extends with the order, the payment,
 * the seller, the steps and the files. The code only reads records, and statuses are worked out
 * afresh on each call.
 */
import { dayOf, isoText, isoTextOrNull } from '../../core/clock.ts';
import {
  amountCharged,
  awaitsReview,
  openRefundOf,
  orders,
  refundableOf,
  sellers,
  type Order,
  type Payment,
} from '../../core/ledger.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { yuanWithUnit } from '../../core/money.ts';
import { isActive, staffMembers, staffName, type Staff } from '../../core/staff.ts';
import { regions, stores } from '../../core/stores.ts';
import { topUpOrders } from '../../platform/cards/buying.ts';
import {
  firstPaymentOf,
  INVOICE_STATUS,
  invoiceOf,
  invoiceStatusOf,
  invoiceSumOf,
  isOpen,
  paymentsOf,
  type Invoice,
} from '../../platform/invoice/records.ts';
import { historyAgainst, partyFault } from '../../platform/invoice/rules.ts';
import { buyerOf, invoiceToWire, orderStatusOf, orderTypeOf } from '../finance/orderWire.ts';
import { paymentStatusOf, providerOf, typeNameOf } from '../finance/paymentWire.ts';
import { slipPicture } from '../finance/slip.ts';
import { handlingBlockOf, isSelfReview } from './handling.ts';

/**
 * What was paid less what the order can still give back: 10,000 cents paid with 7,000 still
 * refundable means 3,000 refunded.
 */
const refundedOf = (payment: Payment) => payment.cash - refundableOf(orders.need(payment.orderId));

/**
 * Null means that the payment can be invoiced; otherwise the first matching reason wins, so the
 * order matters. An existing invoice status outranks the rest, and a payment of zero is caught
 * before the test for a zero sum, which would call it refunded.
 */
function blockOf(payment: Payment): string | null {
  const order = orders.need(payment.orderId);
  const status = invoiceStatusOf(payment);
  if (status) return status === INVOICE_STATUS.issued ? 'issued' : 'applied';
  if (payment.card) return 'card_pay';
  if (payment.cash === 0) return 'zero';
  if (invoiceSumOf(payment) === 0) return 'refunded';
  if (awaitsReview(payment)) return 'unconfirmed';
  return openRefundOf(order) ? 'refunding' : null;
}

const paymentFields = (payment: Payment) => ({
  amount: payment.cash,
  refundedAmount: refundedOf(payment),
  paymentTypeName: typeNameOf(payment),
  provider: providerOf(payment),
  paidAt: isoTextOrNull(payment.paidAt),
});

/**
 * An order without a member looks up file 0, and a missing file gives a null `memberId`. Missing
 * sellers or regions leave their names undefined instead of failing the whole list.
 */
function invoiceablePayment(payment: Payment) {
  const order = orders.need(payment.orderId);
  const store = stores.need(order.storeId);
  const invoice = invoiceOf(payment);
  return {
    ...paymentFields(payment),
    paymentId: payment.id,
    memberId: fileOf(order.memberId ?? 0, order.businessId)?.id ?? null,
    invoiceableAmount: invoiceSumOf(payment),
    block: blockOf(payment),
    invoice: invoice ? invoiceToWire(invoice) : null,
    title: order.title,
    kind: topUpOrders.is(order) ? 'recharge' : orderTypeOf(order),
    sellerName: sellers.get(payment.sellerId ?? 0)?.name,
    regionName: regions.get(store.regionId ?? 0)?.name,
    stadiumName: store.name,
  };
}

/** The payments that these stores took, and how many more there are. */
export function progressToWire(paid: Payment[], storeIds: number[]) {
  // The store is the order's. Payments from other stores are only counted: of 5 paid with 3 from
  // these stores, the reply lists 3 and hides 2.
  const own = paid.filter(({ orderId }) => storeIds.includes(orders.need(orderId).storeId));
  return { payments: own.map(invoiceablePayment), hiddenCount: paid.length - own.length };
}

function reviewerFields(invoice: Invoice) {
  const reviewer = staffMembers.get(invoice.reviewerId ?? 0);
  // An open request whose reviewer is no longer active returns early, without `reviewerId`,
  // `reviewerName` or `flowNode`. Once decided, it no longer matters whether the reviewer is
  // active.
  if (reviewer && isOpen(invoice) && !isActive(reviewer)) {
    return { reviewerUnavailable: true, unavailableReviewerName: reviewer.name };
  }
  const { decision, issue } = invoice;
  // After a decision the handler is whoever decided, which need not be the assigned reviewer.
  // Without a decision or a reviewer, `flowNode` is undefined.
  const flowNode = decision
    ? { handler: staffName(decision.by) || '系统', text: issue ? '已开票' : '已驳回' }
    : reviewer && { handler: reviewer.name, text: invoice.appliedBy ? '待核对订单并开票' : '待开票' };
  return { reviewerId: reviewer?.id, reviewerName: reviewer?.name, flowNode };
}

/**
 * The later spread wins, so a reviewer field replaces one of the same name from `invoiceToWire`.
 */
export const invoiceRow = (invoice: Invoice) => ({
  ...invoiceToWire(invoice),
  ...reviewerFields(invoice),
  sellerId: invoice.sellerId,
  sellerName: sellers.need(invoice.sellerId).name,
  mergeCount: invoice.paymentIds.length,
  createdAt: isoText(invoice.requestedAt),
});

/**
 * Always gives the same three steps; `decision` and `issue` set their states. An open request
 * reads done, current, waiting; an issued one done, done, done; a rejected one done, rejected,
 * skipped.
 */
function stepsOf(invoice: Invoice, memberName: string) {
  const { appliedBy, requestedAt, reviewerId, urges, decision, issue, rejectReason } = invoice;
  return [
    {
      key: 'apply',
      title: '提交申请',
      state: 'done',
      who: staffName(appliedBy) || `${memberName}（客户本人）`,
      at: isoText(requestedAt),
    },
    {
      key: 'review',
      title: '财务审核',
      state: decision ? (issue ? 'done' : 'rejected') : 'current',
      who: decision ? staffName(decision.by) || '系统' : staffName(reviewerId),
      at: isoTextOrNull(decision?.at),
      note: rejectReason,
      events: urges.map(({ by, at }) => ({ at: isoText(at), text: `${staffName(by)} 提醒办理` })),
    },
    {
      key: 'issue',
      title: '开具发票',
      state: decision ? (issue ? 'done' : 'skipped') : 'waiting',
      note: issue && `开票日期 ${issue.day}`,
    },
  ];
}

/**
 * An order with a period counts on the day the period starts, any other on the day it was created.
 */
const businessDateOf = ({ period, createdAt }: Order) => dayOf(period?.startsAt ?? createdAt);

function orderToWire(order: Order) {
  return {
    title: order.title,
    amount: amountCharged(order),
    orderNo: order.no,
    orderType: orderTypeOf(order),
    status: orderStatusOf(order),
    stadiumName: stores.need(order.storeId).name,
    createdAt: isoText(order.createdAt),
    businessDate: businessDateOf(order),
  };
}

const mergeItemsOf = (invoice: Invoice) =>
  paymentsOf(invoice).map(({ orderId, paidAt }, index) => {
    const { title, orderNo, stadiumName, businessDate } = orderToWire(orders.need(orderId));
    // Shares are matched to payments by position, so `paymentsOf` must keep the order in which
    // `shares` was filled; sorting either alone would swap amounts.
    const amount = invoice.shares[index];
    return { orderId, orderNo, orderTitle: title, stadiumName, businessDate, paidAt, amount };
  });

/** The company's registration is made up from its id. */
function sellerToWire(sellerId: number) {
  const { id, name, storeIds } = sellers.need(sellerId);
  // The address comes from the company's first store. In the tax number below, the id times 7919
  // is padded to five digits: id 1 gives 07919, id 3 gives 23757.
  const { city, districtCode, address } = stores.need(storeIds[0] ?? 0);
  return {
    id,
    name,
    taxNo: `91${districtCode}MA01C${String(id * 7919).padStart(5, '0')}`,
    address: city + address,
    bankName: `城商银行${city.replace('市', '')}分行营业部`,
    account: `2000 0036 41${String(id).padStart(2, '0')} 0917`,
  };
}

/** An invoice that a seed or a lever issued gets a drawn picture. */
function filesOf({ issue, purchaser, goodsName, amount }: Invoice) {
  // Without an issue there are no files. An empty `file` counts as none, so it also leads to the
  // drawn picture.
  if (!issue) return [];
  const url =
    issue.file ||
    slipPicture('电子发票', {
      发票号码: issue.no,
      开票日期: issue.day,
      购买方: purchaser.title,
      项目名称: goodsName,
      价税合计: yuanWithUnit(amount),
    });
  return [{ name: '发票原件', url }];
}

export function invoiceDetail(invoice: Invoice, viewer: Staff) {
  const { purchaser, appliedBy, businessId } = invoice;
  // For a merged invoice, the member, the order and the payment shown are those of the first
  // payment; `mergeItems` covers them all.
  const payment = firstPaymentOf(invoice);
  const order = orders.need(payment.orderId);
  const { memberName, memberPhone } = buyerOf(order);
  // `selfReviewBlocked` depends on the viewer, so two people can get different replies for one
  // invoice. A null `appliedBy` means that the member asked, and then no order review is required.
  // `titleCheck` is filled only while the request is open.
  return {
    ...invoiceRow(invoice),
    applySource: appliedBy === null ? 'member' : 'staff',
    appliedByName: staffName(appliedBy),
    member: { name: memberName, phone: memberPhone },
    order: orderToWire(order),
    payment: {
      ...paymentFields(payment),
      id: payment.id,
      status: paymentStatusOf(payment),
      providerTxnId: payment.txnNo,
    },
    mergeItems: mergeItemsOf(invoice),
    seller: sellerToWire(invoice.sellerId),
    regAddress: purchaser.address,
    regPhone: purchaser.tel,
    bankName: purchaser.bank,
    bankAccount: purchaser.bankAccount,
    remark: invoice.remark,
    receiverName: invoice.receiverName,
    receiverEmail: invoice.email,
    receiverPhone: invoice.mobile,
    progress: stepsOf(invoice, memberName),
    handlingBlock: handlingBlockOf(invoice),
    selfReviewBlocked: isSelfReview(invoice, viewer),
    requiresOrderReview: appliedBy !== null,
    titleCheck: isOpen(invoice)
      ? { mismatch: historyAgainst(businessId, purchaser), error: partyFault(invoice) }
      : null,
    invoiceRemark: invoice.issue?.remark,
    invoiceFiles: filesOf(invoice),
  };
}
