/*
 * Loads the slots a coach still has free and books the chosen ones. Days are counted from the
 * server's date, so a wrong clock on the device does not shift the range.
 */
import { bookCoach, getCoachSlots } from '@/lib/booking/api';
import type { CoachSlot } from '@/lib/booking/types';
import { addDays, localDay } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { useLocationStore } from '@/lib/location/store';

import { COACH_DAYS, freeSlots } from './rules';

export async function loadFreeSlots(coachId: number) {
  if (!coachId) return [];
  const today = serverDate();
  // Both ends count: 14 days are today and the 13 after it.
  return freeSlots(await getCoachSlots(coachId, localDay(today), localDay(addDays(today, COACH_DAYS - 1))));
}

export function requestSlots(coachId: number, slots: readonly CoachSlot[], note: string) {
  const { lat, lon } = useLocationStore.getState();
  const slotIds = slots.map(({ slotId }) => slotId);
  return bookCoach(coachId, slotIds, note.trim(), lat, lon);
}
