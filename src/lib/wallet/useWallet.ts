import { useState } from 'react';

import { alertError, showAlert } from '@/lib/dialog/alerts';
import { sendNew } from '@/lib/http/sendOnce';
import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import { unlessChanged } from '@/lib/load/unlessChanged';
import { useLoad } from '@/lib/load/useLoad';
import { wechatAuthEnabled } from '@/lib/wechat/availability';
import {
  WECHAT_AUTH_TIMEOUT,
  WECHAT_TRANSFER_TIMEOUT,
  wechatAuth,
  wechatMerchantTransfer,
} from '@/lib/wechat/bridge';

import { bindWechat, getBalance, getBalanceLogs, getPayouts, NeedBindWechatError, withdraw } from './api';
import { typedCents, validateWithdrawal } from './rules';
import { EMPTY_BALANCE } from './types';

async function getWallet() {
  const [balance, logs] = await Promise.all([getBalance(), getBalanceLogs()]);
  return { balance, logs: logs.list };
}

const tellUnconfirmed = () =>
  void showAlert('提现处理中', '未收到微信确认结果，请在微信中完成确认，或稍后查看提现记录');

/** Answers whether WeChat was asked to pay it out. */
async function transfer(cents: number): Promise<boolean> {
  const sent = await sendNew(
    async () => (await getPayouts()).list.map((payout) => ({ ...payout, id: payout.payoutId })),
    () => withdraw(cents),
    (added) => added.some(({ amount }) => amount === cents),
  );
  // The money is frozen, but what WeChat needs was in the lost reply.
  if (sent === true) return false;
  const { mchId, packageInfo } = sent;
  if (mchId && packageInfo) await wechatMerchantTransfer({ mchId, packageInfo });
  return true;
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
      request: () => wechatAuth().then(bindWechat),
      reload: load.reload,
      onError: alertBindingFailure,
    });
  }

  async function recover(error: unknown) {
    if (error instanceof NeedBindWechatError) {
      if (await bind()) void showAlert('已绑定微信', '请再次点击提现');
      return;
    }
    if (errorText(error, '') === WECHAT_TRANSFER_TIMEOUT) tellUnconfirmed();
    else alertError('提现失败', error);
  }

  async function submit() {
    if (!load.data) return;
    const cents = typedCents(amountText);
    const fault = validateWithdrawal(cents, balance);
    if (fault) return void showAlert('提现', fault);

    await withdrawal.run({
      // The binding can take minutes. It runs inside the guard, so that a second press sends nothing.
      request: async () => (balance.wechatBound || (await bind()) ? transfer(cents) : null),
      onMade(askedWechat) {
        if (askedWechat === null) return;
        setAmountText(unlessChanged(amountText, ''));
        if (askedWechat) void showAlert('提现已提交', '到账结果以微信通知为准，可在下方明细查看进度');
        else tellUnconfirmed();
      },
      onError: recover,
      // The amount is frozen from the request on, whatever became of the confirmation in WeChat.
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
