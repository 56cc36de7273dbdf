import { createSignal } from '@/lib/load/signal';

/** A venue has become a favourite, or is none any more. */
export const venuesFollowed = createSignal();
