import { createSignal } from '@/lib/load/signal';

/** A ticket was opened, read, answered or moved to another status. */
export const ticketsChanged = createSignal();
