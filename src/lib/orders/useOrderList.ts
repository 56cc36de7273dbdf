import { errorText } from '@/lib/load/errorText';
import { useLoad } from '@/lib/load/useLoad';

import { getScheduleDeduction, listOrders } from './api';
import { ordersChanged } from './changes';
import type { OrderTab } from './labels';
import { hasStoreDeduction } from './rules';
import { ORDER, type PlatformOrder } from './types';

async function ordersOfTab(tab: OrderTab): Promise<PlatformOrder[]> {
  try {
    if (tab !== 'used') return (await listOrders(1, tab)).orders;
    return (await listOrders(1, String(ORDER.paid), '', 50)).orders.filter((order) => order.used);
  } catch (error) {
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
