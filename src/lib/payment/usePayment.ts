import { router } from 'expo-router';

import { alertError, showAlert } from '@/lib/dialog/alerts';
import { serverNow } from '@/lib/http/serverClock';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { showInList } from '@/lib/navigation/showInList';
import { ordersChanged } from '@/lib/orders/changes';
import { useCountdown } from '@/lib/orders/countdown';
import { wechatPayEnabled } from '@/lib/wechat/availability';

import { getPaymentInfo } from './api';
import { checkoutAtDeadline, loadCheckout, type Checkout } from './checkout';
import { runCardPayment, runWechatPayment } from './pay';
import { payObstacle } from './rules';
import type { PayMethod } from './types';
import { useQuotes } from './useQuotes';

export const showOrders = () => showInList('/orders');

const timeLeft = (deadlineMs: number) => (deadlineMs > 0 ? deadlineMs - serverNow() : Infinity);

export interface PayableOrder {
  orderId: number;
  checkout: Checkout;
  method: PayMethod;
  onChange(change: Partial<Checkout>): void;
}

/** Everything that a member can do with an order while it waits to be paid. */
export function usePayment({ orderId, checkout, method, onChange }: PayableOrder) {
  const { info } = checkout;
  const card = info.cards.find(({ cardId }) => cardId === method);
  const { quotes, quoteError } = useQuotes(orderId, info, card?.cardId);
  const quote = card && quotes[card.cardId];
  const countdown = useCountdown(checkout.deadline);
  // One guard for coupons and payments, so that the price cannot change under a payment.
  const action = useAction();

  useLoad(() => checkoutAtDeadline(orderId), [orderId, checkout.deadline], {
    enabled: countdown.expired,
    onLoaded: onChange,
  });

  async function conclude(paid: boolean) {
    const overdue = timeLeft(countdown.deadlineMs) <= 0;
    let change: Partial<Checkout> = {};
    if (paid) change = { stage: 'paid' };
    else if (overdue) change = await checkoutAtDeadline(orderId);
    onChange(change);
    const { stage } = change;
    if (stage === 'paid') {
      void showAlert('支付成功', '订单已支付完成。', [
        { text: '完成', style: 'cancel' },
        { text: '查看订单', onPress: showOrders },
      ]);
    } else if (stage === 'closed') {
      void showAlert('订单已超时', '超过支付时限，订单已自动取消。若已付款，款项将原路退回。');
    } else {
      void showAlert('支付确认中', '若已完成支付，可稍后到「我的订单」查看。');
    }
  }

  function onPay() {
    const leftMs = timeLeft(countdown.deadlineMs);
    const obstacle = payObstacle({
      leftMs,
      amount: info.amount,
      card,
      quote,
      wechatEnabled: wechatPayEnabled(),
    });
    if (obstacle) return void showAlert(obstacle.title, obstacle.message);
    void action.run({
      name: 'pay',
      // Told here and not in `onDone`, so that the member learns what became of their money on any screen.
      request: () =>
        (card ? runCardPayment(orderId, card.cardId, info.couponId, quote) : runWechatPayment(orderId)).then(
          conclude,
        ),
      announces: ordersChanged,
      async onError(error) {
        alertError('支付失败', error);
        // The price, the card's balance or the order itself is no longer what was shown.
        onChange(await loadCheckout(orderId).catch(() => checkout));
      },
    });
  }

  const changeCoupon = (request: () => Promise<void>) =>
    action.run({
      name: 'coupon',
      request: () => request().then(() => getPaymentInfo(orderId)),
      onDone: (info) => onChange({ info }),
      async onError(error) {
        alertError('优惠码', error);
        // The change may have been made all the same, and the amount shown must be the amount charged.
        const current = await getPaymentInfo(orderId).catch(() => info);
        if (current.couponId !== info.couponId) onChange({ info: current });
      },
    });

  const goSign = () =>
    router.replace({
      pathname: '/esign',
      params: { esignId: String(info.esignId), stadiumId: String(info.stadiumId), orderId: String(orderId) },
    });

  return {
    card,
    quote,
    quotes,
    quoteError,
    countdown,
    running: action.running,
    onPay,
    changeCoupon,
    goSign,
  };
}
