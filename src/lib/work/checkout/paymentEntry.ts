// What staff enter while they collect, whichever screen asks for it.
import { useStateOf } from '@/lib/load/useStateOf';

import { needsTxnNo } from './channels';
import { offlineSellerId } from './sellers';
import type { OfflineReceipt, PaymentType } from './types';

export interface PaymentFields {
  serial: string;
  sellerId: number | null;
  remark: string;
  /** Screenshots of the transfer, as data URLs. */
  images: string[];
}

export interface PaymentEntry extends PaymentFields {
  change(fields: Partial<PaymentFields>): void;
  /**
   * For a change of payment type. Drops the serial and the screenshots, which prove one payment only; seller and remark
   * stay.
   */
  dropProof(): void;
}

/** It starts anew whenever `owner` changes. */
export function usePaymentEntry(initial?: Partial<PaymentFields>, owner?: unknown): PaymentEntry {
  const [draft, setDraft] = useStateOf<PaymentFields>(owner, {
    serial: '',
    sellerId: null,
    remark: '',
    images: [],
    ...initial,
  });
  const change = (fields: Partial<PaymentFields>) => setDraft((held) => ({ ...held, ...fields }));
  return { ...draft, change, dropProof: () => change({ serial: '', images: [] }) };
}

export const remarkOf = ({ remark }: Pick<PaymentFields, 'remark'>) => remark.trim() || undefined;

/** What is empty, or does not go with the type's channel, is left out. */
export const offlineReceipt = (draft: PaymentFields, type?: Pick<PaymentType, 'id' | 'channel'> | null) =>
  ({
    paymentTypeId: type?.id,
    sellerId: offlineSellerId(type?.channel, draft.sellerId),
    providerTxnId: (needsTxnNo(type?.channel) && draft.serial.trim()) || undefined,
    remark: remarkOf(draft),
    voucherImages: draft.images.length > 0 ? draft.images : undefined,
  }) satisfies OfflineReceipt;
