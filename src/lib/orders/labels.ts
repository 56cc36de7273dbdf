import type { IconName } from '@/lib/theme/icons';
import { colors } from '@/lib/theme/tokens';

import facts from '../../../assets/legal/facts.json';
import { ORDER, type PlatformOrderDetail, type RefundStage } from './types';

export const PLATFORM_ORDER_STATUS_TEXT: Record<number, string> = {
  1: '待支付',
  2: '已支付',
  3: '已取消',
  4: '已退款',
};

export function statusTint(status: number): string {
  if (status === ORDER.unpaid) return colors.accent;
  return status === ORDER.paid ? colors.teal : colors.inkTertiary;
}

/** How an order's detail shows its state. A refund under way is not settled, and gets no tick. */
export function statusLook({ status, statusText, refundPending }: PlatformOrderDetail): {
  text: string;
  icon: IconName;
  color: string;
} {
  const look = { text: statusText, color: statusTint(status) };
  if (status === ORDER.unpaid) return { ...look, icon: 'time' };
  if (status !== ORDER.paid) return { ...look, icon: 'close-circle' };
  return refundPending
    ? { text: '退款中', icon: 'time', color: colors.primary }
    : { ...look, icon: 'checkmark-circle' };
}

export const ORDER_TAB_OPTIONS = [
  { label: '全部', value: '' },
  { label: '待支付', value: '1' },
  { label: '已支付', value: '2' },
  { label: '已完成', value: 'used' },
  { label: '已取消', value: '3' },
  { label: '已退款', value: '4' },
] as const;

export type OrderTab = (typeof ORDER_TAB_OPTIONS)[number]['value'];

/** The short word tags a row of the list, the full one the detail. */
export const ORDER_KIND_LABEL: Record<string, { short: string; full: string }> = {
  space: { short: '场地', full: '场地预约' },
  schedule: { short: '课程', full: '课程预约' },
  group_play: { short: '组局', full: '畅打球局' },
  user_group_play: { short: '组局', full: '约球组局' },
  card: { short: '会员卡', full: '会员卡' },
};

export const orderKindLabel = (orderType: string, length: 'short' | 'full') =>
  ORDER_KIND_LABEL[orderType]?.[length] ?? '订单';

/** A card is paid for only after its contract is signed. */
export const payLabel = (orderType: string) => (orderType === 'card' ? '签约/支付' : '去支付');

export const PAY_METHOD_LABEL: Record<string, string> = {
  card: '会员卡',
  wechat: '微信支付',
  wechat_app: '微信支付',
  wechat_jsapi: '微信支付',
  wechat_native: '微信支付',
  saas_native: '微信支付',
  alipay: '支付宝',
  alipay_barcode: '支付宝',
  cash: '现金',
  offline: '线下支付',
  transfer: '对公转账',
  mock: '在线支付',
};

/** Members are not shown an unknown code, but a store's own words are fine. */
export const payMethodText = (method: string) =>
  PAY_METHOD_LABEL[method] ?? (/^[ -~]+$/.test(method) ? '其他方式' : method);

/** A booking cancelled earlier than this is refunded at once, a later one after a review. The backend decides that. */
export const { FREE_CANCEL_HOURS } = facts;

export const REFUND_TERMS = `开场前 ${FREE_CANCEL_HOURS} 小时以上取消，钱会直接原路退回；${FREE_CANCEL_HOURS} 小时以内或特殊情况需要商家审核后再退。`;

export interface RefundNotice {
  title: string;
  message: string;
}

const REFUND_NOTICES: Record<RefundStage, RefundNotice> = {
  done: { title: '退款成功', message: '钱已原路退回，请留意微信 / 支付宝的退款通知。' },
  processing: {
    title: '退款申请已提交',
    message: '符合自动退款条件，系统正在原路退回，一般几分钟内到账，不用重复申请。',
  },
  review: {
    title: '退款申请已提交',
    message: `开场前 ${FREE_CANCEL_HOURS} 小时以内或特殊情况需要商家审核，审核通过后原路退回，不用重复申请。`,
  },
};

export function refundSubmittedNotice(stage: RefundStage | null, wasPaid: boolean): RefundNotice {
  if (!wasPaid) return { title: '订单已取消', message: '' };
  if (stage) return REFUND_NOTICES[stage];
  return { title: '已提交', message: '订单已取消，用会员卡付的会退回卡里；现金支付的会原路退回。' };
}
