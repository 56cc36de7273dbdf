import { useAuthStore } from '@/lib/session/authStore';

export function useMotionLogin() {
  const hydrated = useAuthStore((state) => state.hydrated);
  const loggedIn = useAuthStore((state) => state.user !== null);
  return { hydrated, loggedIn, needLogin: hydrated && !loggedIn };
}
