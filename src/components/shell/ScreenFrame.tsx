import { useIsFocused } from 'expo-router';
import { useLayoutEffect, useState, type PropsWithChildren } from 'react';
import { createStore } from 'zustand';

import { PressShield } from '@/components/ui';
import { OnTopContext } from '@/lib/load/shown';

/**
 * Wraps every screen, and tells whatever the screen has under way whether it is still open. The router cannot tell:
 * after the browser's back button, the next screen may get the key of the one that was closed.
 */
export function ScreenFrame({ covered = false, children }: PropsWithChildren<{ covered?: boolean }>) {
  const focused = useIsFocused();
  const [onTop] = useState(() => createStore(() => !covered));
  useLayoutEffect(() => {
    onTop.setState(!covered, true);
    return () => onTop.setState(false, true);
  }, [onTop, covered]);
  return (
    <OnTopContext value={onTop}>
      <PressShield shown={focused && !covered}>{children}</PressShield>
    </OnTopContext>
  );
}
