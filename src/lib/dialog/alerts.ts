import { create } from 'zustand';

import { failureTitle, NotSentAgain } from '@/lib/http/refusal';
import { errorText } from '@/lib/load/errorText';

export interface AlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

interface AlertRequest {
  id: number;
  title: string;
  message: string;
  buttons: readonly AlertButton[];
  /** A tap beside it dismisses it: for a choice that has no button to decline. */
  closesOnBackdrop: boolean;
  /** Closes the alert; without a button, as by the back key, through `showAlert`'s way out. */
  answer(button?: AlertButton): void;
}

/** The alerts that wait for an answer, oldest first. The kit's `AlertHost` shows the first. */
export const useAlertQueue = create<readonly AlertRequest[]>(() => []);

export const isCancel = (button: AlertButton) => button.style === 'cancel';

let lastId = 0;

/**
 * Shows a message with any number of buttons. Settles, once it is closed, with the button pressed. To leave it by the
 * back key is to press the button that declines, or the only one there is.
 */
export function showAlert(
  title: string,
  message = '',
  buttons: readonly AlertButton[] = [{ text: '确定' }],
  { closesOnBackdrop = false } = {},
): Promise<AlertButton | undefined> {
  const onlyButton = buttons.length === 1 && !closesOnBackdrop ? buttons[0] : undefined;
  const wayOut = buttons.find(isCancel) ?? onlyButton;
  return new Promise((resolve) => {
    const request: AlertRequest = {
      id: ++lastId,
      title,
      message,
      buttons,
      closesOnBackdrop,
      answer(button = wayOut) {
        const queue = useAlertQueue.getState();
        if (!queue.includes(request)) return;
        useAlertQueue.setState(
          queue.filter((other) => other !== request),
          true,
        );
        button?.onPress?.();
        resolve(button);
      },
    };
    useAlertQueue.setState((queue) => [...queue, request], true);
  });
}

/** Settles once no alert is open. */
export function alertsRead(): Promise<void> {
  return new Promise((resolve) => {
    if (useAlertQueue.getState().length === 0) return resolve();
    const stop = useAlertQueue.subscribe((queue) => {
      if (queue.length > 0) return;
      stop();
      resolve();
    });
  });
}

export interface Question {
  title: string;
  message?: string;
  confirmText?: string;
  cancelText?: string;
  destructive?: boolean;
}

export async function confirmAction(question: Question): Promise<boolean> {
  const { title, message, confirmText = '确定', cancelText = '取消', destructive } = question;
  const confirm: AlertButton = { text: confirmText, style: destructive ? 'destructive' : 'default' };
  return (await showAlert(title, message, [{ text: cancelText, style: 'cancel' }, confirm])) === confirm;
}

export function alertError(title: string, error: unknown, fallback = '请稍后重试'): void {
  if (error instanceof NotSentAgain) return;
  void showAlert(failureTitle(error, title), errorText(error, fallback));
}
