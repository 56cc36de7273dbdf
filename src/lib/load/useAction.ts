import { useEffect, useRef, useState } from 'react';

import { alertError, confirmAction, lookButton, showAlert, type Question } from '@/lib/dialog/alerts';
import { chinaDayClock } from '@/lib/format/time';
import { noteMade, untoldChange, type MadeChange } from '@/lib/http/made';
import { isRefusal, NotSentAgain, Unconfirmed } from '@/lib/http/refusal';
import { answersAgain } from '@/lib/http/send';

import { useAskShown, useWhenShown } from './shown';
import { eachSignal, type Signals } from './signal';

export interface Change<R> {
  /** A question to ask first; declining it ends the change. A function reads anew what the question names. */
  confirm?: Question | (() => Promise<Question>);
  request: () => Promise<R>;
  /** Signals for the screens that show the same record. A refusal is announced too: it mostly means they are old. */
  announces?: Signals;
  /**
   * Tells the user of a success, at once and on any screen. The message goes here, and what happens to the form or the
   * screen goes into `onDone`, which waits for it.
   */
  onMade?: (result: R) => unknown;
  /** False once the form no longer shows what was sent. Its user is then told of the success by an alert. */
  isStill?: () => boolean;
  /**
   * Changes this screen after a success: empties the form, reloads, opens the next screen. It waits while another
   * screen lies above, and is dropped once this one was closed.
   */
  onDone?: (result: R) => unknown;
  /** Whether an order was made that waits for payment. `onDone` leads to it, or an alert where that cannot. */
  isUnpaid?: (result: R) => boolean;
  /**
   * The title of the alert that shows a failure, or a function that shows it in another way. It is never dropped.
   * A change without an answer is no failure: `useAction` shows an alert for it.
   */
  onError: string | ((error: unknown) => unknown);
  /** Follows that alert. It closes the sheet from which the same thing could be ordered again. */
  onUnconfirmed?: () => unknown;
  /** Follows a success and a failure, which mostly means that a colleague was quicker. */
  reload?: () => unknown;
  /** Tells several buttons of one screen apart in `running`. */
  name?: string | number;
}

export interface Action {
  busy: boolean;
  /** The name of the change whose request is under way. */
  running: string | number | null;
  /** Answers whether the change was made. A call while another one runs does nothing. */
  run<R>(change: Change<R>): Promise<boolean>;
}

interface Place {
  onSend: () => void;
  isShown: () => boolean;
  /** False once the form on that screen was closed. */
  isOpen: () => boolean;
  whenShown: (step: () => unknown) => unknown;
}

function tellMade({ at, seenIn, seenAt }: MadeChange, isUnpaid: boolean) {
  const title = isUnpaid ? '订单待付款' : '提交成功';
  const what = isUnpaid ? '订单已生成，还没有付款' : '操作已经完成';
  const where = seenIn ? `可在「${seenIn}」查看，` : '';
  void showAlert(title, `${chinaDayClock(at)} 提交的${what}，${where}不用再次提交。`, [
    { text: '知道了', style: 'cancel' },
    ...lookButton(seenIn, seenAt),
  ]);
}

async function carryOut<R>(
  change: Change<R>,
  { onSend, isShown, isOpen, whenShown }: Place,
): Promise<boolean> {
  const announce = () => eachSignal(change.announces).forEach((signal) => signal.announce());
  const earlier = untoldChange();
  let result: R;
  try {
    let question = change.confirm;
    if (typeof question === 'function') {
      onSend();
      question = await question();
    }
    if (question && !(await confirmAction(question))) return false;
    onSend();
    result = await change.request();
  } catch (error) {
    const { onError } = change;
    if (typeof onError === 'string') alertError(onError, error);
    else if (error instanceof Unconfirmed) alertError(error.title, error);
    else if (!(error instanceof NotSentAgain)) await onError(error);
    if (error instanceof Unconfirmed) change.onUnconfirmed?.();
    if (error instanceof Unconfirmed || isRefusal(error)) announce();
    await change.reload?.();
    return false;
  }
  const made = untoldChange();
  if (made && made !== earlier) {
    noteMade(undefined);
    const hasLeft = !isShown();
    if (hasLeft || !isOpen() || change.isStill?.() === false) {
      const isUnpaid = !!change.isUnpaid?.(result);
      if (isUnpaid ? hasLeft : !change.onMade) tellMade(made, isUnpaid);
      answersAgain.announce();
    }
  }
  announce();
  await change.onMade?.(result);
  await whenShown(async () => {
    await change.onDone?.(result);
    await change.reload?.();
  });
  return true;
}

/**
 * Sends one change at a time: it asks, sends, tells and reloads. A second press does nothing, even before the first is
 * drawn. Whoever has left the screen, or closed the sheet (`isOpen` is false, or the caller gone), is told of a success
 * that must not be repeated.
 */
export function useAction(isOpen = true): Action {
  const whenShown = useWhenShown();
  const isShown = useAskShown();
  const guard = useRef(false);
  const open = useRef(false);
  const [running, setRunning] = useState<Action['running']>(null);

  useEffect(() => {
    open.current = isOpen;
    return () => {
      open.current = false;
    };
  }, [isOpen]);

  function run<R>(change: Change<R>) {
    if (guard.current) return Promise.resolve(false);
    guard.current = true;
    const place = {
      onSend: () => setRunning(change.name ?? ''),
      isShown,
      isOpen: () => open.current,
      whenShown,
    };
    return carryOut(change, place).finally(() => {
      guard.current = false;
      setRunning(null);
    });
  }

  return { busy: running !== null, running, run };
}
