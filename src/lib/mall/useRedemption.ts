import { router, useNavigation, type Href } from 'expo-router';
import { useState } from 'react';

import { confirmAction, showAlert, type Question } from '@/lib/dialog/alerts';
import { isRefusal } from '@/lib/http/client';
import { useAction } from '@/lib/load/useAction';
import { usePaneNav } from '@/lib/navigation/pane';
import { announcePointsSpent } from '@/lib/points/spending';

import { redeemMallGoods } from './api';
import { redeemFailureText } from './labels';
import type { Delivery, RedemptionLine } from './types';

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

const UNCONFIRMED: Question = {
  title: '兑换结果未确认',
  message: '网络异常，兑换可能已经成功。请先查看兑换记录，避免重复兑换。',
  confirmText: '查看兑换记录',
  cancelText: '稍后再看',
};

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
    const records: Href = `/mall/orders?sid=${storeId}`;
    void run({
      confirm,
      request: () => redeemMallGoods(storeId, lines, delivery),
      async onDone({ orderId, needPay }) {
        // Cash is due and there is nothing to pay it on: that is no success.
        if (needPay && orderId <= 0) return void showAlert(failureTitle, '未能生成支付订单，请稍后重试');
        announcePointsSpent();
        await onPlaced?.();
        setChoosingDelivery(false);
        if (needPay) return moveOn(`/payment?orderId=${orderId}`);
        const noticed = showAlert('兑换成功', '可在兑换记录中查看。', [{ text: '好的' }]);
        void noticed.then(() => moveOn(records));
      },
      onError(error) {
        if (isRefusal(error)) return void showAlert(failureTitle, redeemFailureText(error));
        // Only the reply may be lost. Called a failure, it would be tried again and cost the points twice.
        announcePointsSpent();
        setChoosingDelivery(false);
        void confirmAction(UNCONFIRMED).then((looks) => looks && router.push(records));
      },
    });
  }

  return { stadiumId, busy, choosingDelivery, setChoosingDelivery, doRedeem };
}
