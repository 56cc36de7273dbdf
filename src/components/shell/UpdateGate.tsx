import { useEffect } from 'react';

import { onForeground } from '@/lib/device/appState';
import { updates } from '@/lib/device/updates';
import { lookForUpdate } from '@/lib/startup/lookForUpdate';

export function UpdateGate() {
  useEffect(() => (updates.running.isEnabled ? onForeground(lookForUpdate) : undefined), []);
  return null;
}
