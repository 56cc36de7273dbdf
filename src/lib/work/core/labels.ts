import { STATUS_TINT, type StatusPill, type TintRole } from '@/lib/work/kit/statusTint';

/** A code that a table lacks has no entry: the screen words it itself. */
type StatusTable = Readonly<Partial<Record<number, StatusPill>>>;
type TextTable = Readonly<Partial<Record<string, string>>>;

const pill = (text: string, role: TintRole): StatusPill => ({ text, tint: STATUS_TINT[role] });

export const ORDER_STATUS: StatusTable = {
  1: pill('待支付', 'pending'),
  2: pill('已支付', 'done'),
  3: pill('已取消', 'canceled'),
  4: pill('已退款', 'failed'),
  5: pill('候补中', 'ready'),
  6: pill('部分退款', 'failed'),
};

/** The review of a card operation or of a change of phone number. */
export const OP_STATUS: StatusTable = {
  1: pill('待审核', 'pending'),
  2: pill('已通过', 'done'),
  3: pill('已拒绝', 'failed'),
};

export const REFUND_STATUS: StatusTable = {
  4: pill('待审核', 'pending'),
  1: pill('处理中', 'active'),
  2: pill('已退款', 'done'),
  3: pill('已拒绝/失败', 'failed'),
};

export const PAYMENT_STATUS: StatusTable = {
  1: pill('待支付', 'pending'),
  2: pill('已支付', 'done'),
  3: pill('已退款', 'failed'),
  4: pill('已关闭', 'canceled'),
};

export const OP_TYPE: TextTable = {
  refund: '退卡',
  transfer: '转卡',
  cancellation: '注销',
  leveling: '调平',
  extension: '延期',
  paid_extension: '付费延期',
  limit: '限定',
  statistics: '统计归属',
  change_phone: '改手机号',
};

/** The short names. The finance screens have longer ones, in `orderTypeText`. */
export const ORDER_TYPE_TEXT: TextTable = {
  space: '场地',
  schedule: '课程',
  play: '约球',
  card: '会员卡',
  general: '通用收款',
  goods: '商城',
  groupbuy: '团购',
  tournament: '赛事',
  edu_card: '培训卡',
  space_card: '场地卡',
  play_card: '约球卡',
  common_card: '通用卡',
};
