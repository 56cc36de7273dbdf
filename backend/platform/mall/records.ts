import { onAccountClosed } from '../../core/people.ts';
import { Table } from '../../core/table.ts';

export const DELIVERY = { express: 1, pickup: 2, none: 3 } as const;

export interface Goods {
  id: number;
  storeId: number;
  name: string;
  image: string;
  physical: boolean;
}

export interface Sku {
  id: number;
  goods: Goods;
  name: string;
  points: number;
  /** The cash part, in cents. */
  price: number;
  /** Every piece that the store ever had, redeemed or not. */
  supplied: number;
}

export interface Line {
  sku: Sku;
  count: number;
}

interface Owned {
  id: number;
  memberId: number;
  storeId: number;
}

export interface CartLine extends Owned, Line {}

interface Recipient {
  name: string;
  phone: string;
  address: string;
}

export interface Address extends Owned, Recipient {
  isDefault: boolean;
}

export interface Redemption extends Owned {
  /** Whose goods and points these are. `storeId` hands them over, and may be another store of the business. */
  sellerId: number;
  lines: [Line, ...Line[]];
  delivery: number;
  recipient: Recipient | null;
  /** The ledger's order for the cash part, if there is one. */
  orderId: number | null;
  progress: 'packing' | 'sent' | 'received';
  createdAt: number;
  closedAt: number | null;
}

export const goods = new Table<Goods>('商品不存在或已下架');
export const skus = new Table<Sku>('商品不存在或已下架');
export const cartLines = new Table<CartLine>('购物车中没有该商品');
export const addresses = new Table<Address>('收货地址不存在');
export const redemptions = new Table<Redemption>('兑换记录不存在', 3001);

onAccountClosed((memberId) => {
  for (const { id } of addresses.where((address) => address.memberId === memberId)) addresses.remove(id);
});
