import { createSignal } from '@/lib/load/signal';

export const pointsSpent = createSignal();
