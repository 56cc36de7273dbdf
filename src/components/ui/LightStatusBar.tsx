import { StatusBar } from 'expo-status-bar';

import { useIsShown } from '@/lib/load/shown';

/** Makes the clock and the battery white while it is mounted, for what is black below them. */
export function LightStatusBar() {
  return useIsShown() && <StatusBar style="light" />;
}
