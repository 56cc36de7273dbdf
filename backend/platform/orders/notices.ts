// What a member is told of an order, whatever its kind: only what happens while they are not looking.

import { dayOf, hhmm, MINUTE, minutesOf, now } from '../../core/clock.ts';
import {
  paymentOf,
  paysOut,
  unpaidOfBatch,
  type Order,
  type OrderHooks,
  type Refund,
} from '../../core/ledger.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { yuanWithUnit } from '../../core/money.ts';
import { at } from '../../core/queue.ts';

/** The title of a court or a weekly lesson does not say which hour it is for. A tournament has whole days. */
export function nameOf({ kind, title, period }: Order): string {
  if (!period) return `「${title}」`;
  const hour = kind === 'tournament' ? '' : ` ${hhmm(minutesOf(period.startsAt))}`;
  return `${dayOf(period.startsAt)}${hour} 的「${title}」`;
}

/** Empty for an order that was free. */
function whatCameBack(order: Order, { amount }: Refund): string {
  if (amount > 0) return `${yuanWithUnit(amount)}已退回`;
  return paymentOf(order)?.card ? '所扣额度已退回会员卡' : '';
}

/** The desk mostly collects right after booking. */
const DESK_COLLECTS_WITHIN = 3 * MINUTE;

/** Whether the buyer has heard of it: not of what the desk takes back at once, as for the wrong member. */
export const isAnnounced = ({ createdAt, createdBy }: Order) =>
  createdBy === null || now() >= createdAt + DESK_COLLECTS_WITHIN;

export const orderNotices: OrderHooks<Order> = {
  onPlaced(order) {
    if (order.createdBy === null) return;
    at(order.createdAt + DESK_COLLECTS_WITHIN, () => {
      const unpaid = unpaidOfBatch(order);
      if (unpaid[0] !== order) return;
      const others = unpaid.length > 1 ? `同批另有 ${unpaid.length - 1} 笔，在「我的订单」里。` : '';
      const how = order.paysAtStore ? '到店付款即可' : '请到订单里支付，过时会自动取消';
      notifyMember(order.memberId, {
        title: '门店为你下了订单',
        content: `${nameOf(order)}还没有付款，${how}。${others}`,
        link: `/orders/${order.id}`,
      });
    });
  },
  onCancelled(order, why) {
    if (why === 'cancelled') return;
    const reason = why === 'timed-out' ? '超时未支付' : '的收款已由门店作废';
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
  onRefundRefused(order, { snapshot, storeReview, financeReview }) {
    // Finance tells a card's holder, its advisor and whoever applied.
    if (snapshot) return;
    const reason = (financeReview ?? storeReview)?.remark;
    const content = `${nameOf(order)}的退款申请未通过${reason ? `：${reason}` : '，如有疑问请联系门店。'}`;
    notifyMember(order.memberId, { title: '退款未通过', content, link: `/orders/${order.id}` });
  },
};
