import { storage } from '@/lib/device/storage';

const KEY = 'privacy_consent_accepted_v2';

export const hasConsent = async () => (await storage.getText(KEY)) === '1';

export const acceptConsent = () => storage.setText(KEY, '1');
