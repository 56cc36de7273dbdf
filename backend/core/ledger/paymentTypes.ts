// The ways in which a business takes money, and the companies that receive it.

import { refuse } from '../refusal.ts';
import { Table } from '../table.ts';

/** Online money is reported by its channel and a voucher is verified; offline money is only somebody's word. */
export const CLASS_OF_CHANNEL = {
  wechat: 'online',
  alipay_isv: 'online',
  meituan: 'voucher',
  douyin: 'voucher',
  cash: 'offline',
  bank: 'offline',
  pos: 'offline',
  wechat_offline: 'offline',
  // Pays with what was handed back on a card at another store, or for another project.
  transfer_stadium: 'offline',
  transfer_project: 'offline',
} as const;

export type Channel = keyof typeof CLASS_OF_CHANNEL;

/** For these, staff may name another company than the store's own. */
export const SELLER_CHANNELS: readonly Channel[] = ['cash', 'bank', 'pos'];

interface Seller {
  id: number;
  businessId: number;
  name: string;
  shortName: string;
  /** The stores whose money it receives unless another is named. */
  storeIds: number[];
  enabled: boolean;
}

export interface PaymentType {
  id: number;
  businessId: number;
  name: string;
  channel: Channel;
  /** The one company that it pays into, if it is bound to one. */
  sellerId: number | null;
  /** What the channel keeps of every thousand cents. */
  feePerMille: number;
  /** Who confirms its offline payments; when empty, anybody with the right. */
  reviewerIds: number[];
  enabled: boolean;
}

export const sellers = new Table<Seller>('收款主体不存在', 41);
export const paymentTypes = new Table<PaymentType>('收款方式不存在或已停用', 71);

export const sellersOf = sellers.index((seller) => seller.businessId);
export const paymentTypesOf = paymentTypes.index((type) => type.businessId);

export const sellerOfStore = (storeId: number) =>
  sellers.find(({ storeIds }) => storeIds.includes(storeId)) ?? refuse('该门店还没有配置收款主体');

export const paymentTypeFor = (businessId: number, channel: Channel) =>
  paymentTypesOf(businessId).find((type) => type.channel === channel && type.enabled) ??
  refuse('该门店不支持该收款方式');
