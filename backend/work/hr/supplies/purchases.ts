// A purchase is asked for in the approval centre, and reaches the shelf in one delivery or several.

import { refuse } from '../../../core/refusal.ts';
import type { Staff } from '../../../core/staff.ts';
import { sumOf } from '../../../core/sums.ts';
import { Table } from '../../../core/table.ts';
import type { Chain } from '../../approvals/chain.ts';
import { fileApproval } from '../../approvals/workApprovals.ts';
import { bookMovement, type Item, type Movement } from '../items/stock.ts';

/**
 * There is no stored count of what has arrived: it is the sum of `deliveries`, and whether goods
 * may be received is read from `chain`.
 */
export interface Purchase {
  id: number;
  itemId: number;
  quantity: number;
  /**
   * In cents, for the whole order and not per piece.
   */
  amount: number;
  reason: string;
  chain: Chain;
  deliveries: Movement[];
}

export const purchases = new Table<Purchase>('采购记录不存在', 3001);

export const purchasesOfItem = purchases.index(({ itemId }) => itemId);

export const quantityOf = (rows: readonly { quantity: number }[]) => sumOf(rows, ({ quantity }) => quantity);

/**
 * The seed passes an `id` so that other code can name the purchase; the route leaves it out.
 */
type Order = Pick<Purchase, 'quantity' | 'amount' | 'reason'> & { id?: number };

export function requestPurchase(item: Item, by: Staff, order: Order): Purchase {
  // The approval is filed first, because the purchase record holds its chain.
  const { chain } = fileApproval(by, {
    type: 'payment',
    title: `采购${item.name} ${order.quantity} ${item.unit}`,
    content: order.reason,
    storeId: item.storeId,
    amount: order.amount,
  });
  return purchases.add({ ...order, itemId: item.id, chain, deliveries: [] });
}

/**
 * Of 10 ordered with 4 delivered, 6 are to come: 7 is refused, 6 completes the order, and any
 * further delivery is refused. Only the upper bound is checked here, so callers pass at least 1.
 */
export function receivePurchase(item: Item, purchase: Purchase, by: Staff, quantity: number, note: string) {
  if (purchase.chain.state !== 'approved') refuse('采购申请审批通过后才能验收');
  const toCome = purchase.quantity - quantityOf(purchase.deliveries);
  if (toCome === 0) refuse('这笔采购已全部验收入库');
  if (quantity > toCome) refuse(`验收数量超过待收数量，待收 ${toCome} ${item.unit}`);
  const reason = `采购编号 ${purchase.id} 验收：${note}`;
  purchase.deliveries.push(bookMovement(item, by, { action: 'receive', quantity, reason }));
}
