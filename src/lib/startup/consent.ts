import { setMetricsConsent } from '@/lib/device/metrics';
import { storage } from '@/lib/device/storage';

const KEY = 'privacy_consent_accepted_v2';

export const hasConsent = async () => (await storage.getText(KEY)) === '1';

export async function acceptConsent(): Promise<void> {
  await storage.setText(KEY, '1');
  setMetricsConsent(true);
}
