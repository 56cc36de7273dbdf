/*
 * Shapes goods, cart lines, addresses and redemptions for the replies. Stock, totals, titles and
 * status are worked out anew for each reply, so they follow the redemptions and orders as they
 * stand.
 */
import { dateTimeText } from '../../core/clock.ts';
import { sumOf } from '../../core/sums.ts';
import { stateOf } from './delivering.ts';
import { skus, type Address, type CartLine, type Goods, type Redemption, type Sku } from './records.ts';
import { cashFor, pointsFor, stockOf, titleOf } from './redeeming.ts';

const STATUS = { unpaid: 1, packing: 2, sent: 3, received: 4, closed: 5 };

const headOf = ({ id, name, image, physical }: Goods) => ({
  goods_id: id,
  goods_name: name,
  image,
  goods_type: physical ? 1 : 2,
});

const skuToWire = (sku: Sku) => ({
  item_id: sku.id,
  item_name: sku.name,
  integral: sku.points,
  price: sku.price,
  stock: stockOf(sku),
});

/**
 * The two minima are taken separately and may come from different variants. For the racket they
 * are 800 points and 29900 cents. Goods need at least one variant, as the minimum of none is
 * Infinity.
 */
export function goodsToWire(goods: Goods) {
  const item = skus.where((sku) => sku.goods === goods).map(skuToWire);
  return {
    ...headOf(goods),
    is_integral: item.some(({ price }) => price > 0) ? 2 : 1,
    min_integral: Math.min(...item.map(({ integral }) => integral)),
    min_price: Math.min(...item.map(({ price }) => price)),
    stadium_stock: sumOf(item, ({ stock }) => stock),
    item,
  };
}

/**
 * `stock` is what the store has left, without subtracting the cart's own `count`.
 */
export const cartLineToWire = ({ id, sku, count }: CartLine) => ({
  ...headOf(sku.goods),
  ...skuToWire(sku),
  cart_id: id,
  count,
});

export const addressToWire = ({ id, name, phone, address, isDefault }: Address) => ({
  member_address_id: id,
  name,
  phone,
  address,
  is_default: isDefault ? 1 : 2,
});

/**
 * `order_id` is the redemption's own id here, even where a cash order exists. Without a recipient
 * the three contact fields are undefined, so JSON leaves them out.
 */
export function redemptionToWire(redemption: Redemption) {
  const { id, lines, createdAt, delivery, recipient } = redemption;
  return {
    order_id: id,
    goods_name: titleOf(lines),
    image: lines[0].sku.goods.image,
    total_integral: pointsFor(lines),
    total_amount: cashFor(lines),
    order_status: STATUS[stateOf(redemption)],
    c_time: dateTimeText(createdAt),
    delivery_type: delivery,
    consignee: recipient?.name,
    mobile: recipient?.phone,
    address: recipient?.address,
  };
}
