import { joined } from '@/lib/format/text';
import { list, num, oneFlag, records, text, type Raw } from '@/lib/read/fields';

import { MALL_ORDER_STATUS_TEXT } from './labels';
import { PHYSICAL_GOODS } from './rules';
import type { CartItem, DeliveryAddress, MallGoods, MallOrder, MallSku } from './types';

const parsePiece = (raw: Raw) => ({
  itemId: num(raw.item_id ?? raw.goods_item_id),
  integral: num(raw.integral ?? raw.item_integral),
  price: num(raw.price ?? raw.item_price),
});

const parseSku = (raw: Raw): MallSku => ({
  ...parsePiece(raw),
  name: text(raw.item_name ?? raw.spec_name, '默认'),
  stock: num(raw.stock ?? raw.item_stock ?? raw.stadium_stock),
});

export function parseGoods(raw: Raw): MallGoods {
  const items = records(Array.isArray(raw.item) ? raw.item : raw.items).map(parseSku);
  return {
    goodsId: num(raw.goods_id),
    name: text(raw.goods_name, '商品'),
    image: text(raw.image ?? raw.goods_image ?? list(raw.images)[0]),
    minIntegral: num(raw.min_integral ?? items[0]?.integral),
    minPrice: num(raw.min_price),
    stock: num(raw.stadium_stock ?? raw.stock),
    isIntegral: num(raw.is_integral, 1),
    goodsType: num(raw.goods_type, PHYSICAL_GOODS),
    items,
  };
}

export const parseCartItem = (raw: Raw): CartItem => ({
  ...parsePiece(raw),
  cartId: num(raw.cart_id ?? raw.id),
  count: num(raw.count, 1),
  name: text(raw.goods_name, '商品'),
  specName: text(raw.item_name ?? raw.spec_name),
  image: text(raw.image ?? raw.goods_image),
  goodsType: num(raw.goods_type, PHYSICAL_GOODS),
});

export const parseMallOrder = (raw: Raw, storeName: string): MallOrder => ({
  orderId: num(raw.order_id),
  storeName,
  goodsName: text(raw.goods_name ?? raw.first_goods_name, '商品'),
  image: text(raw.image ?? raw.first_goods_image),
  integral: num(raw.total_integral ?? raw.order_integral),
  amount: num(raw.total_amount ?? raw.order_amount),
  statusText: MALL_ORDER_STATUS_TEXT[num(raw.order_status)] ?? '',
  createdAt: text(raw.c_time).slice(0, 16),
  deliveryType: num(raw.delivery_type),
  addressText: joined([text(raw.consignee), text(raw.mobile), text(raw.address)], ' '),
});

export const parseAddress = (raw: Raw): DeliveryAddress => ({
  addressId: num(raw.member_address_id ?? raw.address_id ?? raw.id),
  name: text(raw.name),
  phone: text(raw.phone),
  address: text(raw.address),
  isDefault: oneFlag(raw.is_default),
});
