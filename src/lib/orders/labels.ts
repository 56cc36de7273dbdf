import type { RefundStage } from './types';

export const PLATFORM_ORDER_STATUS_TEXT: Record<number, string> = {
  1: '待支付',
  2: '已支付',
  3: '已取消',
  4: '已退款',
};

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
    message: '开场前 24 小时以内或特殊情况需要商家审核，审核通过后原路退回，不用重复申请。',
  },
};

export function refundSubmittedNotice(stage: RefundStage | null, wasPaid: boolean): RefundNotice {
  if (!wasPaid) return { title: '订单已取消', message: '' };
  if (stage) return REFUND_NOTICES[stage];
  return { title: '已提交', message: '订单已取消，用会员卡付的会退回卡里；现金支付的会原路退回。' };
}
