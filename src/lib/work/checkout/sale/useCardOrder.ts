import { useEffect, useState } from 'react';

import { useLatest } from '@/lib/load/useLatest';
import { usePolling } from '@/lib/load/usePolling';
import { useReload } from '@/lib/load/useReload';
import { ORDER } from '@/lib/orders/types';
import { invoiceApplyAllowed } from '@/lib/work/core/permissions';
import * as cardPayApi from '@/lib/work/facades/cardPayApi';
import * as salesApi from '@/lib/work/facades/salesApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { deskOrdersChanged } from '../api';
import { paymentContracts, type PaymentContract } from '../contracts';
import { cardCheckoutSelection, cardPaymentOptions } from './checkoutRules';

const SIGNATURE_POLL_MS = 3000;

/** The contracts that the customer has yet to sign. */
async function unsignedContracts(orderId: number, paymentTypeId?: number): Promise<PaymentContract[]> {
  try {
    await salesApi.checkCardContracts(orderId, paymentTypeId);
    return [];
  } catch (error) {
    const contracts = paymentContracts(error);
    if (contracts.length === 0) throw error;
    return contracts;
  }
}

export type CardOrder = ReturnType<typeof useCardOrder>;

/** All that the checkout reads of a sold card, kept fresh while the customer signs. */
export function useCardOrder(cardId: number, chosenWayId: number | null) {
  const mayInvoice = useWorkStore((s) => s.portal !== 'coach' && invoiceApplyAllowed(s.access));
  const [pulling, setPulling] = useState(false);

  const detail = useWorkQuery(salesApi.cardDetail, [cardId], {
    reloadOn: deskOrdersChanged,
    enabled: cardId > 0,
    cached: true,
  });
  const order = detail.data?.order ?? null;
  const orderId = order?.id ?? 0;
  const stadiumId = order?.stadiumId;
  const cashAmount = order?.cashAmount;
  const pending = order?.status === ORDER.unpaid;
  const paid = order?.status === ORDER.paid;

  const types = useWorkQuery(salesApi.paymentTypes, [{ stadiumId, orderType: 'card' }], {
    enabled: !!order,
    cached: true,
  });
  const ways = cardPaymentOptions(types.data ?? [], 'sell');
  const selection = cardCheckoutSelection(order, ways, chosenWayId ?? ways[0]?.id);
  const { selected, canCheck } = selection;

  const discount = useWorkQuery(() => cardPayApi.payDiscount(cardId).catch(() => null), [cardId], {
    enabled: pending,
  });
  const sellers = useWorkQuery(cardPayApi.sellers, [], { enabled: pending, cached: true });
  const invoices = useWorkQuery(salesApi.cardInvoicePayments, [cardId], {
    enabled: paid && mayInvoice,
    cached: true,
  });
  const unsigned = useWorkQuery(unsignedContracts, [orderId, selected], { enabled: canCheck, cached: true });
  const ready = unsigned.data?.length === 0;

  // A signature fixes the price, and a colleague may have changed it.
  const reloadDiscount = useLatest(
    (_signed: boolean, _due?: number) => discount.isBusy() || discount.reload(),
  );
  useEffect(() => void reloadDiscount(ready, cashAmount), [ready, cashAmount, reloadDiscount]);

  // By the time the detail has answered, the other loads may be new ones, or switched off.
  const reloadLatest = useLatest((...names: ('discount' | 'unsigned' | 'invoices')[]) =>
    Promise.all(names.map((name) => ({ discount, unsigned, invoices })[name].refresh())),
  );
  async function refresh() {
    await detail.reload();
    await reloadLatest('unsigned');
  }
  async function reloadAll() {
    await detail.reload();
    await reloadLatest('discount', 'unsigned', 'invoices');
  }
  const awaitsSignature = canCheck && (!ready || !!unsigned.error);
  usePolling(refresh, SIGNATURE_POLL_MS, { enabled: awaitsSignature });
  useReload(refresh, { reloadOnForeground: !awaitsSignature });

  return {
    cardId,
    detail,
    order,
    pending,
    paid,
    types,
    ways,
    ...selection,
    way: ways.find(({ id }) => id === selected),
    discount: discount.data,
    sellers: sellers.data ?? [],
    invoices: paid && mayInvoice ? invoices : null,
    unsigned,
    ready,
    /** The contracts are known to be signed, and the ways are known. */
    mayCollect: ready && !unsigned.error && !!types.data && !types.error,
    refresh,
    reloadAll,
    /** Only a pull shows the indicator: the poll would make it jump every few seconds. */
    pulling,
    async pull() {
      setPulling(true);
      await reloadAll();
      setPulling(false);
    },
  };
}
