/** What one piece, or a whole order, costs. */
export interface Price {
  integral: number;
  /** The cash part, in cents. */
  price: number;
}

export interface MallSku extends Price {
  itemId: number;
  name: string;
  stock: number;
}

export interface MallGoods {
  goodsId: number;
  name: string;
  image: string;
  minIntegral: number;
  minPrice: number;
  stock: number;
  /** 2 for goods that cost cash beside the points. */
  isIntegral: number;
  goodsType: number;
  items: MallSku[];
}

export interface PricedLine extends Price {
  itemId: number;
  count: number;
}

export interface CartItem extends PricedLine {
  cartId: number;
  name: string;
  specName: string;
  image: string;
  goodsType: number;
}

export interface MallOrder {
  orderId: number;
  /** Where it is handed over or used. */
  storeName: string;
  goodsName: string;
  image: string;
  integral: number;
  amount: number;
  statusText: string;
  createdAt: string;
  deliveryType: number;
  addressText: string;
}

export interface RedemptionOptions {
  deliveryType?: number;
  remark?: string;
  addressId?: number;
  consignee?: string;
  mobile?: string;
  address?: string;
}

/** How goods reach the member. A pickup may be at another store of the business, which then takes the order. */
export interface Delivery extends RedemptionOptions {
  pickupStoreId?: number;
}

export interface Redeemed {
  orderId: number;
  needPay: boolean;
}

export interface AddressDraft {
  name: string;
  phone: string;
  address: string;
  isDefault: boolean;
}

export interface DeliveryAddress extends AddressDraft {
  addressId: number;
}
