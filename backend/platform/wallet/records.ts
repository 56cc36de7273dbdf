import { onAccountClosed } from '../../core/people.ts';
import { Table } from '../../core/table.ts';

export const LOG_TYPE = { income: 1, frozen: 2, withdrawn: 3, returned: 4, takenBack: 5 } as const;

export interface LogEntry {
  id: number;
  memberId: number;
  type: number;
  /** In cents, without a sign and before WeChat's fee. */
  gross: number;
  fee: number;
  remark: string;
  createdAt: number;
}

export interface Payout {
  id: number;
  memberId: number;
  amount: number;
  state: 'WAIT_USER_CONFIRM' | 'TRANSFERING' | 'SUCCESS' | 'CANCELLED';
  bizType: string;
  createdAt: number;
  changedAt: number;
}

export const walletLog = new Table<LogEntry>('记录不存在');
export const payouts = new Table<Payout>('提现记录不存在', 4001);

/** The WeChat account that receives a member's withdrawals, by member id. */
export const openids = new Map<number, string>();

onAccountClosed((memberId) => openids.delete(memberId));
