/*
 * Decides which membership card pays for a booking over several days and asks the server for its
 * price. The cards load only for a multiple booking with a member and card payment chosen. The
 * card in force then feeds the quote, which waits until nothing in the form is lacking. One line
 * of text carries the outcome: what is still missing, the error, the price or the progress.
 */
import { useState } from 'react';

import { WorkApiError } from '@/lib/http/workReply';
import { useStateOf } from '@/lib/load/useStateOf';
import { useReplacements } from '@/lib/load/useReplacements';
import * as businessApi from '@/lib/work/facades/businessApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { batchError, type SpaceBatch } from './batch';
import { quoteBody, quoteText } from './bookingForm';
import type { SpaceSelection } from './selection';

/**
 * Only a 403 gets its own words, with the original kept as the cause; other errors pass through
 * unchanged.
 */
const getCards = (memberId: number, stadiumId: number) =>
  businessApi.spacePaymentCards(memberId, stadiumId).catch((error: unknown) => {
    if (!(error instanceof WorkApiError) || error.status !== 403) throw error;
    throw new Error('当前工作端没有选卡权限，请联系管理员检查订场授权和门店范围', { cause: error });
  });

export type BatchPay = ReturnType<typeof useBatchPay>;

/** The member's cards for a weekly booking, and what the booking would cost. Both follow the form. */
export function useBatchPay(selection: SpaceSelection, batch: SpaceBatch, memberId = 0) {
  const [byCard, setByCard] = useStateOf(useReplacements(memberId), false);
  // 0 stands for no tap yet; the first card is then used.
  const [tappedId, pickCard] = useState(0);
  const [attempt, setAttempt] = useState(0);
  const { stadiumId } = selection;

  const wantsCards = batch.multiple && byCard && memberId > 0;
  const held = useWorkQuery(getCards, [memberId, stadiumId], {
    reloadKey: attempt,
    enabled: wantsCards,
    cached: true,
    fallbackError: '会员卡加载失败，请重试',
  });
  // After a failed load the list counts as empty even if data is still held, so no card is offered
  // from it.
  const cards = (!held.error && held.data) || [];
  // A tapped card counts only while it is in the list. If 8 was tapped and the list is now [5, 6],
  // 5 pays.
  const cardId = (cards.find(({ id }) => id === tappedId) ?? cards[0])?.id;

  function whyNoQuote(): string {
    if (!memberId) return '选好会员和定场时间后，这里会算出每天能否预定和合计金额';
    return batchError(batch, 'book') || (byCard && !cardId ? '选好支付会员卡后开始试算' : '');
  }
  // One text does two jobs: when not empty it holds back the request and is shown in place of the
  // quote.
  const unready = whyNoQuote();
  const quote = useWorkQuery(
    () => businessApi.quoteSpaces(quoteBody(selection, { memberId, batch, cardId })),
    [memberId, batch.start, batch.end, batch.week, cardId],
    { enabled: batch.multiple && !unready, fallbackError: '试算失败，请重试' },
  );

  return {
    byCard,
    setByCard,
    cards,
    cardId,
    pickCard,
    cardsLoading: held.loading,
    cardsError: held.error,
    // A new number changes the reload key, which asks for the cards again.
    reloadCards: () => setAttempt(attempt + 1),
    quoteFailed: !!quote.error,
    quoteLine: unready || quote.error || (quote.data ? quoteText(quote.data, byCard) : '正在试算…'),
  };
}
