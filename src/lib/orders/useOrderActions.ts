/*
 * Puts a question to the member before each change to an order, then sends the request and tells
 * what came of it. `cancel`, `redeem`, `transfer` and `withdraw` all go through `change`, which
 * hands the steps to one shared `useAction`. The running action is known by a name made of the
 * verb and the order id, and `isRunning` compares with that same text. Changes are announced
 * through `ordersChanged`, on which `useOrderList` reloads.
 */
import { router } from 'expo-router';

import { alertError, showAlert, type Question } from '@/lib/dialog/alerts';
import { errorText } from '@/lib/load/errorText';
import { useAction, type Change } from '@/lib/load/useAction';

import { orderSumText } from './amounts';
import { cancelOrder, cancelTransfer, redeemOrder, transferOrder } from './api';
import { ordersChanged } from './changes';
import { REFUND_TERMS, refundSubmittedNotice } from './labels';
import { isPaid, type AnyOrder } from './rules';
import type { PlatformOrderDetail } from './types';

const CANCEL_QUESTION = { title: '取消订单', message: '确定取消该订单吗？', confirmText: '取消订单' };

/** A booking of several hours or courts is given back as a whole. */
const refundQuestion = (order: AnyOrder) => ({
  title: '申请退款',
  message:
    order.orderType === 'space'
      ? `整笔订单（${orderSumText(order)}）都会取消。${REFUND_TERMS}`
      : REFUND_TERMS,
  confirmText: '申请退款',
});

/**
 * The late case is known only by the words 取消时间 in the error's text. If the backend words it
 * differently, the member gets the general alert instead.
 */
function explainFailedCancel(error: unknown) {
  if (!errorText(error, '').includes('取消时间')) alertError('取消失败', error);
  else void showAlert('无法取消', '已超过可取消时间，暂不支持线上取消，请联系场馆处理。');
}

/**
 * Pushed, so that going back returns to the screen the member came from.
 */
export const openPayment = (orderId: number) =>
  router.push({ pathname: '/payment', params: { orderId: String(orderId) } });

/** What a member can do to an order, one thing at a time. */
export function useOrderActions() {
  const action = useAction();

  async function change<R>(order: AnyOrder, name: string, steps: Change<R> & { confirm: Question }) {
    // A way out labelled 取消 would be hard to tell from a confirm button such as 取消订单.
    const confirm = { ...steps.confirm, cancelText: '再想想' };
    // `confirm` has to follow the spread to replace the one in `steps`. Cancelling the paid order
    // 7 runs as `refund:7`, so a button must ask `isRunning` for `refund`, not `cancel`.
    await action.run({ ...steps, confirm, announces: ordersChanged, name: `${name}:${order.orderId}` });
  }

  return {
    isRunning: (order: AnyOrder, name: string) => action.running === `${name}:${order.orderId}`,

    /** Cancels an unpaid order, and asks for the refund of a paid one. */
    cancel: (order: AnyOrder) =>
      change(order, isPaid(order) ? 'refund' : 'cancel', {
        confirm: { ...(isPaid(order) ? refundQuestion(order) : CANCEL_QUESTION), destructive: true },
        // One request serves both cases: `isPaid` picks the question and the name, but does not
        // tell the backend which of the two to do.
        request: () => cancelOrder(order.orderId),
        onMade(stage) {
          // An order that was paid elsewhere since it was shown is refunded, not just cancelled.
          const { title, message } = refundSubmittedNotice(stage, isPaid(order) || stage !== null);
          return showAlert(title, message);
        },
        onError: explainFailedCancel,
      }),

    redeem: (order: AnyOrder, words: { question: string; failure: string }) =>
      change(order, 'redeem', {
        confirm: { title: '确认兑换', message: words.question, confirmText: '确认兑换' },
        request: () => redeemOrder(order.orderId),
        onError: words.failure,
      }),

    transfer: (order: PlatformOrderDetail) =>
      change(order, 'transfer', {
        confirm: {
          title: '申请代卖',
          message:
            '挂出后名额仍是你的。课程先由新报名的人订满空位，满员后再有人报名才会接手你的名额，接手成功后原路退款给你（用卡付的退回卡里）。开课前一直没人接手就照常上课。',
          confirmText: '确认代卖',
        },
        request: () => transferOrder(order.stadiumId, order.orderId),
        onMade: () => showAlert('已挂出代卖', '有人接手后会原路退款给你。'),
        onError: '申请代卖失败',
      }),

    withdraw: (order: PlatformOrderDetail) =>
      change(order, 'withdraw', {
        confirm: {
          title: '取消代卖',
          message: `取消后名额继续保留给你，照常${order.orderType === 'group_play' ? '参加' : '上课'}。`,
          confirmText: '取消代卖',
          destructive: true,
        },
        // An order without an offer sends 0 as the offer's id.
        request: () => cancelTransfer(order.stadiumId, order.orderId, order.transfer?.alternateId ?? 0),
        onError: '取消代卖失败',
      }),
  };
}
