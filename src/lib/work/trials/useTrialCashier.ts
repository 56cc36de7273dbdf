/*
 * Keeps the payment view of one trial up to date. The first load, the polling and the reload on
 * return to the foreground all pass their reading through `show`, and `create` asks for a new
 * code. Having a code starts the polling, and `paid` ends it and calls `onPaid`. `paid` is never
 * set back, which is one reason why another trial needs a fresh mount.
 */
import { useEffect, useRef, useState } from 'react';

import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import { useLatest } from '@/lib/load/useLatest';
import { useLoad } from '@/lib/load/useLoad';
import { useReload } from '@/lib/load/useReload';
import { ORDER } from '@/lib/orders/types';
import { watchPayment } from '@/lib/work/checkout/watchPayment';
import * as trialsApi from '@/lib/work/facades/trialsApi';

import type { TrialCashier } from './types';

/** Gets a code for a trial's fee and watches its order. Mount it anew for each trial. */
export function useTrialCashier(trialId: number, onPaid: () => void) {
  const [view, setView] = useState<TrialCashier | null>(null);
  const [qrText, setQrText] = useState('');
  const [paid, setPaid] = useState(false);
  const [failure, setFailure] = useState('');
  // A ref, so that `onLoaded` sees at once that a code was asked for and a reload does not ask
  // again.
  const created = useRef(false);
  const { busy, run } = useAction();

  function show(read: TrialCashier) {
    setView(read);
    // A reading without a code leaves the earlier one on screen, such as one that `create` has
    // just obtained.
    if (read.qrText) setQrText(read.qrText);
    if (read.order?.status === ORDER.paid) setPaid(true);
  }

  function create(accountId: number) {
    created.current = true;
    setFailure('');
    void run({
      request: () => trialsApi.createTrialPayment(trialId, accountId),
      onDone: (code) => (code ? setQrText(code) : setFailure('收款码没有生成出来，请重试')),
      onError: (error) => setFailure(errorText(error, '生成收款码失败')),
    });
  }

  const first = useLoad(() => trialsApi.trialCashier(trialId), [trialId], {
    reloadOnFocus: false,
    fallbackError: '收款信息读取失败',
    onLoaded(read) {
      show(read);
      const [account, another] = read.channels;
      const needsCode = !created.current && read.order?.status === ORDER.unpaid && !read.qrText;
      // With several accounts, the choice is left to the user.
      if (needsCode && account && !another) create(account.id);
    },
  });

  const poll = useLatest(async () => {
    const read = await trialsApi.trialCashier(trialId);
    show(read);
    return read.order?.status === ORDER.paid;
  });
  // The returned value of `watchPayment` serves as the effect's cleanup, so the watch ends when
  // the code changes, the fee is paid or the screen closes.
  useEffect(
    () => (qrText && !paid ? watchPayment(poll, () => setPaid(true)) : undefined),
    [qrText, paid, poll],
  );
  // The polling ends after five minutes, but the code is valid for longer.
  useReload(() => qrText && !paid && poll().catch(() => false), { reloadOnForeground: true });

  // `onPaid` may be a new function on each render. Through `useLatest` it does not retrigger the
  // effect.
  const tell = useLatest(onPaid);
  useEffect(() => {
    if (paid) tell();
  }, [paid, tell]);

  // `paid` goes first because the polling can set it while `view` still holds an older status.
  const status = paid ? ORDER.paid : view?.order?.status;
  return {
    view,
    qrText,
    paid,
    awaits: status === ORDER.unpaid,
    closed: status !== undefined && status !== ORDER.unpaid && !paid,
    error: failure || first.error,
    busy,
    create,
  };
}
