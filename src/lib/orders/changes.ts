import { createSignal } from '@/lib/load/signal';

/** On a wide window the list and an order's detail stand side by side: what one changes, both must show. */
export const ordersChanged = createSignal();
