import { createSignal } from '@/lib/load/signal';
import { useAuthStore } from '@/lib/session/authStore';

/** A post was published or deleted, or its author blocked or unblocked. */
export const postsChanged = createSignal();

/** The reader's favourites have changed. */
export const favoritesChanged = createSignal();

/** The reader follows somebody, or no longer does. */
export const followsChanged = createSignal();

/** Somebody signed in or out: the likes, favourites and follows on screen are no longer the reader's. */
export const readerChanged = createSignal();

useAuthStore.subscribe((state, before) => {
  if (before.hydrated && state.user?.userId !== before.user?.userId) readerChanged.announce();
});
