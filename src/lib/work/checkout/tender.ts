// What staff enter while they collect, whichever screen asks for it.
import { useState } from 'react';

import { needsTxnNo } from './channels';
import { offlineSellerId } from './sellers';
import type { OfflineReceipt, PaymentType } from './types';

export interface TenderDraft {
  serial: string;
  sellerId: number | null;
  remark: string;
  /** Screenshots of the transfer, as data URLs. */
  images: string[];
}

export interface Tender extends TenderDraft {
  change(fields: Partial<TenderDraft>): void;
  /** For a change of way: the serial and the screenshots prove one payment only. Seller and remark stay. */
  dropProof(): void;
}

export function useTender(initial?: Partial<TenderDraft>): Tender {
  const [draft, setDraft] = useState<TenderDraft>({
    serial: '',
    sellerId: null,
    remark: '',
    images: [],
    ...initial,
  });
  const change = (fields: Partial<TenderDraft>) => setDraft((held) => ({ ...held, ...fields }));
  return { ...draft, change, dropProof: () => change({ serial: '', images: [] }) };
}

export const remarkOf = ({ remark }: Pick<TenderDraft, 'remark'>) => remark.trim() || undefined;

/** What is empty, or does not go with the type's channel, is left out. */
export const offlineReceipt = (draft: TenderDraft, type?: Pick<PaymentType, 'id' | 'channel'> | null) =>
  ({
    paymentTypeId: type?.id,
    sellerId: offlineSellerId(type?.channel, draft.sellerId),
    providerTxnId: (needsTxnNo(type?.channel) && draft.serial.trim()) || undefined,
    remark: remarkOf(draft),
    voucherImages: draft.images.length > 0 ? draft.images : undefined,
  }) satisfies OfflineReceipt;
