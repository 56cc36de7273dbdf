import { useIsFocused } from 'expo-router';
import { useLayoutEffect, useState, type PropsWithChildren } from 'react';
import { createStore } from 'zustand';

import { PressShield } from '@/components/ui';
import { OnTopContext } from '@/lib/load/shown';

/**
 * Around every screen. It tells what a screen has under way whether it is still there. The router cannot: after the browser's own back
 * button, the next screen may get the key of the one that was closed.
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
