/*
 * Serves the supplies pages: stock tasks, the monthly report, the warning level, and purchases
 * with their deliveries. Lists start from `visibleItems`, while routes on one item go through
 * `itemOf`, which names the action wanted. Writing routes read and bound their input before they
 * change anything. The two that could add a record twice run their work inside `once`, under the
 * caller's request key.
 */
import { dayOf, isoText, thisMonth } from '../../../core/clock.ts';
import { MOST_CENTS } from '../../../core/money.ts';
import { once } from '../../../core/requestKeys.ts';
import type { Call, Routes } from '../../../http/subject.ts';
import { STATUS } from '../../approvals/approvalRoutes.ts';
import { addEvent } from '../../approvals/events.ts';
import { reaches, requireHr } from '../access.ts';
import { monthIn, textIn, wholeIn } from '../input.ts';
import { itemOf, MOST_PIECES } from '../items/routes.ts';
import { items, movementsOfItem, stockOf, type Item } from '../items/stock.ts';
import { monthlyReport } from './monthly.ts';
import {
  purchases,
  purchasesOfItem,
  quantityOf,
  receivePurchase,
  requestPurchase,
  type Purchase,
} from './purchases.ts';

/**
 * `remark` is the note of the first step that has been decided, and empty while none has.
 */
const purchaseRow = ({ id, quantity, amount, reason, chain, deliveries }: Purchase) => ({
  id,
  status: STATUS[chain.state],
  quantity,
  received: quantityOf(deliveries),
  amount,
  reason,
  remark: chain.steps.find(({ decision }) => decision)?.note ?? '',
});

/**
 * A `minimum` of 0 turns the warning off. Otherwise reaching the level is enough: with a minimum
 * of 5, a stock of 5 is already low.
 */
function taskRow(item: Item) {
  const { id, name, unit, minimum } = item;
  const stock = stockOf(item);
  // Takes the last match in stored order, so it relies on movements being kept oldest first.
  const counted = movementsOfItem(id).findLast(({ action }) => action === 'count');
  // A count is due when there was none or the last fell outside this month, so one made on the
  // 31st is due again the next day.
  return {
    id,
    name,
    stock,
    unit,
    minimum,
    lowStock: minimum > 0 && stock <= minimum,
    countDue: !counted || !dayOf(counted.at).startsWith(thisMonth()),
    lastCountAt: counted && isoText(counted.at),
  };
}

function visibleItems(call: Call): Item[] {
  const { staff } = requireHr(call, 'hr_items', 'view');
  return items.where((item) => reaches(staff, item));
}

/**
 * Tasks with low stock come first; the sort is stable, so the others keep their order.
 */
export const supplyRoutes: Routes = {
  'GET /api/hr/inventory-tasks': (call) =>
    visibleItems(call)
      .map(taskRow)
      .sort((a, b) => Number(b.lowStock) - Number(a.lowStock)),

  'GET /api/hr/items/monthly': (call) => monthlyReport(visibleItems(call), monthIn(call, 'month')),

  'PATCH /api/hr/items/:id'(call) {
    const { staff, item } = itemOf(call, 'edit');
    item.minimum = wholeIn(call, 'minimum', '预警线', [0, MOST_PIECES]);
    addEvent(item.events, staff.id, 'minimum', `库存预警线改为 ${item.minimum} ${item.unit}`);
  },

  'GET /api/hr/items/:id/purchases': (call) =>
    purchasesOfItem(itemOf(call, 'view').item.id).toReversed().map(purchaseRow),

  'POST /api/hr/items/:id/purchases'(call) {
    const { staff, item } = itemOf(call, 'create');
    const order = {
      quantity: wholeIn(call, 'quantity', '采购数量', [1, MOST_PIECES]),
      amount: wholeIn(call, 'amount', '采购总额（分）', [1, MOST_CENTS]),
      reason: textIn(call, 'reason', '采购用途'),
    };
    // Item and staff member are part of the key, so equal request keys from two people do not
    // meet.
    return once(['purchase', item.id, staff.id], call.text('requestKey'), () => ({
      id: requestPurchase(item, staff, order).id,
    }));
  },

  'POST /api/hr/items/:id/purchases/:purchaseId/receive'(call) {
    const { staff, item } = itemOf(call, 'edit');
    // The purchase is looked up under the item in the path, since `itemOf` has checked access to
    // that item only.
    const purchase = purchases.need(call.int('purchaseId'), ({ itemId }) => itemId === item.id);
    const quantity = wholeIn(call, 'quantity', '验收数量', [1, MOST_PIECES]);
    const note = textIn(call, 'reason', '验收凭证与说明');
    once(['delivery', purchase.id, staff.id], call.text('requestKey'), () =>
      receivePurchase(item, purchase, staff, quantity, note),
    );
  },
};
