import { centsToInput, toCents } from '@/lib/format/money';
import { num } from '@/lib/read/fields';

import { yuan } from './labels';
import type { WalletBalance } from './types';

export const isIncomeLog = (kind: number) => kind === 1 || kind === 4;

export const typedCents = (text: string) => toCents(num(text));

export function validateWithdrawal(cents: number, balance: WalletBalance): string | null {
  if (!Number.isFinite(cents) || cents <= 0) return '请输入正确的提现金额';
  if (cents < balance.minWithdraw) return `单笔最低 ${yuan(balance.minWithdraw)} 元`;
  if (cents > balance.maxWithdraw) return `单笔最高 ${yuan(balance.maxWithdraw)} 元，请分多次提现`;
  return cents > balance.available ? '超出可提现余额' : null;
}

/**
 * The most that one withdrawal can take, as somebody would type it. Fees that are given back after a withdrawal leave a
 * debt.
 */
export const wholeAmountText = ({ available, maxWithdraw }: WalletBalance) =>
  centsToInput(Math.max(0, Math.min(available, maxWithdraw)));
