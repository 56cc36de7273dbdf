import { playsChanged } from '@/lib/groupplay/changes';
import { ordersChanged } from '@/lib/orders/changes';

/** A place that a card offers may have been taken by the member's own order, so cards reload on these. */
export const PLACES_TAKEN = [ordersChanged, playsChanged];
