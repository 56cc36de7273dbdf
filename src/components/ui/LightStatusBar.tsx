import { StatusBar } from 'expo-status-bar';

import { useIsShown } from '@/lib/load/shown';

/** The clock and the battery in white, for as long as what draws this lies black beneath them. */
export function LightStatusBar() {
  return useIsShown() && <StatusBar style="light" />;
}
