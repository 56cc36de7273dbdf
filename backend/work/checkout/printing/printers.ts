/*
 * Keeps the printers and the slips they have put out, and builds the pair of routes that list a
 * store's printers and print an order's receipt. Both routes find the order through `requireOrder`
 * first, and the order's store then decides which printers are offered or accepted.
 */
import { now } from '../../../core/clock.ts';
import { amountCharged, isLive, type Order } from '../../../core/ledger.ts';
import { refuse } from '../../../core/refusal.ts';
import { Table } from '../../../core/table.ts';
import type { Call, Routes } from '../../../http/subject.ts';
import { mayRead, requireOrder } from '../access.ts';

interface Printer {
  id: number;
  storeId: number;
  name: string;
  connected: boolean;
  hasPaper: boolean;
}

interface Slip {
  id: number;
  printerId: number;
  orderNo: string;
  title: string;
  amount: number;
  paid: boolean;
  at: number;
}

export const printers = new Table<Printer>('打印机不存在或不属于该门店');
export const slips = new Table<Slip>('打印记录不存在');

const printersOf = printers.index(({ storeId }) => storeId);

const PRINT_STATUS = { waiting: 1, printed: 2 } as const;

function print(order: Order, printerId: number) {
  // A printer of another store counts as not found, even if its id exists.
  const printer = printers.need(printerId, ({ storeId }) => storeId === order.storeId);
  if (!isLive(order)) refuse('订单已取消或已退款，不能打印小票');
  // This comes before the check for paper, so an unconnected printer answers that it waits. No
  // slip is added.
  if (!printer.connected) return { providerConfigured: false, status: PRINT_STATUS.waiting };
  if (!printer.hasPaper) refuse('打印机缺纸，请装好纸后重试');
  const { no: orderNo, title, state } = order;
  // The slip copies the title, amount and paid state of this moment.
  slips.add({ printerId, orderNo, title, amount: amountCharged(order), paid: state === 'paid', at: now() });
  return { providerConfigured: true, status: PRINT_STATUS.printed };
}

/** The two routes by which one kind of order is printed. */
export function receiptRoutes(
  printersPath: `/${string}`,
  printPath: `/${string}`,
  kind: string,
  orderIdOf = (call: Call) => call.int('orderId'),
): Routes {
  const orderOf = (call: Call) => requireOrder(call, orderIdOf(call), mayRead, kind).order;
  return {
    [`GET ${printersPath}`]: (call: Call) =>
      printersOf(orderOf(call).storeId).map(({ id, name }) => ({ id, name })),
    [`POST ${printPath}`]: (call: Call) => print(orderOf(call), call.int('printerId')),
  };
}
