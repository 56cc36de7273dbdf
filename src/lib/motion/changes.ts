import { createSignal } from '@/lib/load/signal';

export const motionProfilesChanged = createSignal();
