import type { ReactNode } from 'react';

import { Button, Empty, Loading, type EmptyProps } from '@/components/ui';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';
import type { User } from '@/lib/session/user';

interface SignedInProps {
  /** The text for guests, in place of "请先登录". */
  prompt?: Partial<EmptyProps>;
  children: ReactNode | ((user: User) => ReactNode);
}

/** Shows its children to members only. Waits until it is known who is signed in. */
export function SignedIn({ prompt, children }: SignedInProps) {
  const hydrated = useAuthStore((state) => state.hydrated);
  const user = useAuthStore((state) => state.user);

  if (user) return typeof children === 'function' ? children(user) : children;
  if (!hydrated) return <Loading />;
  return (
    <Empty icon="lock-closed-outline" title="请先登录" {...prompt}>
      <Button title="去登录" onPress={requireAuth} />
    </Empty>
  );
}
