import { router, type Href } from 'expo-router';
import { create } from 'zustand';

import { isLoginError, NotSentAgain, Unconfirmed } from '@/lib/http/refusal';
import { errorText } from '@/lib/load/errorText';
import { createSignal } from '@/lib/load/signal';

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
  /** Whether a tap beside the alert closes it, for a choice that has no button to decline. */
  closesOnBackdrop: boolean;
  /** Closes the alert as if `button` was pressed; without one, as by the back key, the button that declines. */
  answer(button?: AlertButton): void;
}

/** The alerts that wait for an answer, oldest first. The kit's `AlertHost` shows the first. */
export const useAlertQueue = create<readonly AlertRequest[]>(() => []);

export const isCancel = (button: AlertButton) => button.style === 'cancel';

let lastId = 0;

/**
 * Shows a message with any number of buttons. Once it is closed, resolves with the button that was pressed. The back
 * key counts as the button that declines, or as the only button.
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

/** Announced when the user opens the screen that shows whether their change was made. */
export const wentToLook = createSignal();

export function lookButton(seenIn = '', seenAt?: Href): AlertButton[] {
  if (!seenAt) return [];
  const look = () => {
    wentToLook.announce();
    router.navigate(seenAt);
  };
  return [{ text: `查看${seenIn}`, onPress: look }];
}

/** `text` replaces the error's own words, unless the change may have been made. */
export function alertError(title: string, error: unknown, fallback = '请稍后重试', text?: string): void {
  if (error instanceof NotSentAgain) return;
  const message = errorText(error, fallback);
  if (isLoginError(error)) {
    const signIn = { text: '去登录', onPress: () => router.push('/login') };
    return void showAlert(title, message, [{ text: '确定', style: 'cancel' }, signIn]);
  }
  if (!(error instanceof Unconfirmed)) return void showAlert(title, text ?? message);
  const { seenIn, seenAt } = error;
  void showAlert(error.title, message, [{ text: '知道了', style: 'cancel' }, ...lookButton(seenIn, seenAt)]);
}
