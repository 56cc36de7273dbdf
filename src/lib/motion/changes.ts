import { createSignal } from '@/lib/load/signal';

export const motionProfilesChanged = createSignal();

/** Names the new profile. Whoever adds somebody wants their clip analysed next. */
export const motionProfileAdded = createSignal<[profileId: string]>();
