// The review of an offline payment, with the log line and the notice that go with it.

import {
  confirmPayment,
  orders,
  rejectPayment,
  sellers,
  type Attachment,
  type Payment,
  type Refund,
} from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { yuanWithUnit } from '../../core/money.ts';
import { staffMembers } from '../../core/staff.ts';
import { notifyStaff } from '../../core/staffNotices.ts';
import { cardSoldBy, topUpOrders } from '../../platform/cards/buying.ts';
import { heldCards } from '../../platform/cards/records.ts';
import { holderOf } from '../cards/finding.ts';
import { worthText } from '../cards/plan.ts';
import { buyerOf } from './orderWire.ts';

/**
 * The remark serves twice: it closes the log line of a confirmation, and is logged as the reason
 * of a rejection.
 */
interface Verdict {
  by: number;
  remark: string;
  attachments?: Attachment[];
}

/**
 * What a confirmation may correct, as texts under the labels used in the log. Since these are
 * formatted copies, they keep the old values when the payment itself changes.
 */
const correctable = ({ cash, typeName, sellerId }: Payment): Record<string, string | undefined> => ({
  实收金额: yuanWithUnit(cash),
  收款方式: typeName,
  收款主体: sellers.get(sellerId ?? 0)?.name,
});

export function confirmReceipt(
  payment: Payment,
  verdict: Verdict,
  corrections?: Parameters<typeof confirmPayment>[2],
): void {
  // Must be taken before confirmPayment applies the corrections; taken later, both sides would be
  // equal and no change would be logged.
  const before = correctable(payment);
  confirmPayment(payment, verdict, corrections);
  // If only the type goes from 现金 to 支付宝, the one entry reads 收款方式：现金 → 支付宝.
  const changes = Object.entries(correctable(payment))
    .filter(([label, value]) => value !== before[label])
    .map(([label, value]) => `${label}：${before[label]} → ${value}`);
  // An empty remark is filtered out, so it leaves no trailing separator.
  const content = [...changes, verdict.remark].filter(Boolean).join('；');
  logOperation('payment', payment.id, 'payment.confirm', { staffId: verdict.by, content });
}

/**
 * Logging follows the ledger call, so a rejection that throws leaves no line behind.
 */
export function rejectReceipt(payment: Payment, verdict: Verdict): void {
  rejectPayment(payment, verdict);
  logOperation('payment', payment.id, 'payment.reject', { staffId: verdict.by, reason: verdict.remark });
  const order = orders.need(payment.orderId);
  // A rejected top-up is logged a second time, under the card, so that the card's own history
  // shows it too.
  if (topUpOrders.is(order)) {
    const content = `${yuanWithUnit(payment.cash)}；${verdict.remark}`;
    logOperation('card', order.detail.card.id, '充值被驳回', { staffId: verdict.by, content });
  }
}

/** Tells members that their new card can be used, since nothing else does. */
export function tellOfNewCard({ orderId }: Payment): void {
  const card = cardSoldBy(orderId);
  // An order that sold no card ends here without a notice.
  if (!card) return;
  notifyMember(card.memberId, {
    title: '购卡成功',
    content: `「${card.terms.name}」的款项已确认到账，可以在「我的会员卡」里查看。`,
    link: `/orders/${orderId}`,
  });
}

/** Tells whose sale it was, and who took the money, that the order is gone. */
export function tellOfRejection(payment: Payment): void {
  const order = orders.need(payment.orderId);
  const what = `${buyerOf(order).memberName}「${order.title}」的 ${yuanWithUnit(payment.cash)}`;
  // The set keeps an advisor who also took the money from being told twice. Either id may be null
  // and is then skipped.
  for (const staffId of new Set([order.credit.advisorId, payment.takenBy])) {
    if (staffId === null) continue;
    notifyStaff(staffMembers.need(staffId), {
      title: '收款被驳回',
      content: `${what}未能确认到账，订单已取消，请核实后重新下单。原因：${payment.review?.remark}`,
    });
  }
}

/** Tells a card's holder, whose application had been accepted, its advisor and whoever applied. */
export function tellOfRefusedCardRefund({ snapshot, worth, appliedBy, financeReview }: Refund): void {
  // Without a card snapshot there is no holder to tell, so callers may pass any refund.
  if (!snapshot) return;
  const card = heldCards.need(snapshot.cardId);
  const title = '退卡未通过财务审核';
  const content = `${card.terms.name}：退 ${worthText(card, worth)} 的申请未通过。原因：${financeReview?.remark}`;
  notifyMember(card.memberId, { title, content });
  // The member has read the bare content; staff get the holder's name in front of it and a path to
  // open. An advisor who applied in person is told once.
  for (const staffId of new Set([card.advisorId, appliedBy])) {
    if (staffId === null) continue;
    const holder = holderOf(card).name;
    notifyStaff(staffMembers.need(staffId), { title, content: `${holder}的${content}`, path: '/card-ops' });
  }
}
