import { createSignal } from '@/lib/load/signal';

/** A member's play was started, joined, left or called off. */
export const playsChanged = createSignal();
