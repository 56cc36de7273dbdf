/*
 * Turns parsed group-buy records into the Chinese wording shown for them. The small functions each
 * settle one phrase, including what stands in for a missing value, and orderRow and teamRow gather
 * such phrases into one RowTexts shape, so orders and teams can be listed alike. Nothing here
 * keeps state or reads the clock: the current time and the config come in as arguments.
 */
import { formatNumber } from '@/lib/format/number';
import { dateTimeText } from '@/lib/work/finance/dateTimeText';
import { centsWithUnit } from '@/lib/work/kit/money';
import type { TintRole } from '@/lib/work/kit/statusTint';
import { maskPhone } from '@/lib/work/leads/phone';

import {
  groupOrderStatusKind,
  groupOrderStatusText,
  groupStatusKind,
  groupStatusText,
  LIFECYCLE_TEXTS,
} from './labels';
import { firstAmount, groupPrice } from './rules';
import { BY_ADVISOR, type MaybeConfig } from './teams';
import type {
  GroupBuyActivity,
  GroupBuyConfig,
  GroupBuyLog,
  GroupBuyOrder,
  GroupBuyOrderDetail,
  GroupBuyTeam,
  GroupShareCode,
} from './types';

/** Members without a name are listed under their phone number, whose middle digits are hidden here. */
export const memberNameText = (name = '') => name.replace(/^(1\d\d)\d{4}(\d{4})$/, '$1****$2');

/**
 * The leader matters only when launchType is not BY_ADVISOR. A null leader or an empty name both
 * end as 未知.
 */
export const launcherText = ({ launchType, leader }: GroupBuyTeam) =>
  launchType === BY_ADVISOR ? '顾问发起' : memberNameText(leader?.memberName) || '未知';

export const expiryText = ({ expireAt }: GroupBuyTeam) => (expireAt ? dateTimeText(expireAt) : '不限');

/**
 * The checks run from strongest to weakest: a lifecycleStatus from the backend beats the on/off
 * status, which beats the dates. The dates count only for an activity whose status is 1.
 */
export function activityStatusText(activity: GroupBuyActivity | undefined, now: number): string {
  if (!activity) return '';
  if (activity.lifecycleStatus) return LIFECYCLE_TEXTS.get(activity.lifecycleStatus) ?? '未知';
  if (activity.status !== 1) return '关闭';
  // Both bounds are compared in milliseconds. An activity starting exactly at `now` has begun, and
  // one ending exactly at `now` is over.
  if (Date.parse(activity.startTime) > now) return '未开始';
  return Date.parse(activity.endTime) <= now ? '已结束' : '生效中';
}

/**
 * An empty staffName or remark yields an empty string, so its space or colon disappears with it.
 */
export const groupLogText = ({ staffName, text, remark }: GroupBuyLog) =>
  `${staffName && `${staffName} `}${text}${remark && `：${remark}`}`;

/** Null leaves the row out. */
export const surplusCountText = (config: MaybeConfig) =>
  config?.surplusCount === undefined ? null : String(config.surplusCount ?? '未设置');

export const groupPriceText = (config: GroupBuyConfig) =>
  centsWithUnit(groupPrice(config)) +
  (config.depositPrice > 0 ? `（定金 ${centsWithUnit(config.depositPrice)}）` : '');

/**
 * A balance of 0 reads as a dash, whatever balancePaid says.
 */
export const balanceText = ({ balanceAmount, balancePaid }: GroupBuyOrderDetail) =>
  balanceAmount ? centsWithUnit(balanceAmount) + (balancePaid ? '（已付）' : '') : '-';

/**
 * A pending refund wins over a finished one, and neither gives an empty string.
 */
export function refundText({
  refundPending,
  refunded,
}: {
  refundPending: boolean;
  refunded: boolean;
}): string {
  if (refundPending) return '退款已提交，到账需要一点时间。';
  return refunded ? '已付的钱已原路退回。' : '';
}

/**
 * A teamId of 0 means the code is for the activity as a whole. Otherwise the code leads straight
 * into the team only if its leaderOrderId equals teamId; if not, the customer is told which ID to
 * pick.
 */
export function shareHint(teamId: number, { leaderOrderId }: GroupShareCode): string {
  if (!teamId) return '客户用微信扫码进入这个拼团活动，可截图保存后发给客户。';
  return leaderOrderId === teamId
    ? '客户用微信扫码直接进入这个团，可截图保存后发给客户。'
    : `客户用微信扫码进入这个拼团活动，进去后选团购 ID ${teamId} 的团参加。可截图保存后发给客户。`;
}

export interface RowTexts {
  title: string;
  /**
   * Entries may be empty strings, as when an order has no phone or goods name.
   */
  left: string[];
  status: { text: string; kind: TintRole };
  right: string[];
}

export const orderRow = (order: GroupBuyOrder, config: MaybeConfig, goodsName = ''): RowTexts => ({
  title: String(order.id),
  left: [
    `${memberNameText(order.memberName) || '未知'}${order.isLeader ? '（团长）' : ''}`,
    order.memberPhone ? maskPhone(order.memberPhone) : '',
    goodsName,
  ],
  status: { text: groupOrderStatusText(order.orderStatus), kind: groupOrderStatusKind(order.orderStatus) },
  right: [dateTimeText(order.createdAt), `金额：${centsWithUnit(firstAmount(order, config))}`],
});

export const teamRow = (team: GroupBuyTeam): RowTexts => ({
  title: launcherText(team),
  left: [`销售顾问：${team.advisorName || '-'}`, `开始：${dateTimeText(team.createdAt)}`, team.goodsName],
  status: { text: groupStatusText(team.status), kind: groupStatusKind(team.status) },
  right: [`参团人数：${formatNumber(team.count)}`, `结束：${expiryText(team)}`],
});
