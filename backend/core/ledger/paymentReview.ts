// Finance looks for the money of every offline payment.

import { now } from '../clock.ts';
import { refuse } from '../refusal.ts';
import { isActive, staffMembers } from '../staff.ts';
import { rulesOf, tell } from './kinds.ts';
import { closeOrder } from './orders.ts';
import { classOf, receiptBy, usableType } from './payments.ts';
import { paymentTypes } from './paymentTypes.ts';
import {
  isOpen,
  orders,
  payments,
  refundsOf,
  type Attachment,
  type Order,
  type Payment,
  type PaymentReview,
} from './records.ts';

interface Verdict {
  by: number;
  remark?: string;
  attachments?: Attachment[];
}

interface Corrections {
  cash?: number;
  typeId?: number;
  sellerId?: number;
}

/** The staff who were named to look for the money. When all have left, anybody with the right may do it. */
export const reviewersOf = ({ review }: Payment): number[] =>
  (review?.reviewerIds ?? []).filter((id) => isActive(staffMembers.need(id)));

function decided(payment: Payment, state: PaymentReview['state'], verdict: Verdict): PaymentReview {
  const { review } = payment;
  const { by, remark = '', attachments = [] } = verdict;
  if (review?.state !== 'pending' || orders.need(payment.orderId).state !== 'paid') {
    refuse('该收款无需审核或已处理');
  }
  const named = reviewersOf(payment);
  if (named.length > 0 && !named.includes(by)) {
    refuse('请由指定的到账确认人办理', 403);
  }
  return { ...review, state, by, at: now(), remark, attachments };
}

/** A refund was worked out from the payment as it stands. */
const hasRefund = (order: Order) =>
  refundsOf(order).some((refund) => isOpen(refund) || refund.stage === 'done');

function corrected(order: Order, payment: Payment, { cash = payment.cash, typeId, sellerId }: Corrections) {
  if (!Number.isInteger(cash) || cash < 0) refuse('请输入有效金额');
  if (cash !== payment.cash && (rulesOf(order).fixedAmount || hasRefund(order))) {
    refuse('该收款的金额不能修改');
  }
  const type = typeId ? usableType(order, typeId) : paymentTypes.need(payment.typeId ?? 0);
  const receipt = receiptBy(order, type, cash, sellerId ?? payment.sellerId ?? undefined);
  return type.id === payment.typeId || classOf(receipt) === 'offline'
    ? receipt
    : refuse('只能改为线下收款方式');
}

export function confirmPayment(payment: Payment, verdict: Verdict, corrections: Corrections = {}): void {
  const order = orders.need(payment.orderId);
  const review = decided(payment, 'confirmed', verdict);
  payments.update(payment, { ...corrected(order, payment, corrections), review });
  tell(order, (listener) => listener.onConfirmed?.(order));
}

/** The money never came: the payment is void, and its order lets go of what it held. */
export function rejectPayment(payment: Payment, verdict: Verdict): void {
  const order = orders.need(payment.orderId);
  const review = decided(payment, 'rejected', verdict);
  if (hasRefund(order)) refuse('该收款已有退款，不能驳回');
  payments.update(payment, { state: 'closed', review });
  closeOrder(order, 'rejected');
}
