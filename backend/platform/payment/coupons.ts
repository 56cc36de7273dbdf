import { BUSINESS } from '../../core/cast.ts';
import { DAY, now } from '../../core/clock.ts';
import {
  isLive,
  openRefundOf,
  ordersOfMember,
  setCoupon,
  type MemberOrder,
  type Order,
} from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { Table } from '../../core/table.ts';
import { nameOf } from '../orders/notices.ts';
import { COUPON } from './cast.ts';

interface Coupon {
  id: number;
  businessId: number;
  code: string;
  name: string;
  /** Cents off, for an order of at least `leastAmount`. */
  worth: number;
  leastAmount: number;
  endsAt: number;
}

export const coupons = new Table<Coupon>('优惠码不存在');

/** What a member pays to other members, or beside points, is not the merchant's to discount. */
const KINDS_WITH_COUPONS = new Set(['space', 'schedule', 'group_play', 'card']);

export const takesCoupons = (order: Order) => KINDS_WITH_COUPONS.has(order.kind);

const isGoingBack = (order: Order) => openRefundOf(order)?.stage === 'processing';

/** A code serves each member once. An order that is cancelled gives it back, and one whose money is on its way back. */
const holderOf = (couponId: number, order: MemberOrder) =>
  ordersOfMember(order.memberId).find(
    (other) => other !== order && other.coupon?.id === couponId && isLive(other) && !isGoingBack(other),
  );

/** The business's coupons that the order's member still has. */
export const couponsOpenTo = (order: MemberOrder) =>
  coupons.where(({ id, businessId }) => businessId === order.businessId && !holderOf(id, order));

export function applyCoupon(order: MemberOrder, code: string): void {
  if (!takesCoupons(order)) refuse('该订单不能使用优惠码');
  const { id, name, worth, leastAmount, endsAt } =
    coupons.find((coupon) => coupon.code === code && coupon.businessId === order.businessId) ??
    refuse('优惠码不存在或不适用于该商家');
  if (endsAt <= now()) refuse('优惠码已过期');
  if (order.amount < leastAmount) refuse(`订单满 ${leastAmount / 100} 元才能使用该优惠码`);
  const holder = holderOf(id, order);
  if (holder?.state === 'unpaid') {
    refuse(`该优惠码已用在待支付的订单上：${nameOf(holder)}。在那笔订单上取消使用后，才能用在这里。`);
  }
  if (holder) refuse('你已使用过该优惠码');
  setCoupon(order, { id, name, worth });
}

export function seedCoupons(): void {
  const add = (businessId: number, code: string, name: string, yuan: number, least: number, days = 90) =>
    coupons.add({
      businessId,
      code,
      name,
      worth: yuan * 100,
      leastAmount: least * 100,
      endsAt: now() + days * DAY,
    });
  add(BUSINESS.chenguang, COUPON.welcome, '新朋友立减券', 10, 20);
  add(BUSINESS.chenguang, COUPON.weekend, '晨光满 200 减 30', 30, 200);
  add(BUSINESS.chenguang, COUPON.expired, '开春活动券', 20, 50, -7);
  add(BUSINESS.feiyu, COUPON.feiyu, '飞羽球友券', 15, 40);
}
