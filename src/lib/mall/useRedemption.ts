import { alertError, showAlert, type Question } from '@/lib/dialog/alerts';
import { useOpened } from '@/lib/dialog/useOpened';
import { useAction } from '@/lib/load/useAction';
import { usePaneNav } from '@/lib/navigation/pane';
import { pointsSpent } from '@/lib/points/spending';

import { redeemMallGoods } from './api';
import { redeemFailureText } from './labels';
import type { Delivery, PricedLine, Redeemed } from './types';

interface Terms {
  stadiumId: number;
  lines: readonly PricedLine[];
  /** The title of a refusal. */
  failure: string;
  /** Waited for between the order and the next screen, even when the member has left. Never fails. */
  onPlaced?: () => Promise<unknown>;
}

export interface Redemption {
  stadiumId: number;
  busy: boolean;
  choosingDelivery: boolean;
  setChoosingDelivery(choosing: boolean): void;
  /** Virtual goods need no delivery. */
  doRedeem(delivery?: Delivery, confirm?: Question): void;
}

const isUnpaid = ({ orderId, needPay }: Redeemed) => needPay && orderId > 0;

/** All steps from chosen goods to their payment or record, for a single item and for the cart. */
export function useRedemption({ stadiumId, lines, failure, onPlaced }: Terms): Redemption {
  const { busy, run } = useAction();
  const nav = usePaneNav();
  const [choosingDelivery, setChoosingDelivery] = useOpened(false);

  function doRedeem(delivery: Delivery = {}, confirm?: Question) {
    if (lines.length === 0) return;
    const storeId = delivery.pickupStoreId ?? stadiumId;
    void run({
      confirm,
      request: () => redeemMallGoods(storeId, lines, delivery),
      announces: pointsSpent,
      async onMade(placed) {
        await onPlaced?.();
        setChoosingDelivery(false);
        return isUnpaid(placed) || showAlert('兑换成功', '可在兑换记录中查看。', [{ text: '好的' }]);
      },
      onDone: (placed) =>
        nav.replace(isUnpaid(placed) ? `/payment?orderId=${placed.orderId}` : `/mall/orders?sid=${storeId}`),
      isUnpaid,
      onError: (error) => alertError(failure, error, undefined, redeemFailureText(error)),
      onUnconfirmed: () => setChoosingDelivery(false),
    });
  }

  return { stadiumId, busy, choosingDelivery, setChoosingDelivery, doRedeem };
}
