import { showAlert } from '@/lib/dialog/alerts';
import { isRefusal } from '@/lib/http/refusal';
import { useAction } from '@/lib/load/useAction';
import { usePaneBack, usePaneNav } from '@/lib/navigation/pane';
import { ordersChanged } from '@/lib/orders/changes';

interface SignUp {
  /** Answers the order to pay, or 0 where there is none, as for a place on the waitlist. */
  request: () => Promise<number>;
  /** Shown when there is no order, before the page is left. */
  notice: { title: string; message: string };
  /** Called when the place is taken, or may be, so that it is not ordered once more. */
  onTaken?: () => void;
  onError: (error: unknown) => unknown;
}

/** Takes a place from the page of a lesson or a store's play. A refusal means that the page is out of date. */
export function useSignUp(onStale: () => unknown) {
  const nav = usePaneNav();
  const { back } = usePaneBack();
  const { busy, run } = useAction();

  const signUp = ({ request, notice, onTaken, onError }: SignUp) =>
    void run({
      request,
      announces: ordersChanged,
      onMade(orderId) {
        onTaken?.();
        return orderId > 0 || showAlert(notice.title, notice.message, [{ text: '好的' }]);
      },
      onDone(orderId) {
        if (orderId > 0) nav.replace(`/payment?orderId=${orderId}`);
        else back();
      },
      isUnpaid: (orderId) => orderId > 0,
      onError(error) {
        onError(error);
        if (isRefusal(error)) onStale();
      },
      onUnconfirmed: onTaken,
    });

  return { busy, signUp };
}
