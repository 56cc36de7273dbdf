import { useEffect } from 'react';

import { useAuthStore } from '@/lib/session/authStore';

/** For specimens that act as a member: whoever has signed in to the app at this address. */
export function useStoredSession(): void {
  useEffect(() => void useAuthStore.getState().hydrate(), []);
}
