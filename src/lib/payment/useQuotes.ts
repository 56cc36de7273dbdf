import { useState } from 'react';

import { useLoad } from '@/lib/load/useLoad';

import { computePayment, PAY_TYPE_CARD } from './api';
import type { PaymentInfo, Quotes } from './types';

/** Gets the price of the order on a card when that card is first chosen. Prices are dropped when `info` changes. */
export function useQuotes(orderId: number, info: PaymentInfo, chosenCardId = 0) {
  const [held, setHeld] = useState<{ info: PaymentInfo; quotes: Quotes } | null>(null);
  const quotes = held?.info === info ? held.quotes : {};

  const { error } = useLoad(
    () => computePayment(orderId, PAY_TYPE_CARD, chosenCardId, info.couponId),
    [info, chosenCardId],
    {
      enabled: chosenCardId > 0 && !quotes[chosenCardId],
      onLoaded: (quote) => setHeld({ info, quotes: { ...quotes, [chosenCardId]: quote } }),
    },
  );
  return { quotes, quoteError: error };
}
