import { useLeavesBare } from '@/components/ui/PressShield';

import { PaneSpinner } from './PaneSpinner';

/** While a screen's code is on its way. It also stands in for the router's own in the browser build: see metro.config.js. */
export function SuspenseFallback() {
  useLeavesBare();
  return <PaneSpinner />;
}
