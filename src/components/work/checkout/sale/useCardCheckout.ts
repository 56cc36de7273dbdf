import { useRef, useState } from 'react';

import { alertError, showAlert, type AlertButton, type Question } from '@/lib/dialog/alerts';
import { formatCents } from '@/lib/format/money';
import { failureTitle } from '@/lib/http/refusal';
import { errorText } from '@/lib/load/errorText';
import { useIsShown, useWhenShown } from '@/lib/load/shown';
import { useAction } from '@/lib/load/useAction';
import { usePaneNav } from '@/lib/navigation/pane';
import { cardsChanged } from '@/lib/work/cards/api';
import { CARD_STATE } from '@/lib/work/cards/labels';
import { collectOnce, deskOrdersChanged } from '@/lib/work/checkout/collectOnce';
import { paymentContracts, type PaymentContract } from '@/lib/work/checkout/contracts';
import { discountDoneText } from '@/lib/work/checkout/sale/checkoutRules';
import { changePayDiscount } from '@/lib/work/checkout/sale/payDiscount';
import { useCardOrder } from '@/lib/work/checkout/sale/useCardOrder';
import { offlineReceipt, useTender } from '@/lib/work/checkout/tender';
import { ORDER_CANCELLED, ORDER_PAID } from '@/lib/work/checkout/types';
import * as salesApi from '@/lib/work/facades/salesApi';
import { sendDecision } from '@/lib/work/finance/sendDecision';
import { memberBase } from '@/lib/work/leads/links';
import { membersChanged } from '@/lib/work/members/api';
import { useWorkStore } from '@/lib/workSession/workStore';

import { usePayRoad } from '../usePayRoad';

const CHANGED = [cardsChanged, membersChanged, deskOrdersChanged];

const AWAITS_FINANCE = {
  title: '已登记收款，待财务核验',
  message: '会员卡要等财务在「收款确认」里核对到账凭证通过后才生效，这之前客户还不能用卡。',
};
const IN_FORCE = { title: '办卡完成', message: '会员卡已生效，无需收款。' };

export type CardCheckout = ReturnType<typeof useCardCheckout>;

