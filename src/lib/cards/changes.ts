import { createSignal } from '@/lib/load/signal';

export const cardsChanged = createSignal();
