/*
 * Holds the words and colours for numeric slot codes, along with fixed lists for booking logs,
 * refund reasons and the light filter. The grid's table also defines the CellState type, so a code
 * added there becomes a valid cell state and can be used in the legend order.
 */
import { colors } from '@/lib/theme/tokens';
import { STATUS_TINT, type StatusPill } from '@/lib/work/kit/statusTint';

/** What the backend's codes mean. The grid draws them by `GRID_CELL_STATES`. */
export const SLOT_STATUS: Partial<Record<number, StatusPill>> = {
  1: { text: '可预定', tint: STATUS_TINT.done },
  2: { text: '已预定', tint: STATUS_TINT.active },
  3: { text: '待支付', tint: STATUS_TINT.pending },
  4: { text: '锁定', tint: STATUS_TINT.failed },
  5: { text: '系统锁', tint: STATUS_TINT.neutral },
  6: { text: '已过期', tint: STATUS_TINT.neutral },
  7: { text: '未定价', tint: STATUS_TINT.neutral },
  8: { text: '约球占用', tint: STATUS_TINT.ready },
};

/**
 * White ink is the default; state 7 passes a darker one because its fill is pale.
 */
const state = (text: string, legend: string, fill: string, ink: string = colors.white) => ({
  text,
  legend,
  fill,
  ink,
});

/** The slot codes, and 9 for a slot whose floor another court occupies. */
export const GRID_CELL_STATES = {
  1: state('可预定', '可订', '#4FD3C4'),
  2: state('已预定', '已订', '#5AA9F7'),
  3: state('待支付', '待付', '#F9CC45'),
  4: state('锁定', '锁定', '#F76FA8'),
  5: state('课程占用', '课程', '#FF9A3C'),
  6: state('已过期', '过期', '#C9CED6'),
  7: state('未定价', '未定价', '#E5E8ED', '#7A8391'),
  8: state('约球占用', '约球', '#9B85F6'),
  9: state('共用占用', '共用', '#8E99A8'),
};

export type CellState = keyof typeof GRID_CELL_STATES;

/**
 * Leaves out 7 and 9; gridDay appends 9 on days with shared floor.
 */
export const GRID_LEGEND_ORDER: readonly CellState[] = [1, 2, 3, 5, 8, 4, 6];

export const SPACE_LOG_TITLES: Partial<Record<string, string>> = {
  'space.book': '预定',
  'space.cancel': '取消订单',
  'space.coupon': '优惠券',
  'space.discount': '人工优惠',
  'space.arrival_pay': '转为到店支付',
  'space.change': '更换场地 / 时段',
  'space.collect': '登记线下收款',
  'space.pay_card': '会员卡支付',
};

export const SPACE_REFUND_REASONS = [
  '客户改期',
  '其他',
  '下雨 / 天气原因停场',
  '场地维护',
  '客户投诉',
] as const;

/**
 * visibleLights compares these exact strings, so the values must change together.
 */
export const LIGHT_STATUS_OPTIONS = [
  { value: '1', label: '开' },
  { value: '2', label: '关' },
];
