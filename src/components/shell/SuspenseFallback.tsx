import { useLeavesBare } from '@/components/ui/PressShield';

import { PaneSpinner } from './PaneSpinner';

/**
 * Shown while a screen's code is on its way. Replaces the router's own in the browser build: see metro.config.js.
 */
export function SuspenseFallback() {
  useLeavesBare();
  return <PaneSpinner />;
}
