import { createSignal } from '@/lib/load/signal';

export const trialsChanged = createSignal();
