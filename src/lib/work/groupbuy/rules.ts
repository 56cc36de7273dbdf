// Who may do what with a team or an order, and why an action is refused.
import { formatNumber } from '@/lib/format/number';
import { canWorkAction, type MaybeAccess } from '@/lib/work/core/permissions';

import { GROUP_ORDER_STATUS, GROUP_STATUS } from './labels';
import { hasEnded, hasStatus, type MaybeConfig } from './teams';
import type { GroupBuyConfig, GroupBuyOrder, GroupBuyTeam } from './types';

const { WAIT_PAY, WAIT_GROUP, WAIT_BALANCE } = GROUP_ORDER_STATUS;

type GroupBuyPerms = ReturnType<typeof groupBuyPerms>;

export function groupBuyPerms(access: MaybeAccess) {
  const can = (key: string, ...codes: string[]) => canWorkAction(access, key, codes);
  // Adds market:access to the accepted codes. collect and payments use plain can, so that
  // marketing rights alone do not reach money.
  const inMarketing = (key: string, ...codes: string[]) => can(key, ...codes, 'market:access');
  return {
    view: inMarketing('groupbuy.view', 'groupbuy:groupbuy:view'),
    join: inMarketing('groupbuy.create', 'groupbuy:groupbuy:create', 'groupbuy:join'),
    edit: inMarketing('groupbuy.groupbuy_groupbuy_edit', 'groupbuy:groupbuy:edit'),
    cancel: inMarketing('groupbuy.groupbuy_groupbuy_delete', 'groupbuy:groupbuy:delete'),
    share: inMarketing('coupons.create', 'coupon:type:create', 'groupbuy:share'),
    collect: can('orders.pay', 'finance:order:pay'),
    payments: can('payments.view', 'finance:payment:view'),
  };
}

/**
 * Offers actions only while the team waits. An offered action can still be refused with words by
 * the block reasons below.
 */
export function groupActions(team: GroupBuyTeam, perms: GroupBuyPerms) {
  const waits = team.status === GROUP_STATUS.WAIT;
  return {
    join: waits && perms.join,
    success: waits && perms.edit,
    fail: waits && perms.cancel,
    remove: waits && perms.cancel && team.count === 0,
    share: waits && perms.share,
  };
}

/**
 * The right to collect wins over the right to join. null means the viewer may not take payment at
 * all, which groupOrderActions relies on.
 */
export const groupCollectMode = ({ collect, join }: GroupBuyPerms) =>
  collect ? 'all' : join ? 'online' : null;

export function groupOrderActions({ orderStatus, orderId }: GroupBuyOrder, perms: GroupBuyPerms) {
  const collects = groupCollectMode(perms) !== null;
  // Paying needs an orderId to pay against. A balance needs the edit right as well as a way to
  // collect.
  return {
    pay: orderStatus === WAIT_PAY && !!orderId && collects,
    balance: orderStatus === WAIT_BALANCE && perms.edit && collects,
    cancel: orderStatus === WAIT_GROUP && perms.cancel,
  };
}

/**
 * Uses ?? so that a miniPrice of 0 counts as a price; only a missing one falls back to price.
 */
export const groupPrice = ({ miniPrice, price }: GroupBuyConfig) => miniPrice ?? price;

export const isDepositOrder = ({ depositAmount }: GroupBuyOrder) => depositAmount > 0;

/** The amount of an order's first payment. */
export function firstAmount(order: GroupBuyOrder, config: MaybeConfig): number {
  // A deposit comes first: with depositAmount 50 and payAmount 200 the first payment is 50.
  // Without either, the config's price is used, or 0 if there is no config.
  if (isDepositOrder(order)) return order.depositAmount;
  if (order.payAmount > 0) return order.payAmount;
  return config ? groupPrice(config) : 0;
}

export function firstTierSize(config: MaybeConfig): number {
  // Member tiers replace the leader's as soon as there is one, even if none of them has a usable
  // size.
  const tiers = config?.memberItems.length ? config.memberItems : (config?.leaderItems ?? []);
  const sizes = tiers.map(({ num }) => num).filter((size) => size > 0);
  // The length check matters because Math.min of nothing is Infinity, which no team could reach. 0
  // means no known minimum.
  return sizes.length > 0 ? Math.min(...sizes) : 0;
}

/**
 * An empty string means the action may go ahead, as in the other block reasons. Only a leader in
 * WAIT_GROUP allows joining.
 */
export function joinBlockReason({ leader }: GroupBuyTeam): string {
  if (!leader) return '找不到这个团的团长订单，不能代用户参团';
  if (leader.orderStatus === WAIT_PAY) return '团长还没付款，付款后才能代用户参团';
  return leader.orderStatus === WAIT_GROUP ? '' : '这个团当前不能参团';
}

export function successBlockReason({ count }: GroupBuyTeam, config: MaybeConfig): string {
  const least = firstTierSize(config);
  // At least one paid order is required even when no tier is known. With tiers 3 and 5 and a count
  // of 2, the team is refused and the text names 3.
  if (count >= Math.max(least, 1)) return '';
  return least > 1 ? `团购人数不足：至少要 ${formatNumber(least)} 人付款才能成团` : '团购人数不足';
}

export const failBlockReason = ({ members }: GroupBuyTeam) =>
  members.some(hasStatus(WAIT_PAY)) ? '有未支付订单，操作失败' : '';

/**
 * Unpaid orders block deletion too. groupActions can offer removal for a team with a count of 0
 * and one unpaid order, and this is where it is stopped.
 */
export const deleteBlockReason = ({ members }: GroupBuyTeam) =>
  members.every(hasEnded) ? '' : '团里还有有效订单，请先取消订单再删除拼团';

/**
 * A remark of spaces alone is refused, but the text itself is not trimmed here.
 */
export const cancelRemarkError = (remark: string) => (remark.trim() ? '' : '请输入备注');

/** A backend that sends no phones would cancel the whole team instead of the one order. */
export const supportsSingleCancel = (row: GroupBuyOrder | undefined) => row?.memberPhone !== undefined;
