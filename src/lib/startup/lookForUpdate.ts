import { updates } from '@/lib/device/updates';

import { hasConsent } from './consent';

/** Fetches a newer update when there is one, and answers whether there was. Never fails: the next look tries again. */
export async function lookForUpdate(): Promise<boolean> {
  return (await hasConsent()) && updates.downloadNewer().catch(() => false);
}
