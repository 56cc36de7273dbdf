/*
 * Runs the pay button for one order or for a merged batch, and hands back the sheet used by ways
 * that are settled while it is open. The button goes to the merged or the single path by
 * `ways.merging`. Each path first checks the chosen way, then either opens the sheet or gives
 * `run` a request with its success message, follow-up step and failure text. The chosen way, typed
 * entry and batch come from `useWays`; the order, and the steps that reload or leave it, come from
 * the desk. On the single path the requests passed to `run` go through a price check first.
 */
import { showAlert } from '@/components/ui';
import { ORDER } from '@/lib/orders/types';
import { chargeCard, loadView, registerReceipt } from '@/lib/work/checkout/orderPay';
import {
  ARRIVAL_QUESTION,
  batchCardQuestion,
  batchCashQuestion,
  cardQuestion,
} from '@/lib/work/checkout/orderPayTexts';
import { mergeWayError, payWayError } from '@/lib/work/checkout/rules';
import { offlineReceipt, remarkOf } from '@/lib/work/checkout/paymentEntry';
import { leavesUnpaid } from '@/lib/work/courts/orderTexts';
import * as businessApi from '@/lib/work/facades/businessApi';
import * as orderPayApi from '@/lib/work/facades/orderPayApi';
import { formatCents } from '@/lib/work/kit/money';

import { tellPaid, usePaySheet } from '../usePaySheet';
import { leaveDesk, tellDone, useNextOrder, type Desk } from './useDesk';
import type { Ways } from './useWays';

