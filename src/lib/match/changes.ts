import { playsChanged } from '@/lib/groupplay/changes';
import { ordersChanged } from '@/lib/orders/changes';

/** What the member orders takes a place that a card still offers. */
export const PLACES_TAKEN = [ordersChanged, playsChanged];
