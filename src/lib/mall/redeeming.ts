import { sendNew } from '@/lib/http/sendOnce';
import { listOrders } from '@/lib/orders/api';
import { ORDER } from '@/lib/orders/types';

import { listMallOrders, redeemMallGoods } from './api';
import { totalPrice } from './rules';
import type { MallOrder, PricedLine, Redeemed, RedemptionOptions } from './types';

/** Cash is paid on an order of its own, which goes by the same name. */
async function findPayment(stadiumId: number, { goodsName, amount }: MallOrder) {
  const { orders } = await listOrders(1, String(ORDER.unpaid));
  const order = orders.find(
    (unpaid) =>
      unpaid.stadiumId === stadiumId && unpaid.amount === amount && unpaid.itemName.startsWith(goodsName),
  );
  return order && { orderId: order.orderId, needPay: true };
}

/** Points are spent once: without an answer the order is looked for among the redemptions that are new. */
export function redeem(
  stadiumId: number,
  lines: readonly PricedLine[],
  options: RedemptionOptions,
): Promise<Redeemed> {
  const { integral, price } = totalPrice(lines);
  return sendNew(
    async () => (await listMallOrders(stadiumId)).map((order) => ({ ...order, id: order.orderId })),
    () => redeemMallGoods(stadiumId, lines, options),
    async (added) => {
      const made = added.find((order) => order.integral === integral && order.amount === price);
      if (!made) return undefined;
      return price > 0 ? findPayment(stadiumId, made) : { orderId: made.orderId, needPay: false };
    },
  );
}
