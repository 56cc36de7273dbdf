import { useRef, useState } from 'react';

import { alertError, confirmAction, type Question } from '@/lib/dialog/alerts';
import { isRefusal, NotSentAgain, Unconfirmed } from '@/lib/http/refusal';

import { useWhenShown } from './shown';
import { eachSignal, type Signals } from './signal';

export interface Change<R> {
  /** Asked first; declining ends the change. A function reads anew what the question names. */
  confirm?: Question | (() => Promise<Question>);
  request: () => Promise<R>;
  /** Told wherever the user is by then, unless nothing was sent: a refusal mostly means that a screen is out of date. */
  announces?: Signals;
  /** Follows a success wherever the user is by then: they must hear that money was taken. `onDone` waits for it. */
  onMade?: (result: R) => unknown;
  /**
   * What follows a success on this screen: a message, its reload, the next screen. It waits while
   * another screen lies above, and is dropped once this one was closed.
   */
  onDone?: (result: R) => unknown;
  /** Tells those who are elsewhere by then of a success that `onDone` would have shown by the screen that it opens. */
  onLeft?: (result: R) => unknown;
  /**
   * The title of the alert that shows a failure, or the screen's own way to show it. Never dropped. What may have been
   * made is no failure, and is told by an alert of its own.
   */
  onError: string | ((error: unknown) => unknown);
  /** Follows that alert: closes the sheet that would order once more what the screen behind it may show by now. */
  onUnconfirmed?: () => unknown;
  /** Follows the end, good or bad: a failure mostly means that a colleague was quicker. */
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

async function carryOut<R>(
  change: Change<R>,
  onSend: () => void,
  whenShown: (step: () => unknown) => unknown,
): Promise<boolean> {
  const announce = () => eachSignal(change.announces).forEach((signal) => signal.announce());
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
  announce();
  await change.onMade?.(result);
  const shown = whenShown(async () => {
    await change.onDone?.(result);
    await change.reload?.();
  });
  await (shown ?? change.onLeft?.(result));
  return true;
}

/** One change at a time. The guard closes at the first press, before anything is drawn or asked. */
export function useAction(): Action {
  const whenShown = useWhenShown();
  const guard = useRef(false);
  const [running, setRunning] = useState<Action['running']>(null);

  function run<R>(change: Change<R>) {
    if (guard.current) return Promise.resolve(false);
    guard.current = true;
    return carryOut(change, () => setRunning(change.name ?? ''), whenShown).finally(() => {
      guard.current = false;
      setRunning(null);
    });
  }

  return { busy: running !== null, running, run };
}
