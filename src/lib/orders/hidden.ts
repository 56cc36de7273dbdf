// Orders that the member has deleted from the list. The backend never hears of it.
import { storage } from '@/lib/device/storage';
import { inTurn } from '@/lib/load/inTurn';
import { numbers } from '@/lib/read/fields';
import { currentUserId } from '@/lib/session/authStore';

const MOST_HIDDEN = 500;

const hiddenKey = (userId = currentUserId() ?? 0) => `orders:hidden:${userId}`;

/** Newest first. */
export const getHiddenOrders = async () => numbers(await storage.getJson(hiddenKey())).filter(Boolean);

// Two hides that read the list at the same time would each write it without the other's id.
const whenFree = inTurn();

export function hideOrder(orderId: number): Promise<void> {
  return whenFree(async () => {
    const hidden = await getHiddenOrders();
    if (!orderId || hidden.includes(orderId)) return;
    await storage.setJson(hiddenKey(), [orderId, ...hidden].slice(0, MOST_HIDDEN));
  });
}

/** For an account that is closed for good. */
export const forgetHiddenOrders = (userId: number) => whenFree(() => storage.remove(hiddenKey(userId)));
