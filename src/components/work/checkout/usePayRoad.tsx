import { useEffect, useRef, useState } from 'react';

import { showAlert } from '@/components/ui';
import { useLatest } from '@/lib/load/useLatest';
import { isOrderPaid } from '@/lib/work/checkout/api';
import { roadOf, type PayRoad } from '@/lib/work/checkout/channels';
import { deskOrdersChanged } from '@/lib/work/checkout/collectOnce';
import type { PaymentType } from '@/lib/work/checkout/types';

import { CardQrPaySheet } from './CardQrPaySheet';
import { PlatformVoucherSheet } from './PlatformVoucherSheet';

const OPENING_TITLES: Partial<Record<PayRoad, string>> = { voucher: '扫码或输入券码', qr: '生成付款二维码' };

interface Collection {
  orderId: number;
  amount: number;
  type?: PaymentType;
  remark?: string;
  isPaid?: () => Promise<boolean>;
  onPaid: () => void;
}

/** For a collect sheet: the QR or voucher sheet that takes its place while the chosen type needs one. */
export function usePayRoad({ orderId, amount, type, remark, isPaid, onPaid }: Collection) {
  const [open, setOpen] = useState(false);
  const road = roadOf(type?.channel);
  const check = isPaid ?? (() => isOrderPaid(orderId));

  const finish = useLatest(() => {
    setOpen(false);
    onPaid();
  });

  const alive = useRef(false);
  useEffect(() => {
    alive.current = true;
    return () => void (alive.current = false);
  }, []);

  // The customer may have paid in the seconds since the sheet last asked.
  const leave = useLatest(async () => {
    setOpen(false);
    if (!(await check().catch(() => false))) return;
    deskOrdersChanged.announce();
    void showAlert('已收款', '客户已完成支付，无需重复收款。');
    if (alive.current) finish();
  });

  const shared = type && { orderId, paymentTypeId: type.id, onClose: leave, onPaid: finish };
  return {
    road,
    /** Of the main button, unless that registers an offline receipt. */
    openingTitle: OPENING_TITLES[road],
    open: () => setOpen(true),
    sheet:
      open &&
      shared &&
      (road === 'qr' ? (
        <CardQrPaySheet {...shared} amount={amount} remark={remark} isPaid={check} />
      ) : (
        <PlatformVoucherSheet {...shared} channel={type.channel} />
      )),
  };
}
