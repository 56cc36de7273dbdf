// The stores' items. Stock and what each person holds follow from the movements alone.

import { now } from '../../../core/clock.ts';
import { refuse } from '../../../core/refusal.ts';
import type { Staff } from '../../../core/staff.ts';
import { Table } from '../../../core/table.ts';
import { addEvent, type HistoryEvent } from '../../approvals/events.ts';

/**
 * The keys are the codes that are stored and accepted as input; the labels are for display.
 */
export const ITEM_CATEGORIES = { uniform: '工服', tennis: '网球', office: '办公用品', seal: '印章' } as const;

export const STOCK_ACTIONS = {
  receive: '入库',
  issue: '领用',
  return: '归还',
  consume: '耗用核销',
  loss: '报损核销',
  count: '库存盘点',
} as const;

export interface Item {
  id: number;
  businessId: number;
  storeId: number;
  category: keyof typeof ITEM_CATEGORIES;
  name: string;
  specification: string;
  unit: string;
  returnable: boolean;
  /** The alert line; 0 for none. */
  minimum: number;
  events: HistoryEvent[];
}

export interface Movement {
  id: number;
  itemId: number;
  action: keyof typeof STOCK_ACTIONS;
  /** Of a count, the stock that was found. */
  quantity: number;
  /**
   * Who took, gave back, used up or lost it. A write-off with a name is taken from what they hold, not from the stock.
   */
  staffId: number | null;
  reason: string;
  /**
   * The running balance. It is fixed at booking, so removing or reordering earlier movements would
   * not correct it.
   */
  stockAfter: number;
  actorId: number;
  at: number;
}

export const items = new Table<Item>('物品不存在');
const movements = new Table<Movement>('库存流水不存在');

export const movementsOfItem = movements.index(({ itemId }) => itemId);
export const movementsOfStaff = movements.index(({ staffId }) => staffId);

/**
 * Reads the latest movement instead of adding up the history, and gives 0 when there is none. This
 * relies on movements being added in order.
 */
export const stockOf = (item: Item) => movementsOfItem(item.id).at(-1)?.stockAfter ?? 0;

/**
 * An issue adds, and whatever else bears the person's name subtracts. That works because receipts
 * and counts are stored without a name. An issue of 3 less 2 used up leaves 1.
 */
const heldBy = (staffId: number, item: Item) =>
  movementsOfStaff(staffId)
    .filter(({ itemId }) => itemId === item.id)
    .reduce((held, { action, quantity }) => held + (action === 'issue' ? quantity : -quantity), 0);

/**
 * Each item touched is taken once, and those fully given back or used up drop out.
 */
export const holdingsOf = ({ id }: Staff) =>
  [...new Set(movementsOfStaff(id).map(({ itemId }) => items.need(itemId)))]
    .map((item) => ({ item, quantity: heldBy(id, item) }))
    .filter(({ quantity }) => quantity > 0);

/**
 * Within a store, name and specification together must be unique; the same shirt in another size
 * is a separate item.
 */
export function addItem(by: Staff, fields: Omit<Item, 'id' | 'events'> & { id?: number }): Item {
  const { storeId, name, specification } = fields;
  if (
    items.find(
      (item) => item.storeId === storeId && item.name === name && item.specification === specification,
    )
  ) {
    refuse('该门店已有同名同规格的物品');
  }
  const item = items.add({
    ...fields,
    returnable: fields.returnable || fields.category === 'seal',
    events: [],
  });
  addEvent(item.events, by.id, 'create', '建立物品档案');
  return item;
}

type Booking = Pick<Movement, 'action' | 'quantity' | 'reason'> & { staff?: Staff };

function stockAfter(item: Item, { action, quantity, staff }: Booking): number {
  const stock = stockOf(item);
  // A count replaces the stock outright, whether it is higher or lower than the books.
  if (action === 'count') return quantity;
  if (action === 'receive') return stock + quantity;
  if (action === 'consume' && item.returnable) refuse('需要归还的物品不能耗用核销');
  if (!staff && (action === 'issue' || action === 'return')) refuse('请选择员工');
  // Giving back, using up and losing are limited to what the person holds. Only a return raises
  // the stock; the other two leave it alone, because those pieces left it when they were issued.
  if (staff && action !== 'issue') {
    const held = heldBy(staff.id, item);
    if (quantity > held) refuse(`${staff.name}名下只有 ${held} ${item.unit}`);
    return action === 'return' ? stock + quantity : stock;
  }
  if (staff?.state === 'left') refuse('该员工已离职，不能领用');
  // Taking exactly what is there is allowed and leaves 0.
  return quantity > stock ? refuse(`库存不足，现有 ${stock} ${item.unit}`) : stock - quantity;
}

export function bookMovement(item: Item, by: Staff, booking: Booking): Movement {
  const { action, quantity, reason, staff } = booking;
  // Drops the name from receipts and counts, since `heldBy` would otherwise subtract them from
  // that person's holdings.
  const holder = action === 'receive' || action === 'count' ? undefined : staff;
  // The new stock is worked out before the movement is added, so a refusal leaves neither a
  // movement nor an event behind.
  const movement = movements.add({
    itemId: item.id,
    action,
    quantity,
    reason,
    staffId: holder?.id ?? null,
    stockAfter: stockAfter(item, booking),
    actorId: by.id,
    at: now(),
  });
  addEvent(
    item.events,
    by.id,
    action,
    `${holder?.name ?? ''}${STOCK_ACTIONS[action]} ${quantity} ${item.unit}：${reason}`,
  );
  return movement;
}
