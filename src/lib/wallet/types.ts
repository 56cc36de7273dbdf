// Every amount is in cents.

export interface WalletBalance {
  available: number;
  /** Held by withdrawals under way. */
  frozen: number;
  totalIn: number;
  totalOut: number;
  minWithdraw: number;
  maxWithdraw: number;
  wechatBound: boolean;
}

export const EMPTY_BALANCE: WalletBalance = {
  available: 0,
  frozen: 0,
  totalIn: 0,
  totalOut: 0,
  minWithdraw: 100,
  maxWithdraw: 20_000,
  wechatBound: false,
};

export interface BalanceLog {
  logId: number;
  logType: number;
  bizType: string;
  /** Without a sign: the type says whether it was added or taken. */
  amount: number;
  grossAmount: number;
  feeAmount: number;
  remark: string;
  createdAt: string;
}

export interface WalletPayout {
  payoutId: number;
  outBillNo: string;
  amount: number;
  state: string;
  bizType: string;
  failReason: string;
  createdAt: string;
}

export interface WithdrawResult {
  payoutId: number;
  amount: number;
  outBillNo: string;
  state: string;
  /** These two open WeChat's confirmation page; both are empty when none is needed. */
  packageInfo: string;
  mchId: string;
}
