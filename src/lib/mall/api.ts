import { http } from '@/lib/http/client';
import { recordIfFound } from '@/lib/http/found';
import { qs } from '@/lib/http/qs';
import { SEEN_IN_ORDERS } from '@/lib/orders/seen';
import { num, record, rows } from '@/lib/read/fields';
import { getBusinessStores, joinAnswers } from '@/lib/training/api';

import { parseAddress, parseCartItem, parseGoods, parseMallOrder } from './parse';
import { DELIVERY_TYPE, totalPrice } from './rules';
import type {
  AddressDraft,
  CartItem,
  DeliveryAddress,
  MallGoods,
  MallOrder,
  PricedLine,
  Redeemed,
  RedemptionOptions,
} from './types';

const SHOP = '/v1/platform/other/shop';
const POINTS_ONLY_ORDER = 1;

const urlOf = (path: string, stadiumId: number, query: object) =>
  `${SHOP}/${path}${qs({ stadium_id: stadiumId, ...query })}`;

const ask = (path: string, stadiumId: number, body: object = {}) =>
  http.ask(`${SHOP}/${path}`, { stadium_id: stadiumId, ...body });

const post = (path: string, stadiumId: number, body: object, options?: Parameters<typeof http.post>[2]) =>
  http.post(`${SHOP}/${path}`, { stadium_id: stadiumId, ...body }, options);

const rowsOf = async (request: Promise<unknown>, name: string) => rows(await request, 'list', name);

export async function listMallGoods(stadiumId: number, offset = 0): Promise<MallGoods[]> {
  const listed = await rowsOf(ask('goods/list', stadiumId, { is_integral: 1, offset, number: 30 }), 'goods');
  return listed.map(parseGoods).filter(({ goodsId }) => goodsId !== 0);
}

/** Null for goods that the store does not offer. */
export const getMallGoods = (goodsId: number, stadiumId: number): Promise<MallGoods | null> =>
  recordIfFound(http.get(urlOf('goods/get', stadiumId, { goods_id: goodsId })), parseGoods);

export async function redeemMallGoods(
  stadiumId: number,
  lines: readonly PricedLine[],
  options: RedemptionOptions = {},
): Promise<Redeemed> {
  const {
    deliveryType = DELIVERY_TYPE.none,
    remark = '',
    addressId = 0,
    consignee,
    mobile,
    address,
  } = options;
  const body = {
    good_list: lines.map(({ itemId, count }) => ({ item_id: itemId, count })),
    delivery_type: deliveryType,
    remark,
    ...(addressId > 0 && { address_id: addressId }),
    ...(consignee && { consignee }),
    ...(mobile && { mobile }),
    ...(address && { address }),
  };
  // The cash part can only be paid there.
  const seen =
    totalPrice(lines).price > 0
      ? SEEN_IN_ORDERS
      : { seenIn: '兑换记录', seenAt: `/mall/orders?sid=${stadiumId}` as const };
  // With another delivery or remark it is still the same order.
  const reply = record(await post('order/add', stadiumId, body, { ...seen, about: body.good_list }));
  return {
    orderId: num(reply.order_id ?? reply.store_order_id),
    needPay: num(reply.order_type, POINTS_ONLY_ORDER) !== POINTS_ONLY_ORDER,
  };
}

/** Reads all stores of the business, because a pickup is recorded at the store that hands the goods over. */
export async function listMallOrders(stadiumId: number): Promise<MallOrder[]> {
  const stores = await getBusinessStores(stadiumId).catch(() => []);
  // Stores that are closed for now are not in the list.
  const asked = stores.find((store) => store.stadiumId === stadiumId) ?? { stadiumId, stadiumName: '' };
  const ordersAt = async ({ stadiumId: id, stadiumName }: typeof asked) =>
    (await rowsOf(ask('order/list', id, { offset: 0, number: 20 }), 'orders')).map((raw) =>
      parseMallOrder(raw, stadiumName),
    );
  const orders = await joinAnswers([asked, ...stores.filter((store) => store !== asked)].map(ordersAt));
  return orders.sort((a, b) => b.createdAt.localeCompare(a.createdAt));
}

export async function listCart(stadiumId: number): Promise<CartItem[]> {
  const listed = await rowsOf(ask('cart/list', stadiumId), 'cart');
  return listed.map(parseCartItem).filter(({ cartId }) => cartId !== 0);
}

export async function addToCart(
  stadiumId: number,
  goodsId: number,
  itemId: number,
  count = 1,
  deliveryType: number = DELIVERY_TYPE.none,
): Promise<void> {
  const body = { goods_id: goodsId, item_id: itemId, count, delivery_type: deliveryType };
  await post('cart/add', stadiumId, body, { seenIn: '购物车', seenAt: `/mall/cart?sid=${stadiumId}` });
}

export async function updateCartCount(stadiumId: number, cartId: number, count: number): Promise<void> {
  await post(
    'cart/update',
    stadiumId,
    { cart_id: cartId, count },
    { repeatable: true, sets: `cart ${cartId}` },
  );
}

export async function deleteCartItem(stadiumId: number, cartId: number): Promise<void> {
  await http.changeByGet(urlOf('cart/delete', stadiumId, { cart_id: cartId }));
}

export async function listAddresses(stadiumId: number): Promise<DeliveryAddress[]> {
  const listed = await rowsOf(ask('address/list', stadiumId), 'address');
  return listed.map(parseAddress).filter(({ addressId }) => addressId !== 0);
}

const addressBody = ({ name, phone, address, isDefault }: AddressDraft) => ({
  name: name.trim(),
  phone: phone.trim(),
  address: address.trim(),
  is_default: isDefault ? 1 : 2,
});

export async function addAddress(stadiumId: number, draft: AddressDraft): Promise<void> {
  const body = addressBody(draft);
  await post('address/add', stadiumId, body, { seenIn: '收货地址', about: body });
}

export async function updateAddress(
  stadiumId: number,
  addressId: number,
  draft: AddressDraft,
): Promise<void> {
  const body = { member_address_id: addressId, ...addressBody(draft) };
  await post('address/update', stadiumId, body, { repeatable: true, sets: `address ${addressId}` });
}

export async function deleteAddress(stadiumId: number, addressId: number): Promise<void> {
  await http.changeByGet(urlOf('address/delete', stadiumId, { address_id: addressId }));
}
