import type { ComponentType } from 'react';

import { AppHeader, Screen } from '@/components/ui';
import { useAuthStore } from '@/lib/session/authStore';

import { SignedIn } from './SignedIn';

/** `SignedIn` for a whole screen: a guest gets a page with this title, and none of the screen's loads begins. */
export function withSignIn(title: string, MemberScreen: ComponentType) {
  return function GatedScreen() {
    const signedIn = useAuthStore((state) => state.user !== null);
    const gated = (
      <SignedIn>
        <MemberScreen />
      </SignedIn>
    );
    return signedIn ? gated : <Screen header={<AppHeader title={title} back />}>{gated}</Screen>;
  };
}
