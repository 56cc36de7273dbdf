/*
 * Runs the payment of a card order at the desk: staff choose a way to pay, sign off any contracts,
 * then collect by code, by voucher or by registering an offline receipt. The order's state comes
 * from `useCardOrder`, the sheet from `usePaySheet`, and discount and cancelling from
 * `useCardOrderChanges`; this hook joins them into one object for the screen. After a payment, the
 * other screens are told and the detail is read again before printing starts. An error that names
 * unsigned contracts leads back to signing instead of failing.
 */
import { useRef, useState } from 'react';

import { alertError, showAlert, type AlertButton } from '@/lib/dialog/alerts';
import { errorText } from '@/lib/load/errorText';
import { useIsShown, useWhenShown } from '@/lib/load/shown';
import { useAction } from '@/lib/load/useAction';
import { usePaneNav } from '@/lib/navigation/pane';
import { ORDER } from '@/lib/orders/types';
import { CARD_STATE } from '@/lib/work/cards/labels';
import { paymentContracts, type PaymentContract } from '@/lib/work/checkout/contracts';
import { useCardOrder } from '@/lib/work/checkout/sale/useCardOrder';
import { offlineReceipt, usePaymentEntry } from '@/lib/work/checkout/paymentEntry';
import * as salesApi from '@/lib/work/facades/salesApi';

import { useEndInSight } from '../useEndInSight';
import { usePaySheet } from '../usePaySheet';
import { CARD_ORDER_CHANGED, cardOrderStatus, useCardOrderChanges } from './useCardOrderChanges';

const AWAITING = {
  title: '已登记收款，待财务核验',
  message: '会员卡要等财务在「收款确认」里核对到账凭证通过后才生效，这之前客户还不能用卡。',
};
const IN_FORCE = { title: '办卡完成', message: '会员卡已生效，无需收款。' };

export type CardCheckout = ReturnType<typeof useCardCheckout>;

/** What the desk does with the unpaid order of a card. The address may name a way and a serial number. */
export function useCardCheckout(cardId: number, presetWayId: number | null, presetSerial = '') {
  const nav = usePaneNav();
  const isShown = useIsShown();
  const whenShown = useWhenShown();
  const action = useAction();
  const entry = usePaymentEntry({ serial: presetSerial });
  // Filled by the screen. It is called only after the detail was reloaded, and an empty ref skips
  // the printing.
  const autoPrintRef = useRef<(() => void) | null>(null);
  const [chosenWayId, setChosenWayId] = useState(presetWayId);
  const bodyRef = useEndInSight(chosenWayId);
  const [listsWays, setListsWays] = useState(presetWayId === null);
  // The way whose code was already opened by itself. Setting it back to null lets the code open
  // once more for the same way.
  const [offeredWayId, setOfferedWayId] = useState<number | null>(null);

  const state = useCardOrder(cardId, chosenWayId);
  const { detail, order, way, unsigned } = state;

  // A failed read counts as not in force, so staff then see the more careful message that finance
  // still has to check.
  const isInForce = () =>
    salesApi.cardDetail(cardId).then(
      ({ card }) => card.status === CARD_STATE.inUse,
      () => false,
    );
  const openCard = () => nav.replace(`/work/sales/member-card/${cardId}`);
  const toCard: AlertButton = { text: '查看会员卡', onPress: openCard };

  // The order matters: `autoPrintRef` is called after the reload, so whatever it prints can rely
  // on the fresh detail.
  async function settle() {
    for (const signal of CARD_ORDER_CHANGED) signal.announce();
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

  // Forgetting the offered way lets the code open by itself again after signing, without staff
  // choosing the way a second time.
  function askForSignatures(contracts: PaymentContract[]) {
    setOfferedWayId(null);
    unsigned.setData(contracts);
  }

  const paySheet = usePaySheet({
    orderId: order?.id ?? 0,
    amount: order?.cashAmount ?? 0,
    // Kept after the payment too, so that the open sheet can report it.
    type: state.pending || state.paid ? way : undefined,
    remark: entry.remark,
    // Asks through the card's own order, in place of the sheet's default check by order id.
    isPaid: async () => (await cardOrderStatus(cardId)) === ORDER.paid,
    onPaid: state.online ? settleAndTell : settle,
    onPaidLate: settleAndTell,
    onContractsRequired: askForSignatures,
  });

  // Opens the payment code by itself, once for each way that staff choose, as soon as the contracts are signed.
  const wantsCode = state.online && state.mayCollect && !unsigned.refreshing && isShown && !action.busy;
  // This sets state while rendering, so the comparison has to stop it. With way 7 chosen and null
  // offered, the first pass stores 7 and opens the sheet; in the next pass both are 7 and nothing
  // more happens. Without it the component would render without end, and a sheet that staff closed
  // would open again.
  if (wantsCode && chosenWayId !== null && chosenWayId !== offeredWayId) {
    setOfferedWayId(chosenWayId);
    paySheet.open();
  }

  const changes = useCardOrderChanges(cardId, state, action, {
    close: paySheet.close,
    offerAgain: () => setOfferedWayId(null),
  });

  function confirm() {
    // Online ways never get past this point, since their money is confirmed by the payment code
    // and not by staff.
    if (!order || !state.canCheck || state.online || !state.ready || action.busy) return;
    if (paySheet.flow === 'voucher') return paySheet.open();
    // Checked before the receipt is built, so a missing image costs no request and leaves the
    // entry as it is.
    if (state.voucherRequired && entry.images.length === 0) {
      return showAlert(
        '请上传到账凭证',
        '登记线下到账需要上传客户付款或到账截图，AI 会自动核对金额，财务核验通过后会员卡才生效',
      );
    }
    const receipt = offlineReceipt(entry, way);
    return action.run({
      name: 'confirm',
      request: () => salesApi.confirmCash(order.id, receipt),
      announces: CARD_ORDER_CHANGED,
      async onMade() {
        // If no money had to come in, there may be nothing for finance to confirm.
        const { title, message } = order.cashAmount === 0 && (await isInForce()) ? IN_FORCE : AWAITING;
        // Not awaited, so the action can go on to its reload while the message is still open.
        void showAlert(title, message, [toCard]);
      },
      async onDone() {
        await detail.reload();
        autoPrintRef.current?.();
      },
      onError(error) {
        const contracts = paymentContracts(error);
        // Unsigned contracts are an expected answer and not a failure, so no error message is
        // shown and the signing list is filled instead.
        if (contracts.length > 0) return askForSignatures(contracts);
        const reason = errorText(error, '请重试');
        alertError('尚未完成办卡', error, '', `${reason}\n订单已保留，请勿重复办卡。`);
        return detail.reload();
      },
    });
  }

  return {
    ...state,
    busy: action.busy,
    running: action.running,
    entry,
    bodyRef,
    autoPrintRef,
    listsWays,
    listWays() {
      paySheet.close();
      setListsWays(true);
    },
    // An open sheet belongs to the old way and is closed first. The proof is dropped as well, so
    // that it is not sent with a different way.
    chooseWay(id: number) {
      paySheet.close();
      setChosenWayId(id);
      entry.dropProof();
    },
    paySheet,
    confirm,
    ...changes,
    openCard,
  };
}
