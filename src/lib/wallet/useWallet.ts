import { useState } from 'react';

import { alertError, showAlert } from '@/lib/dialog/alerts';
import { forThisMember } from '@/lib/http/sender';
import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import { unlessChanged } from '@/lib/load/unlessChanged';
import { useLoad } from '@/lib/load/useLoad';
import { wechatAuthEnabled } from '@/lib/wechat/availability';
import { WECHAT_AUTH_TIMEOUT, wechatAuth, wechatMerchantTransfer } from '@/lib/wechat/bridge';

import { bindWechat, getBalance, getBalanceLogs, NeedBindWechatError, withdraw } from './api';
import { typedCents, validateWithdrawal } from './rules';
import { EMPTY_BALANCE, type WithdrawResult } from './types';

async function getWallet() {
  const [balance, logs] = await Promise.all([getBalance(), getBalanceLogs()]);
  return { balance, logs: logs.list };
}

/**
 * Answers whether it was confirmed in WeChat. The payout has been made either way, and can still be confirmed later.
 */
async function transfer({ mchId, packageInfo }: WithdrawResult): Promise<boolean> {
  if (!mchId || !packageInfo) return true;
  return wechatMerchantTransfer({ mchId, packageInfo }).then(
    () => true,
    () => false,
  );
}

function alertBindingFailure(error: unknown) {
  const message = errorText(error, '绑定失败');
  void showAlert('绑定微信', message === WECHAT_AUTH_TIMEOUT ? '微信授权超时，请重试' : message);
}

export function useWallet() {
  const load = useLoad(getWallet, []);
  const [amountText, setAmountText] = useState('');
  const binding = useAction();
  const withdrawal = useAction();
  const balance = load.data?.balance ?? EMPTY_BALANCE;

  /** Answers whether an account is bound now. */
  async function bind(): Promise<boolean> {
    if (!wechatAuthEnabled()) {
      void showAlert('无法绑定', '当前版本不支持微信授权，请更新到最新版本');
      return false;
    }
    return binding.run({
      request: () => forThisMember(wechatAuth()).then(bindWechat),
      reload: load.reload,
      onError: alertBindingFailure,
    });
  }

  async function recover(error: unknown) {
    if (error instanceof NeedBindWechatError) {
      if (await bind()) void showAlert('已绑定微信', '请再次点击提现');
      return;
    }
    alertError('提现失败', error);
  }

  async function submit() {
    if (!load.data) return;
    const cents = typedCents(amountText);
    const fault = validateWithdrawal(cents, balance);
    if (fault) return void showAlert('提现', fault);

    await withdrawal.run({
      // Binding an account can take minutes. It is part of the request, so that a second press sends nothing.
      request: async () => (balance.wechatBound || (await bind()) ? withdraw(cents) : null),
      async onMade(payout) {
        if (!payout) return;
        const isConfirmed = await transfer(payout);
        setAmountText(unlessChanged(amountText, ''));
        if (isConfirmed) void showAlert('提现已提交', '到账结果以微信通知为准，可在下方明细查看进度');
        else void showAlert('提现处理中', '未收到微信确认结果，请在微信中完成确认，或稍后查看提现记录');
      },
      onError: recover,
      // The amount is frozen as soon as the request is sent, whatever happened in WeChat.
      reload: load.reload,
    });
  }

  return {
    load,
    balance,
    amountText,
    setAmountText,
    binding: binding.busy,
    bind,
    submitting: withdrawal.busy,
    submit,
  };
}

export type Wallet = ReturnType<typeof useWallet>;
