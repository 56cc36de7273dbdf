/*
 * Collects the payment for an enrollment at the desk, either by deducting it from one of the
 * member's cards or by taking money. Both ways share one `entry`, whose remark goes with each of
 * them, and one `useAction`, and both end in `finish`. The payment types and the candidate cards
 * are loaded separately, and the chosen ids are looked up in those lists on each render. Money
 * goes through the sheet of `usePaySheet` or is registered as an offline receipt, depending on the
 * type.
 */
import { useState } from 'react';

import { showAlert } from '@/lib/dialog/alerts';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { deskOrdersChanged } from '@/lib/work/checkout/api';
import { candidateQuery, type EnrollTarget } from '@/lib/work/checkout/enrollPay';
import { offlineReceipt, remarkOf, usePaymentEntry } from '@/lib/work/checkout/paymentEntry';
import * as orderPayApi from '@/lib/work/facades/orderPayApi';
import * as salesApi from '@/lib/work/facades/salesApi';
import { formatCents } from '@/lib/work/kit/money';
import { useWorkStore } from '@/lib/workSession/workStore';

import { usePaySheet } from './usePaySheet';

export type EnrollPay = ReturnType<typeof useEnrollPay>;

/** The two ways to collect an enrollment at once: from one of the member's cards, or as money. */
export function useEnrollPay(target: EnrollTarget, canCollect: boolean, finish: () => void) {
  const { orderId, who, amount, stadiumId } = target;
  // Every order type other than 'play' is treated as 'schedule', for the request as well as for
  // the wording.
  const kind = target.orderType === 'play' ? ('play' as const) : ('schedule' as const);
  const portal = useWorkStore((state) => state.portal);

  const types = useLoad(() => salesApi.paymentTypes({ stadiumId, orderType: kind }), [stadiumId, kind], {
    enabled: canCollect,
  });
  const query = candidateQuery(kind, target);
  // Without a query the list is simply empty and nothing is requested. The query is compared as
  // text, so an equal query in a new object does not load the cards again.
  const cards = useLoad(
    async () => (query ? salesApi.paymentCandidates(query) : []),
    [JSON.stringify(query)],
  );

  const [typeId, setTypeId] = useState<number | null>(null);
  const [cardId, setCardId] = useState<number | null>(null);
  const entry = usePaymentEntry();
  const { busy, run } = useAction();
  // Looked up rather than stored, so a chosen id that is missing from a newly loaded list gives
  // undefined and not an outdated type.
  const type = types.data?.find(({ id }) => id === typeId);
  const card = cards.data?.find(({ id }) => id === cardId);
  const remark = remarkOf(entry);
  // Applies in the 'sales' portal to any chosen type but cash. For example, a cash receipt there
  // needs no image, and no type needs one in another portal.
  const screenshotRequired = portal === 'sales' && !!type && type.channel !== 'cash';
  const paySheet = usePaySheet({ orderId, amount, type, remark, onPaid: finish });

  function payWithCard() {
    if (!card) return;
    return run({
      confirm: {
        title: '确认扣卡',
        message: `用「${card.name || '该会员卡'}」为 ${who} 支付${kind === 'play' ? '本次约球' : '这节课'}？`,
        cancelText: '再想想',
        confirmText: '确认扣卡',
      },
      request: () => orderPayApi.payByCard(orderId, card.id, remark),
      announces: deskOrdersChanged,
      onMade: () => void showAlert('已扣卡', '报名已完成支付'),
      onDone: finish,
      onError: '扣卡失败',
    });
  }

  function collect() {
    // Codes and vouchers are handled by their own sheet, which calls `finish` through `onPaid`.
    // The screenshot rule below therefore concerns offline receipts only.
    if (paySheet.flow !== 'offline') return paySheet.open();
    if (screenshotRequired && entry.images.length === 0) return void showAlert('请上传到账截图凭证');
    const receipt = offlineReceipt(entry, type);
    return run({
      request: () => orderPayApi.confirmCash(orderId, receipt),
      announces: deskOrdersChanged,
      // Prefers the amount that the server registered. Because of `??`, a registered 0 is shown as
      // 0, and only a missing value falls back to the order's amount.
      onMade: (registered) => void showAlert('已收款', `已登记线下收款 ${formatCents(registered ?? amount)}`),
      onDone: finish,
      onError: '收款失败',
    });
  }

  return {
    kind,
    types,
    type,
    // A second tap on the same type clears the choice. The proof is dropped either way, since it
    // was entered for the type chosen before.
    chooseType(id: number) {
      setTypeId(id === typeId ? null : id);
      entry.dropProof();
    },
    cards: cards.data ?? [],
    card,
    chooseCard: (id: number) => setCardId(id === cardId ? null : id),
    entry,
    screenshotRequired,
    paySheet,
    busy,
    payWithCard,
    collect,
  };
}
