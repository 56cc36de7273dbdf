import { formatCents } from '@/lib/format/money';

export const BALANCE_LOG_TYPE_TEXT: Record<number, string> = {
  1: '收入',
  2: '提现冻结',
  3: '提现',
  4: '提现退回',
  5: '退款冲回',
};

export const PAYOUT_STATE_TEXT: Record<string, string> = {
  INIT: '处理中',
  ACCEPTED: '处理中',
  PROCESSING: '处理中',
  TRANSFERING: '转账中',
  WAIT_USER_CONFIRM: '待确认收款',
  SUCCESS: '已到账',
  FAIL: '失败',
  CANCELLED: '已取消',
  CANCELING: '取消中',
};

export const balanceLogTypeText = (kind: number) => BALANCE_LOG_TYPE_TEXT[kind] ?? '变动';

export const payoutStateText = (state: string) => PAYOUT_STATE_TEXT[state] ?? '处理中';

/** "1,234.50" */
export const yuan = (cents: number) => formatCents(cents, { symbol: false });