/** What the pay button does, and the sheet that it opens. */
export function usePay(
  desk: Desk,
  ways: Ways,
  offerDirty: boolean,
  { autoPrint, showWays }: { autoPrint: () => void; showWays: () => void },
) {
  const { kind, view, order, run, reload, finish } = desk;
  const { openNext } = useNextOrder(desk);
  const { way, card, type, flow, entry, batch } = ways;
  const remark = remarkOf(entry);

  /** Sends nothing if a colleague has changed the price since it was shown. */
  async function atShownPrice<R>(request: () => Promise<R>) {
    // The order is read again because `order` holds the price from the last load. If 12000 cents
    // were shown and the fresh read says 10000, the desk reloads, the throw skips `request`, and
    // the new price has to be confirmed by another press.
    const { cashAmount } = (await loadView(kind, order.id)).order;
    if (cashAmount === order.cashAmount) return request();
    await reload();
    throw new Error('订单金额已变化，请核对后重新支付');
  }

  // Used when the fault lies in the choice of way: the alert comes first, and the list of ways
  // opens once it is closed.
  const askForWay = (fault: string) => showAlert(fault).then(showWays);

  // Printing starts before the message, so the receipt doesn't wait for someone to close the
  // dialog.
  function paid(title: string, message: string) {
    autoPrint();
    return tellDone(title, message);
  }

  const paySheet = usePaySheet({
    orderId: order.id,
    amount: order.cashAmount,
    type,
    unionTypeId: way?.type === 'union' ? way.paymentTypeId : null,
    remark,
    // Asks the server afresh, as `order` in this closure keeps the status it had at render.
    isPaid: async () => (await loadView(kind, order.id)).order.status === ORDER.paid,
    onPaid() {
      // A voucher gets its own success message, and `finish` waits for that message to close.
      // Other sheet payments print and finish at once.
      if (flow === 'voucher') return void paid('平台核销成功', '收款已自动完成').then(finish);
      autoPrint();
      void finish();
    },
    // Prints and tells, but doesn't call `finish`, unlike `onPaid`.
    onPaidLate() {
      autoPrint();
      void tellPaid();
    },
  });

  function payOne() {
    // Proof counts as missing only when the chosen way demands a screenshot and no image has been
    // added; without that demand an empty list passes.
    const voucherMissing = ways.screenshotRequired && entry.images.length === 0;
    const fault = payWayError(way, { offerDirty, voucherMissing });
    // An unapplied offer isn't cured by picking another way, so this alert doesn't lead to the
    // list of ways. It has to stand before the next check, which would open that list.
    if (offerDirty) return showAlert(fault);
    if (fault || !way) return askForWay(fault);
    if (ways.cardClash) {
      return showAlert('次卡和期限卡不能叠加收银优惠', '请关掉「使用优惠」，或改用金额卡 / 其他收款方式。');
    }

    if (way.type === 'union') return paySheet.open();
    // Marks the order as payable on arrival, so nothing is collected or printed here. The message
    // states the amount still due, and `leavesUnpaid` decides between opening the next order and
    // leaving the desk.
    if (way.type === 'arrival') {
      return run({
        confirm: ARRIVAL_QUESTION,
        request: () => atShownPrice(() => businessApi.setSpaceOrderArrivalPay(order.id)),
        onMade: () => tellDone('占场成功', `到店应收 ${formatCents(order.cashAmount)}`),
        onDone: leavesUnpaid(view) ? openNext : leaveDesk,
        failure: '操作失败',
      });
    }
    if (way.type === 'card') {
      // The way keeps only a card id. `card` is undefined when the loaded list has no such id, so
      // the choice must be made again.
      if (!card) return askForWay('请选择支付会员卡');
      return run({
        confirm: cardQuestion(card.name, view),
        request: () => atShownPrice(() => chargeCard(kind, order.id, card.id, remark)),
        onMade: () => paid('支付成功', '已用会员卡支付'),
        onDone: finish,
        failure: '会员卡支付失败',
      });
    }
    if (!type) return askForWay('请选择收款方式');
    // Past this line the flow is offline, where the money is already in hand and is merely
    // registered. The other channel flows are settled in the sheet.
    if (flow !== 'offline') return paySheet.open();
    return run({
      request: () => atShownPrice(() => registerReceipt(kind, order.id, offlineReceipt(entry, type))),
      // `??` keeps a registered amount of 0; the order's own amount stands in only when none came
      // back.
      onMade: (registered) =>
        paid('支付成功', `已登记线下收款 ${formatCents(registered ?? order.cashAmount)}`),
      onDone: finish,
      failure: '收款失败',
    });
  }

  function payMerged() {
    const fault = flow === 'voucher' ? '团购券请逐单核销，不能合并收款' : mergeWayError(way);
    if (fault) return askForWay(fault);
    // A reload may have dropped what was chosen.
    if (!card && !type) return askForWay(way?.type === 'card' ? '请选择支付会员卡' : '请选择收款方式');
    // Merged payment waits until the batch has been read, and tells a failed read apart from one
    // still under way.
    if (!batch.data) {
      return showAlert(batch.error ? `这一批订单没读出来：${batch.error}` : '正在读取这一批订单，请稍候');
    }
    /** A day of it may have been cancelled since the screen was opened. */
    const asking = (ask: typeof batchCashQuestion) => async () =>
      ask(await orderPayApi.spaceBatch(order.id, card?.id));

    if (card) {
      // Built at the press, before the confirmation, so the card and remark sent are those on
      // screen at that moment.
      const body = { method: 'card', cardId: card.id, remark } as const;
      return run({
        confirm: asking((fresh) => batchCardQuestion(card.name, fresh)),
        request: () => orderPayApi.paySpaceBatch(order.id, body),
        onMade: ({ paid: count }) => tellDone('支付成功', `已用会员卡付清 ${count} 笔订单`),
        onDone: leaveDesk,
        failure: '合并收款失败，整批都没有扣',
      });
    }
    // `type` is set here: the check above lets through a card or a type, and the card case has
    // returned.
    const body = { method: 'cash', ...offlineReceipt(entry, type) } as const;
    return run({
      confirm: asking(batchCashQuestion),
      request: () => orderPayApi.paySpaceBatch(order.id, body),
      onMade: ({ paid: count, cashAmount }) =>
        tellDone('支付成功', `已登记 ${count} 笔订单的线下收款，合计 ${formatCents(cashAmount)}`),
      onDone: leaveDesk,
      failure: '合并收款失败，整批都没有登记',
    });
  }

  return { pay: () => void (ways.merging ? payMerged() : payOne()), sheet: paySheet.sheet };
}
