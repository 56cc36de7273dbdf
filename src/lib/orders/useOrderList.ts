import { errorText } from '@/lib/load/errorText';
import { useLoad } from '@/lib/load/useLoad';

import { getScheduleDeduction, listOrders } from './api';
import { ordersChanged } from './changes';
import type { OrderTab } from './labels';
import { hasStoreDeduction } from './rules';
import { ORDER, type PlatformOrder } from './types';

const FEWEST = 20;

/** More than the orders that a member can have deleted would fill. */
const MOST_PAGES = 30;

/** Reads on while fewer are left, since those that the member has deleted are missing. */
async function ordersOfTab(tab: OrderTab): Promise<PlatformOrder[]> {
  const found = new Map<number, PlatformOrder>();
  try {
    if (tab === 'used') {
      return (await listOrders(1, String(ORDER.paid), '', 50)).orders.filter((order) => order.used);
    }
    for (let page = 1, hasMore = true; hasMore && found.size < FEWEST && page <= MOST_PAGES; page += 1) {
      const reply = await listOrders(page, tab);
      for (const order of reply.orders) found.set(order.orderId, order);
      hasMore = reply.hasMore;
    }
    return [...found.values()];
  } catch (error) {
    if (found.size > 0) return [...found.values()];
    throw new Error(errorText(error, '订单加载失败'), { cause: error });
  }
}

async function deductionsOf(lessons: PlatformOrder[]) {
  const answers = await Promise.all(
    lessons.map((order) => getScheduleDeduction(order.stadiumId, order.saasOrderId)),
  );
  return new Map(lessons.map((order, index) => [order.orderId, answers[index]]));
}

/** The orders of a tab. They show at once; what cards paid of the lessons among them follows. */
export function useOrderList(tab: OrderTab) {
  const orders = useLoad(() => ordersOfTab(tab), [tab], {
    reloadOn: ordersChanged,
  });

  const lessons = orders.data?.filter(hasStoreDeduction) ?? [];
  const lessonsKey = lessons.map(({ orderId, status }) => `${orderId}:${status}`).join();
  const deductions = useLoad(() => deductionsOf(lessons), [lessonsKey]);

  return {
    orders,
    /** Undefined while it is not known yet what a card has paid. */
    deductionOf: (order: PlatformOrder) =>
      hasStoreDeduction(order) && deductions.loading
        ? undefined
        : (deductions.data?.get(order.orderId) ?? order.spaceDeduction),
  };
}
