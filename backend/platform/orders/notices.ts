// What a member is told of an order, whatever its kind: only what happens while they are not looking.

import { dayOf, hhmm, minutesOf } from '../../core/clock.ts';
import { paymentOf, paysOut, type Order, type OrderHooks, type Refund } from '../../core/ledger.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { yuanWithUnit } from '../../core/money.ts';

/** The title of a court's order does not say which hour it is for. */
export const nameOf = ({ kind, title, period }: Order) =>
  kind === 'space' && period
    ? `${dayOf(period.startsAt)} ${hhmm(minutesOf(period.startsAt))} 的「${title}」`
    : `「${title}」`;

/** Empty for an order that was free. */
function whatCameBack(order: Order, { amount }: Refund): string {
  if (amount > 0) return `${yuanWithUnit(amount)}已退回`;
  return paymentOf(order)?.card ? '所扣额度已退回会员卡' : '';
}

export const orderNotices: OrderHooks<Order> = {
  onCancelled(order, why) {
    if (why === 'cancelled') return;
    const reason = why === 'timed-out' ? '超时未支付' : '的款项未能确认到账';
    notifyMember(order.memberId, {
      title: '订单已取消',
      content: `${nameOf(order)}${reason}，订单已取消。`,
      link: `/orders/${order.id}`,
    });
  },
  onRefunded(order, refund) {
    const cameBack = paysOut(refund) && whatCameBack(order, refund);
    if (!cameBack) return;
    const content = `${nameOf(order)}的退款已完成，${cameBack}。`;
    notifyMember(order.memberId, { title: '退款成功', content, link: `/orders/${order.id}` });
  },
  onRefundRefused(order, { appliedBy, storeReview, financeReview }) {
    // The member knows nothing of a refund that staff asked for among themselves.
    if (appliedBy !== null) return;
    const reason = (financeReview ?? storeReview)?.remark;
    const content = `${nameOf(order)}的退款申请未通过${reason ? `：${reason}` : '，如有疑问请联系门店。'}`;
    notifyMember(order.memberId, { title: '退款未通过', content, link: `/orders/${order.id}` });
  },
};