/** What the desk does with the unpaid order of a card. The address may name a way and a serial number. */
export function useCardCheckout(cardId: number, presetWayId: number | null, presetSerial = '') {
  const nav = usePaneNav();
  const portal = useWorkStore((s) => s.portal);
  const isShown = useIsShown();
  const whenShown = useWhenShown();
  const action = useAction();
  const tender = useTender({ serial: presetSerial });
  const autoPrintRef = useRef<(() => void) | null>(null);
  const [chosenWayId, setChosenWayId] = useState(presetWayId);
  const [listsWays, setListsWays] = useState(presetWayId === null);
  const [offeredWayId, setOfferedWayId] = useState<number | null>(null);

  const state = useCardOrder(cardId, chosenWayId);
  const { detail, order, way, unsigned, discount } = state;

  const orderStatus = async () => (await salesApi.cardDetail(cardId)).order?.status;
  const isInForce = () =>
    salesApi.cardDetail(cardId).then(
      ({ card }) => card.status === CARD_STATE.inUse,
      () => false,
    );
  const openCard = () => nav.replace(`/work/sales/member-card/${cardId}`);
  const toCard: AlertButton = { text: '查看会员卡', onPress: openCard };

  async function settle() {
    for (const signal of CHANGED) signal.announce();
    await detail.reload();
    autoPrintRef.current?.();
  }

  async function settleAndTell() {
    await settle();
    whenShown(() =>
      showAlert('已收款', '客户已完成支付，请查看会员卡的最新生效状态，无需重复收款。', [
        toCard,
        { text: '留在本页', style: 'cancel' },
      ]),
    );
  }

  function askForSignatures(contracts: PaymentContract[]) {
    setOfferedWayId(null);
    unsigned.setData(contracts);
  }

  const payRoad = usePayRoad({
    orderId: order?.id ?? 0,
    amount: order?.cashAmount ?? 0,
    // An open sheet outlives the payment, so that it is the one to report it.
    type: state.pending || state.paid ? way : undefined,
    remark: tender.remark,
    isPaid: async () => (await orderStatus()) === ORDER_PAID,
    onPaid: state.online ? settleAndTell : settle,
    onPaidLate: settleAndTell,
    onContractsRequired: askForSignatures,
  });

  // The code of a way that staff chose shows by itself, once, as soon as the contracts are signed.
  const wantsCode = state.online && state.mayCollect && !unsigned.refreshing && isShown && !action.busy;
  if (wantsCode && chosenWayId !== null && chosenWayId !== offeredWayId) {
    setOfferedWayId(chosenWayId);
    payRoad.open();
  }

  function confirm() {
    if (!order || !state.canCheck || state.online || !state.ready || action.busy) return;
    if (payRoad.road === 'voucher') return payRoad.open();
    if (state.voucherRequired && tender.images.length === 0) {
      return showAlert(
        '请上传到账凭证',
        '登记线下到账需要上传客户付款或到账截图，AI 会自动核对金额，财务核验通过后会员卡才生效',
      );
    }
    const receipt = offlineReceipt(tender, way);
    return action.run({
      name: 'confirm',
      request: () => collectOnce(order.id, receipt, () => salesApi.confirmCash(order.id, receipt)),
      announces: CHANGED,
      async onDone() {
        // Where no money came, finance may have nothing to look for.
        const { title, message } = order.cashAmount === 0 && (await isInForce()) ? IN_FORCE : AWAITS_FINANCE;
        void showAlert(title, message, [toCard]);
        await detail.reload();
        autoPrintRef.current?.();
      },
      onError(error) {
        const contracts = paymentContracts(error);
        if (contracts.length > 0) return askForSignatures(contracts);
        void showAlert(
          failureTitle(error, '尚未完成办卡'),
          `${errorText(error, '请重试')}\n订单已保留，请勿重复办卡。`,
        );
        return detail.reload();
      },
    });
  }

  /** 0 takes the discount off. */
  function setDiscount(amount: number, question?: Question) {
    if (!discount?.adjustable) return;
    return action.run({
      name: 'discount',
      confirm: question,
      request() {
        payRoad.close();
        return changePayDiscount(cardId, amount, !state.ready);
      },
      announces: CHANGED,
      async onDone(reply) {
        await state.reloadAll();
        setOfferedWayId(null);
        void showAlert(amount > 0 ? '优惠已应用' : '优惠已取消', discountDoneText(reply));
      },
      onError(error) {
        alertError('优惠没有调整', error, '请重试');
        return state.reloadAll();
      },
    });
  }

  function cancel() {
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
        payRoad.close();
        return sendDecision(
          () => salesApi.cancelOrder(order.id),
          async () => (await orderStatus()) === ORDER_CANCELLED,
        );
      },
      announces: CHANGED,
      onDone() {
        const leave = () => nav.replace(`${memberBase(portal)}/member-cards`);
        void showAlert('订单已取消', '关联的待支付会员卡已一并取消。', [{ text: '知道了', onPress: leave }]);
        return detail.reload();
      },
      onError(error) {
        alertError('取消失败', error);
        return detail.reload();
      },
    });
  }

  return {
    ...state,
    busy: action.busy,
    running: action.running,
    tender,
    autoPrintRef,
    listsWays,
    listWays() {
      payRoad.close();
      setListsWays(true);
    },
    chooseWay(id: number) {
      payRoad.close();
      setChosenWayId(id);
      tender.dropProof();
    },
    payRoad,
    confirm,
    applyDiscount: (amount: number, base: number) =>
      setDiscount(amount, {
        title: '应用优惠',
        message: `立减 ${formatCents(amount)}，应收改为 ${formatCents(base - amount)}。会员卡的成交价和合同金额会一起改成这个数。`,
        cancelText: '再想想',
      }),
    removeDiscount: () => setDiscount(0),
    cancel,
    openCard,
  };
}
