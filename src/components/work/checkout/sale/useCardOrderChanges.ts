/*
 * Changes an unpaid card order in ways other than collecting it: setting or removing a discount,
 * and cancelling. Each change runs through the shared `action`, closes a payment code that may be
 * open, and announces the same signals as a payment does. A discount is followed by a full reload
 * and then lets the code be offered again at the new amount, while cancelling leaves the page.
 */
import { alertError, showAlert, type Question } from '@/lib/dialog/alerts';
import type { Action } from '@/lib/load/useAction';
import { usePaneNav } from '@/lib/navigation/pane';
import { cardsChanged } from '@/lib/work/cards/api';
import { deskOrdersChanged } from '@/lib/work/checkout/api';
import { discountDoneText } from '@/lib/work/checkout/sale/checkoutRules';
import type { CardOrder } from '@/lib/work/checkout/sale/useCardOrder';
import * as cardPayApi from '@/lib/work/facades/cardPayApi';
import * as salesApi from '@/lib/work/facades/salesApi';
import { formatCents } from '@/lib/work/kit/money';
import { memberBase } from '@/lib/work/leads/links';
import { membersChanged } from '@/lib/work/members/api';
import { useWorkStore } from '@/lib/workSession/workStore';

export const CARD_ORDER_CHANGED = [cardsChanged, membersChanged, deskOrdersChanged];

/**
 * Gives undefined for a card without an order. A failed read rejects, and the caller has to deal
 * with that.
 */
export const cardOrderStatus = async (cardId: number) => (await salesApi.cardDetail(cardId)).order?.status;

/** The payment code that may be open. It still asks for the old amount. */
interface ShownCode {
  close: () => void;
  /**
   * Called when a discount change is done, so that the code can open again for the way already
   * chosen.
   */
  offerAgain: () => void;
}

/** The changes to the unpaid order of a card, apart from collecting it: a discount, and cancelling it. */
export function useCardOrderChanges(cardId: number, state: CardOrder, action: Action, code: ShownCode) {
  const nav = usePaneNav();
  const portal = useWorkStore((s) => s.portal);
  const { detail, order, discount } = state;

  /** 0 takes the discount off. */
  function setDiscount(amount: number, question?: Question) {
    // Also stops when there is no discount information at all; the function then returns undefined
    // and sends nothing.
    if (!discount?.adjustable) return;
    return action.run({
      name: 'discount',
      confirm: question,
      request() {
        // Closed before the request goes out, so the customer cannot scan a code for the old
        // amount while the price is changing.
        code.close();
        return cardPayApi.setPayDiscount(cardId, amount);
      },
      announces: CARD_ORDER_CHANGED,
      async onMade(reply) {
        // The message sends the customer to the new contract, which has to be there.
        await state.reloadAll();
        void showAlert(amount > 0 ? '优惠已应用' : '优惠已取消', discountDoneText(reply));
      },
      onDone: code.offerAgain,
      // A failed change reloads everything too, so the amounts on screen come from a fresh read
      // and not from what staff had hoped to set.
      onError(error) {
        alertError('优惠没有调整', error, '请重试');
        return state.reloadAll();
      },
    });
  }

  function cancel() {
    // Only a pending order can be cancelled here.
    if (!order || !state.pending) return;
    return action.run({
      name: 'cancel',
      confirm: {
        title: '取消订单',
        message: `确定取消订单 ${order.orderNo}？待支付的会员卡也会一并取消。`,
        confirmText: '取消订单',
        cancelText: '再想想',
        destructive: true,
      },
      request() {
        code.close();
        return salesApi.cancelOrder(order.id);
      },
      announces: CARD_ORDER_CHANGED,
      onMade: () => showAlert('订单已取消', '关联的待支付会员卡已一并取消。', [{ text: '知道了' }]),
      // Replaces the page, so that going back does not lead to the cancelled order.
      onDone: () => nav.replace(`${memberBase(portal)}/member-cards`),
      onError: '取消失败',
      reload: detail.reload,
    });
  }

  return {
    // `base` is the price before this discount, in cents like `amount`. A base of 100000 with 5000
    // off announces 95000 as the new amount due. The figures only word the question; the request
    // carries the discount alone.
    applyDiscount: (amount: number, base: number) =>
      setDiscount(amount, {
        title: '应用优惠',
        message: `立减 ${formatCents(amount)}，应收改为 ${formatCents(base - amount)}。会员卡的成交价和合同金额会一起改成这个数。`,
        cancelText: '再想想',
      }),
    // Passes no question, so the action starts without one.
    removeDiscount: () => setDiscount(0),
    cancel,
  };
}
