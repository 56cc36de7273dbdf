/*
 * Reads the wallet's balance, logs and payouts, and sends withdrawals and the WeChat binding.
 * Replies are rebuilt field by field into the app's own types, so the backend's names stay in
 * here. Two failures get special care: a withdrawal refused for want of a WeChat account becomes
 * an error class of its own, and a binding with an unknown outcome is checked before it counts as
 * failed.
 */
import { http } from '@/lib/http/client';
import { needRecord } from '@/lib/http/found';
import { qs } from '@/lib/http/qs';
import { Unconfirmed } from '@/lib/http/refusal';
import { errorText } from '@/lib/load/errorText';
import { num, record, records, text, type Raw } from '@/lib/read/fields';

import {
  EMPTY_BALANCE,
  type BalanceLog,
  type WalletBalance,
  type WalletPayout,
  type WithdrawResult,
} from './types';

/** The backend refused a withdrawal because it has no WeChat account to send it to. */
export class NeedBindWechatError extends Error {
  override name = 'NeedBindWechatError';
}

/**
 * The two limits fall back to those of `EMPTY_BALANCE` when the reply lacks them.
 */
export async function getBalance(): Promise<WalletBalance> {
  const raw = needRecord(await http.get('/v1/payment/balance'));
  return {
    available: num(raw.available),
    frozen: num(raw.frozen),
    totalIn: num(raw.total_in),
    totalOut: num(raw.total_out),
    minWithdraw: num(raw.min_withdraw, EMPTY_BALANCE.minWithdraw),
    maxWithdraw: num(raw.max_withdraw, EMPTY_BALANCE.maxWithdraw),
    wechatBound: Boolean(raw.wechat_bound),
  };
}

/**
 * What both paged lists share: `parse` turns one raw row into its type, and `total` comes from the
 * reply, not from the length of this page.
 */
async function getPage<T>(path: string, parse: (raw: Raw) => T) {
  const reply = record(await http.get(path));
  return { total: num(reply.total), list: records(reply.list).map(parse) };
}

export const getBalanceLogs = (page = 1, size = 20) =>
  getPage<BalanceLog>(`/v1/payment/balance/logs${qs({ page, size })}`, (raw) => ({
    logId: num(raw.log_id),
    logType: typeof raw.log_type === 'number' ? raw.log_type : 0,
    bizType: text(raw.biz_type),
    amount: num(raw.amount),
    grossAmount: num(raw.gross_amount),
    feeAmount: num(raw.fee_amount),
    remark: text(raw.remark),
    createdAt: text(raw.created_at),
  }));

export const getPayouts = (page = 1, size = 20) =>
  getPage<WalletPayout>(`/v1/payment/withdraw/list${qs({ page, size })}`, (raw) => ({
    payoutId: num(raw.payout_id),
    outBillNo: text(raw.out_bill_no),
    amount: num(raw.amount),
    state: text(raw.state),
    bizType: text(raw.biz_type),
    failReason: text(raw.fail_reason),
    createdAt: text(raw.created_at),
  }));

/**
 * Answers the amount asked for if the reply names none.
 */
export async function withdraw(amount: number, bizType?: string): Promise<WithdrawResult> {
  const reply = await http
    .post('/v1/payment/withdraw', { amount, biz_type: bizType }, { seenIn: '收支明细' })
    .catch((error: unknown) => {
      // The refusal is known only by its wording, so a changed message would arrive as an ordinary
      // error. Any other error is passed on as it came.
      const message = errorText(error, '');
      throw message.includes('绑定微信') ? new NeedBindWechatError(message) : error;
    });
  const raw = record(reply);
  return {
    payoutId: num(raw.payout_id),
    amount: num(raw.amount, amount),
    outBillNo: text(raw.out_bill_no),
    state: text(raw.state),
    packageInfo: text(raw.package_info),
    mchId: text(raw.mch_id),
  };
}

export const getWechatBound = async () => Boolean(record(await http.get('/v1/user/wechat/bind')).bound);

/**
 * Resolves only when the account is bound, either because the request succeeded or because a
 * second look says so.
 */
export async function bindWechat(code: string): Promise<void> {
  const options = { repeatable: 'by hand', advice: '请稍后刷新，绑定微信后再提现。' } as const;
  await http.post('/v1/user/wechat/bind', { code }, options).catch(async (error: unknown) => {
    // Only an unconfirmed request is looked up; a plain refusal is thrown at once. If the lookup
    // fails too, it counts as not bound, and the caller gets the first error, not the lookup's.
    const isBound = error instanceof Unconfirmed && (await getWechatBound().catch(() => false));
    if (!isBound) throw error;
  });
}
