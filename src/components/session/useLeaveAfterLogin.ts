import { router } from 'expo-router';

import { useWhenShown } from '@/lib/load/shown';
import { goBack } from '@/lib/navigation/goBack';
import type { LoginResult } from '@/lib/session/authStore';

function afterLogin({ isNewUser }: LoginResult) {
  if (isNewUser) router.replace('/onboarding/bind-club');
  else goBack();
}

/** Leaves only from the top of the stack: a slow login must not close a screen that was opened meanwhile. */
export function useLeaveAfterLogin(): (result: LoginResult) => void {
  const whenShown = useWhenShown();
  return (result) => void whenShown(() => afterLogin(result));
}
