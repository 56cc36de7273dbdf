import { router, useNavigation, type Href } from 'expo-router';
import { useState } from 'react';

import { showAlert, type Question } from '@/lib/dialog/alerts';
import { useAction } from '@/lib/load/useAction';
import { usePaneNav } from '@/lib/navigation/pane';
import { announcePointsSpent } from '@/lib/points/spending';

import { redeemMallGoods } from './api';
import { redeemFailureText } from './labels';
import type { Delivery, Redeemed, RedemptionLine } from './types';

interface Terms {
  stadiumId: number;
  lines: readonly RedemptionLine[];
  failureTitle: string;
  /** Awaited between the placed order and the next screen. */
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

async function place(stadiumId: number, lines: Terms['lines'], delivery: Delivery): Promise<Redeemed> {
  const redeemed = await redeemMallGoods(stadiumId, lines, delivery);
  // Cash is due and there is nothing to pay it on: that is no success.
  if (redeemed.needPay && redeemed.orderId <= 0) throw new Error('未能生成支付订单，请稍后重试');
  return redeemed;
}

/** The way from a choice of goods to their payment or their record, for one goods and for the cart. */
export function useRedemption({ stadiumId, lines, failureTitle, onPlaced }: Terms): Redemption {
  const { busy, run } = useAction();
  const nav = usePaneNav();
  const screen = useNavigation();
  const [choosingDelivery, setChoosingDelivery] = useState(false);

  // A member who has gone elsewhere meanwhile keeps that screen.
  const moveOn = (href: Href) => (screen.isFocused() ? nav.replace(href) : router.push(href));

  function doRedeem(delivery: Delivery = {}, confirm?: Question) {
    if (lines.length === 0) return;
    const storeId = delivery.pickupStoreId ?? stadiumId;
    void run({
      confirm,
      request: () => place(storeId, lines, delivery),
      async onDone({ orderId, needPay }) {
        announcePointsSpent();
        await onPlaced?.();
        setChoosingDelivery(false);
        if (needPay) return moveOn(`/payment?orderId=${orderId}`);
        const noticed = showAlert('兑换成功', '可在兑换记录中查看。', [{ text: '好的' }]);
        void noticed.then(() => moveOn(`/mall/orders?sid=${storeId}`));
      },
      onError: (error) => void showAlert(failureTitle, redeemFailureText(error)),
    });
  }

  return { stadiumId, busy, choosingDelivery, setChoosingDelivery, doRedeem };
}
