/*
 * Leads a sale from choosing the card to the order and on to its checkout. The first step
 * validates the form and freezes the choice, and the second checks everything again before it
 * sends the request. The outcome is remembered, so a second tap reopens the checkout instead of
 * selling again.
 */
import { useState } from 'react';

import { alertError, showAlert } from '@/lib/dialog/alerts';
import { WorkApiError } from '@/lib/http/workClient';
import { useAction } from '@/lib/load/useAction';
import { useStateOf } from '@/lib/load/useStateOf';
import { usePaneNav } from '@/lib/navigation/pane';
import { cardsChanged } from '@/lib/work/cards/api';
import { checkoutHref } from '@/lib/work/cards/detail';
import * as salesApi from '@/lib/work/facades/salesApi';
import { membersChanged } from '@/lib/work/members/api';

import { buildSellBody, validateCardSell } from './pricing';
import { alertBlocked, type Buyer } from './useBuyer';
import { useCardChoice } from './useCardChoice';
import { useSaleFacts } from './useSaleFacts';

function alertFailure(error: unknown): void {
  // A 404 is taken to mean that the service is not available, so staff are told that no order
  // exists yet.
  if (error instanceof WorkApiError && error.status === 404) {
    void showAlert('办卡失败', '办卡签约功能暂未就绪，请稍后重试。尚未创建订单。');
  } else {
    alertError('办卡失败', error, '');
  }
}

/** A sale in its two steps. It ends on the checkout of the order that it made. */
export function useSale(buyer: Buyer) {
  const nav = usePaneNav();
  const action = useAction();
  const [step, setStep] = useState<1 | 2>(1);
  // Null means nothing has been sold. An object with a null cardId means an order may exist
  // without its card, which blocks another sale.
  const [made, setMade] = useStateOf<{ cardId: number | null } | null>(buyer.replacements, null);
  const choice = useCardChoice(buyer);
  const facts = useSaleFacts(buyer, choice, step === 2);
  const { member } = buyer;
  const { item, form } = choice;
  const { store } = choice.stores;

  function next() {
    if (!member) return showAlert('请选择会员').then(() => buyer.setPicking(true));
    if (buyer.blocked) return alertBlocked();
    if (!store) return showAlert('请选择所属门店');
    if (!item || !form) return showAlert('选择卡错误', '请先选择要办的卡项');
    const fault = validateCardSell(item, form);
    if (fault) return showAlert(fault);
    // Must come before the second step: with defaults that nobody tapped, isHeld would stay false
    // and sell would refuse.
    choice.hold();
    setStep(2);
  }

  function sell() {
    if (made?.cardId) return nav.replace(checkoutHref(made.cardId));
    if (!member) return showAlert('会员信息错误', '请重新选择会员');
    if (!item || !form || !store || !choice.isHeld) {
      return showAlert('选择卡错误', '请回到上一步重新选择卡项');
    }
    // Item and form are derived anew on each render, so the check made in the first step may no
    // longer hold.
    const fault = validateCardSell(item, form);
    if (fault) return showAlert(fault);
    if (!facts.hasContract) {
      return showAlert(
        '请先配置电子合同',
        '该卡项没有绑定合同模板，商户也没有设置默认会籍协议，请联系管理员在网页后台「电子合同」里设置后再办卡',
      );
    }
    const body = buildSellBody(item, form, { memberId: member.id, stadiumId: store.id, ...facts.context });
    return action.run({
      request: () => salesApi.sellCard(body),
      announces: [cardsChanged, membersChanged],
      onDone({ cardId, orderNo }) {
        // Recorded before leaving, so that a return to this screen's state leads to the same
        // checkout.
        setMade({ cardId });
        if (cardId) return nav.replace(checkoutHref(cardId));
        const order = orderNo ? `订单 ${orderNo} 已创建` : '订单可能已创建';
        void showAlert('办卡失败', `${order}，请从会员购卡记录继续办理，勿重复提交`);
      },
      isUnpaid: () => true,
      onError: alertFailure,
    });
  }

  return {
    choice,
    facts,
    step,
    busy: action.busy,
    /** An order without a card has no checkout to go on to, and must not be made twice. */
    canSell: facts.ready && made?.cardId !== null,
    next,
    back: () => setStep(1),
    sell,
  };
}
