import { useEffect } from 'react';

import { onForeground } from '@/lib/device/appState';
import { updates } from '@/lib/device/updates';
import { hasConsent } from '@/lib/startup/consent';

async function lookForUpdate() {
  // The next return to the foreground tries again.
  if (await hasConsent()) await updates.downloadNewer().catch(() => {});
}

export function UpdateGate() {
  useEffect(() => (updates.running.isEnabled ? onForeground(lookForUpdate) : undefined), []);
  return null;
}
