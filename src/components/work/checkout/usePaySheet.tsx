import { useEffect, useRef, useState } from 'react';

import { showAlert } from '@/components/ui';
import { untilAnswered } from '@/lib/http/untilAnswered';
import { useLatest } from '@/lib/load/useLatest';
import { flowOf, type PayFlow } from '@/lib/work/checkout/channels';
import { deskOrdersChanged } from '@/lib/work/checkout/api';
import type { PaymentContract } from '@/lib/work/checkout/contracts';
import type { PaymentType } from '@/lib/work/checkout/types';
import * as orderPayApi from '@/lib/work/facades/orderPayApi';

import { CardQrPaySheet } from './CardQrPaySheet';
import { PlatformVoucherSheet } from './PlatformVoucherSheet';

const OPENING_TITLES: Partial<Record<PayFlow, string>> = { voucher: '扫码或输入券码', qr: '生成付款二维码' };

interface Collection {
  orderId: number;
  amount: number;
  type?: PaymentType;
  /** A union channel in place of a type. It always shows a code. */
  unionTypeId?: number | null;
  remark?: string;
  isPaid?: () => Promise<boolean>;
  onPaid: () => void;
  /** For a payment that is found only after its sheet was closed. Without it: a message, then `onPaid`. */
  onPaidLate?: () => void;
  onContractsRequired?: (contracts: PaymentContract[]) => void;
}

export const tellPaid = () => showAlert('已收款', '客户已完成支付，无需重复收款。');

/** The QR or voucher sheet of the chosen type, for every screen that collects. It reports an order's payment once. */
export function usePaySheet(collection: Collection) {
  const { orderId, amount, type, unionTypeId, remark, isPaid, onPaid, onPaidLate, onContractsRequired } =
    collection;
  const [open, setOpen] = useState(false);
  const flow = unionTypeId ? 'qr' : flowOf(type?.channel);
  const check = isPaid ?? (() => orderPayApi.isOrderPaid(orderId));

  const alive = useRef(false);
  useEffect(() => {
    alive.current = true;
    return () => void (alive.current = false);
  }, []);

  const reportedId = useRef(0);
  const report = useLatest((paidId: number, late: boolean) => {
    if (paidId === orderId) setOpen(false);
    if (reportedId.current === paidId) return;
    reportedId.current = paidId;
    const isOwnersStill = alive.current && paidId === orderId;
    if (late && isOwnersStill && onPaidLate) return onPaidLate();
    if (late) void tellPaid();
    if (isOwnersStill) onPaid();
  });

  const paidMeanwhile = useLatest(async () => {
    const paid = await untilAnswered(check).catch(() => false);
    deskOrdersChanged.announce();
    if (paid) report(orderId, true);
    return paid;
  });

  const onClose = useLatest(() => {
    setOpen(false);
    void paidMeanwhile();
  });
  const onSheetPaid = useLatest(() => report(orderId, false));

  function handOver(contracts: PaymentContract[]) {
    setOpen(false);
    onContractsRequired?.(contracts);
  }

  const paymentTypeId = unionTypeId ?? type?.id;
  const shared = open && !!paymentTypeId && { orderId, paymentTypeId, onClose, onPaid: onSheetPaid };
  return {
    flow,
    /** The title of the main button, unless that registers an offline receipt. */
    openingTitle: OPENING_TITLES[flow],
    open: () => setOpen(true),
    close: () => setOpen(false),
    /** Checks the order once more, and reports a payment that was not reported yet. */
    paidMeanwhile,
    sheet:
      shared &&
      (flow === 'qr' ? (
        <CardQrPaySheet
          {...shared}
          amount={amount}
          remark={remark}
          isPaid={check}
          onContractsRequired={onContractsRequired && handOver}
        />
      ) : (
        <PlatformVoucherSheet {...shared} channel={type?.channel ?? ''} />
      )),
  };
}
