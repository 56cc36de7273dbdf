import type { Href } from 'expo-router';

import { lookButton, showAlert, type AlertButton } from '@/lib/dialog/alerts';
import { isRefusal } from '@/lib/http/refusal';
import { useAction } from '@/lib/load/useAction';
import { usePaneBack, usePaneNav } from '@/lib/navigation/pane';
import { ordersChanged } from '@/lib/orders/changes';

interface SignUp {
  /** Answers the order to pay, or 0 where there is none, as for a place on the waitlist. */
  request: () => Promise<number>;
  /** Shown when there is no order, before the page is left; leads to the list that holds the place, if any does. */
  notice: { title: string; message: string; seenIn?: string; seenAt?: Href };
  /** Called when the place is taken, or may be, so that it is not ordered once more. */
  onTaken?: () => void;
  onError: (error: unknown) => unknown;
}

const LEAVE: AlertButton = { text: '好的', style: 'cancel' };

/** Takes a place from the page of a lesson or a store's play. A refusal means that the page is out of date. */
export function useSignUp(onStale: () => unknown) {
  const nav = usePaneNav();
  const { back } = usePaneBack();
  const { busy, run } = useAction();

  function signUp({ request, notice, onTaken, onError }: SignUp) {
    const { title, message, seenIn, seenAt } = notice;
    let pressed: AlertButton | undefined;

    void run({
      request,
      announces: ordersChanged,
      async onMade(orderId) {
        onTaken?.();
        if (orderId <= 0) pressed = await showAlert(title, message, [LEAVE, ...lookButton(seenIn, seenAt)]);
      },
      onDone(orderId) {
        if (orderId > 0) nav.replace(`/payment?orderId=${orderId}`);
        else if (pressed === LEAVE) back();
      },
      isUnpaid: (orderId) => orderId > 0,
      onError(error) {
        onError(error);
        if (isRefusal(error)) onStale();
      },
      onUnconfirmed: onTaken,
    });
  }

  return { busy, signUp };
}
