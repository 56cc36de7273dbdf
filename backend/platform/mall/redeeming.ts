// Stock and spent points are read from the redemptions, so one that closes gives both back by itself.

import { now } from '../../core/clock.ts';
import { defineOrderKind, type Order } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { sumOf } from '../../core/sums.ts';
import { addPointsSource, pointsOf, type PointsChange } from '../points/changes.ts';
import { DELIVERY, redemptions, type Line, type Redemption, type Sku } from './records.ts';

/**
 * Multiplies a per-piece amount by the count of its line; stock, points, cash and titles all rest
 * on this sum.
 */
const total = (lines: Line[], each: (sku: Sku) => number) =>
  sumOf(lines, ({ sku, count }) => each(sku) * count);

/**
 * Variants are compared by identity, so a line must hold the row from `skus`, not a copy.
 */
const piecesOf = (wanted: Sku, lines: Line[]) => total(lines, (sku) => (sku === wanted ? 1 : 0));

export const pointsFor = (lines: Line[]) => total(lines, (sku) => sku.points);

export const cashFor = (lines: Line[]) => total(lines, (sku) => sku.price);

/**
 * Counts the pieces in all open redemptions, whichever store hands them over and whether or not
 * they are paid or received. With 6 supplied and 2 in open redemptions, 4 are left.
 */
export function stockOf(sku: Sku): number {
  const taken = redemptions.where(({ closedAt }) => closedAt === null).flatMap(({ lines }) => lines);
  return sku.supplied - piecesOf(sku, taken);
}

/**
 * A negative count would otherwise lower the stock and points asked for. `isInteger` also turns
 * away fractions and NaN.
 */
export function checkCount(count: number): void {
  if (!Number.isInteger(count) || count < 1) refuse('商品数量不正确');
}

export function checkStock(sku: Sku, count: number): void {
  if (count > stockOf(sku)) refuse(`「${sku.goods.name}」库存不足`);
}

/**
 * Counts pieces, not lines: 2 rackets and 1 tube of balls give 「等 3 件」. A single line keeps the
 * bare name, even with a count above 1.
 */
export function titleOf(lines: Redemption['lines']): string {
  const { name } = lines[0].sku.goods;
  return lines.length > 1 ? `${name} 等 ${total(lines, () => 1)} 件` : name;
}

function close(order: Order) {
  const redemption = redemptions.find(({ orderId }) => orderId === order.id);
  if (redemption) redemption.closedAt = now();
}

const cashOrders = defineOrderKind<null>('mall', {
  line: 'other',
  onCancelled: close,
  // While the order has any other state than `refunded`, the redemption stays open and its points
  // stay spent.
  onRefunded: (order) => order.state === 'refunded' && close(order),
});

/**
 * A closed redemption keeps its spending entry and gains an opposite one dated at the closing, so
 * −800 and +800 both show in the history and cancel out.
 */
function pointsChangesOf({ memberId, sellerId, lines, createdAt, closedAt }: Redemption): PointsChange[] {
  const account = { memberId, storeId: sellerId };
  const points = pointsFor(lines);
  const spent = { ...account, points: -points, remark: `兑换 ${titleOf(lines)}`, at: createdAt };
  if (closedAt === null) return [spent];
  return [spent, { ...account, points, remark: '兑换关闭，积分退回', at: closedAt }];
}

addPointsSource(() => redemptions.all().flatMap(pointsChangesOf));

type Wish = Pick<Redemption, 'memberId' | 'storeId' | 'lines' | 'delivery' | 'recipient'>;

/**
 * Going without delivery needs every line to be virtual; one racket among vouchers is enough to
 * refuse it. Virtual goods may still be picked up or sent.
 */
function checkDelivery({ lines, delivery, recipient }: Wish): void {
  const deliverable = delivery === DELIVERY.pickup || (delivery === DELIVERY.express && recipient !== null);
  const needsNone = delivery === DELIVERY.none && lines.every(({ sku }) => !sku.goods.physical);
  if (!deliverable && !needsNone) refuse('配送方式不正确');
}

/**
 * All checks come before the first write, so a refusal leaves neither an order nor a redemption
 * behind. Counts are checked before the sums that rely on them.
 */
export function redeem(wish: Wish): Redemption {
  const { memberId, storeId, lines, delivery } = wish;
  const store = stores.need(storeId);
  const seller = stores.need(lines[0].sku.goods.storeId);
  if (store.closed) refuse('该门店已暂停营业');
  if (seller.businessId !== store.businessId) refuse('该商品不能在此门店兑换');
  if (lines.some(({ sku }) => sku.goods.storeId !== seller.id)) refuse('不同门店的商品请分开兑换');
  checkDelivery(wish);
  for (const { count } of lines) checkCount(count);
  // Adds up all lines of the same variant, so splitting 6 pieces into 3 and 3 does not slip past
  // the stock.
  for (const { sku } of lines) checkStock(sku, piecesOf(sku, lines));
  const missing = pointsFor(lines) - pointsOf(memberId, seller.id);
  if (missing > 0) refuse(`积分不足，还差 ${missing} 积分`);

  const amount = cashFor(lines);
  const order =
    amount > 0 ? cashOrders.place({ memberId, storeId, title: titleOf(lines), amount, detail: null }) : null;
  // Goods without delivery start as `received`, so there is no step left for `deliver`. A null
  // `orderId` marks a redemption without a cash part.
  return redemptions.add({
    ...wish,
    sellerId: seller.id,
    orderId: order?.id ?? null,
    progress: delivery === DELIVERY.none ? 'received' : 'packing',
    createdAt: now(),
    closedAt: null,
  });
}
