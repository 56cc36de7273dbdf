import { bookCoach, getCoachSlots } from '@/lib/booking/api';
import type { CoachSlot } from '@/lib/booking/types';
import { addDays, localDay, minToHHMM } from '@/lib/format/time';
import { sendOnce } from '@/lib/http/sendOnce';
import { serverDate } from '@/lib/http/serverClock';
import { useLocationStore } from '@/lib/location/store';
import { getOrderDetail, listOrders } from '@/lib/orders/api';
import { ORDER } from '@/lib/orders/types';

import { getCoachDetail } from './api';
import { COACH_DAYS, freeSlots } from './rules';

export async function loadFreeSlots(coachId: number) {
  if (!coachId) return [];
  const today = serverDate();
  return freeSlots(await getCoachSlots(coachId, localDay(today), localDay(addDays(today, COACH_DAYS - 1))));
}

/** The slots were free when they were shown, so an order that begins with one of them is this booking's. */
async function isBooked(coachId: number, slots: readonly CoachSlot[]): Promise<boolean> {
  const [newest] = (await listOrders(1, String(ORDER.unpaid), 'schedule')).orders;
  if (!newest) return false;
  const [order, coach] = await Promise.all([getOrderDetail(newest.orderId), getCoachDetail(coachId)]);
  return (
    order?.coachName === coach.nickname &&
    slots.some(({ date, startMin }) => date === order.date && minToHHMM(startMin) === order.startTime)
  );
}

/** After a lost reply, asking again would be told that the hours are taken. */
export function requestSlots(coachId: number, slots: readonly CoachSlot[], note: string) {
  const { lat, lon } = useLocationStore.getState();
  const slotIds = slots.map(({ slotId }) => slotId);
  return sendOnce(
    () => bookCoach(coachId, slotIds, note.trim(), lat, lon),
    () => isBooked(coachId, slots),
  );
}
