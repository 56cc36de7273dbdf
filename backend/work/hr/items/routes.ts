/*
 * Serves the item list, an item's details and movements, and the two routes that add an item and
 * book a movement. A handler first settles the caller's right and reach, then reads the input, and
 * leaves the rules of stock to the stock module. Nothing here stores a stock figure: rows ask for
 * it when they are built. Lists are turned round so that the latest entries come first.
 */
import { isoText } from '../../../core/clock.ts';
import { once } from '../../../core/requestKeys.ts';
import { staffMembers } from '../../../core/staff.ts';
import { stores } from '../../../core/stores.ts';
import type { Call, Routes } from '../../../http/subject.ts';
import { eventWire } from '../../approvals/events.ts';
import { reaches, requireHr, type HrAction } from '../access.ts';
import { codeIn, hasKeyword, hasStatus, hrPage, storeIn, textIn, wholeIn } from '../input.ts';
import {
  addItem,
  bookMovement,
  ITEM_CATEGORIES,
  items,
  movementsOfItem,
  STOCK_ACTIONS,
  stockOf,
  type Item,
} from './stock.ts';

/**
 * Upper bound for a single movement and for the alert line; the running stock isn't checked
 * against it.
 */
export const MOST_PIECES = 1_000_000;

function itemRow(item: Item) {
  const { id, storeId, category, name, specification, unit, returnable, minimum } = item;
  return {
    id,
    stadiumId: storeId,
    category,
    name,
    specification,
    unit,
    returnable,
    minimum,
    stock: stockOf(item),
  };
}

/**
 * Checks the right first, then looks the item up with the reach test built in. An item of another
 * store thus gives the same answer as one that doesn't exist.
 */
export function itemOf(call: Call, action: HrAction) {
  const { staff } = requireHr(call, 'hr_items', action);
  return { staff, item: items.need(call.int('id'), (item) => reaches(staff, item)) };
}

export const itemRoutes: Routes = {
  'GET /api/hr/items/page'(call) {
    const { staff } = requireHr(call, 'hr_items', 'view');
    // The status filter carries the item's category here, and a keyword may also match the store's
    // name.
    const found = items.where(
      (item) =>
        reaches(staff, item) &&
        hasStatus(call, item.category) &&
        hasKeyword(call, item.name, item.specification, stores.need(item.storeId).name),
    );
    return hrPage(call, found.toReversed(), itemRow);
  },

  'GET /api/hr/items/:id/detail'(call) {
    const { item } = itemOf(call, 'view');
    return { ...itemRow(item), events: item.events.map(eventWire) };
  },

  'GET /api/hr/items/:id/movements': (call) =>
    movementsOfItem(itemOf(call, 'view').item.id)
      .toReversed()
      .map(({ at, ...movement }) => ({ ...movement, createdAt: isoText(at) })),

  'POST /api/hr/items'(call) {
    const post = requireHr(call, 'hr_items', 'create');
    const item = addItem(post.staff, {
      businessId: post.business.id,
      storeId: storeIn(call, post).id,
      category: codeIn(call, 'category', '类别', ITEM_CATEGORIES),
      name: textIn(call, 'name', '物品名称'),
      specification: call.text('specification').trim(),
      unit: textIn(call, 'unit', '单位'),
      returnable: call.flag('returnable'),
      minimum: wholeIn(call, 'minimum', '库存预警数量', [0, MOST_PIECES]),
    });
    return { id: item.id };
  },

  'POST /api/hr/items/:id/movements'(call) {
    const { staff, item } = itemOf(call, 'edit');
    const action = codeIn(call, 'action', '库存操作', STOCK_ACTIONS);
    // A count may find nothing, so 0 is accepted there; other actions need at least 1. A named
    // person must belong to the item's business, which keeps holdings from crossing businesses.
    const booking = {
      action,
      quantity: wholeIn(call, 'quantity', '数量', [action === 'count' ? 0 : 1, MOST_PIECES]),
      reason: textIn(call, 'reason', '变动说明'),
      staff: call.has('staffId')
        ? staffMembers.need(call.int('staffId'), ({ businessId }) => businessId === item.businessId)
        : undefined,
    };
    // The key holds for this item and this caller, so the same key on another item books
    // separately. A repeat returns the first movement's id without booking again.
    return once(['stock', item.id, staff.id], call.text('requestKey'), () => ({
      id: bookMovement(item, staff, booking).id,
    }));
  },
};
