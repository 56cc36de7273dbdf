import { useState } from 'react';

import { showAlert } from '@/lib/dialog/alerts';
import { useAction } from '@/lib/load/useAction';
import { useStateOf } from '@/lib/load/useStateOf';
import { goBackOr } from '@/lib/navigation/goBack';
import { cardsChanged } from '@/lib/work/cards/api';
import { ITEM_TYPE, TOP_UP_STATES } from '@/lib/work/cards/labels';
import * as cardPayApi from '@/lib/work/facades/cardPayApi';
import * as salesApi from '@/lib/work/facades/salesApi';
import { formatCents } from '@/lib/work/kit/money';
import { membersChanged } from '@/lib/work/members/api';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { usePaymentEntry } from '../paymentEntry';
import { cardPaymentOptions } from './checkoutRules';
import { topUpBody, topUpNeedsScreenshot, validateTopUp } from './topUp';
import { alertBlocked, type Buyer } from './useBuyer';

async function amountCardsOf(memberId: number) {
  const { list } = await salesApi.memberCards({
    pageSize: 50,
    memberId,
    status: TOP_UP_STATES.join(),
    page: 1,
  });
  return list.filter(({ itemType }) => itemType === ITEM_TYPE.amount);
}

export type TopUp = ReturnType<typeof useTopUp>;

/** `givenCardId` is a card of the member that the screen was opened for. */
export function useTopUp(
  buyer: Buyer,
  stadiumId: number | undefined,
  shown: boolean,
  givenCardId: number | null,
) {
  const portal = useWorkStore((s) => s.portal);
  const { replacements } = buyer;
  const action = useAction();
  const entry = usePaymentEntry({}, replacements);
  const [cardId, setCardId] = useStateOf(replacements, givenCardId);
  const [typeId, setTypeId] = useStateOf<number | null>(`${replacements} ${stadiumId}`, null);
  const [amount, setAmount] = useState('');
  const [gift, setGift] = useState('');

  const memberId = buyer.member?.id ?? 0;
  const cards = useWorkQuery(amountCardsOf, [memberId], { enabled: memberId > 0, reloadOn: cardsChanged });
  const types = useWorkQuery(
    async () => cardPaymentOptions(await salesApi.paymentTypes({ stadiumId, orderType: 'card' }), 'recharge'),
    [stadiumId],
    { enabled: shown },
  );
  const card = cards.data?.find(({ id }) => id === cardId) ?? null;
  const type = types.data?.find(({ id }) => id === typeId) ?? null;

  function submit() {
    if (!card) return showAlert('请选择会员和金额卡');
    if (buyer.blocked) return alertBlocked();
    const draft = { ...entry, amount, gift, type };
    const fault = validateTopUp(draft, portal);
    if (fault) return showAlert(...fault);

    const body = topUpBody(card.id, draft);
    return action.run({
      request: () => cardPayApi.rechargeCard(body),
      announces: [cardsChanged, membersChanged],
      onMade: () =>
        showAlert('充值成功', `${card.name} 已充值 ${formatCents(body.amount)}`, [{ text: '完成' }]),
      onDone: () => goBackOr('/work'),
      onError: '充值失败',
    });
  }

  return {
    cards,
    card,
    setCardId,
    types,
    type,
    setTypeId,
    amount,
    setAmount,
    gift,
    setGift,
    entry,
    needsScreenshot: topUpNeedsScreenshot(portal, type),
    busy: action.busy,
    submit,
    dropPayment() {
      setTypeId(null);
      entry.change({ images: [] });
    },
  };
}
