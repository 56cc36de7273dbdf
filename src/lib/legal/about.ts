import { nativeBuildVersion } from 'expo-application';
import Constants from 'expo-constants';

import { settings } from '@/lib/settings';

import facts from '../../../assets/legal/facts.json';

export const { APP_NAME, COMPANY, LEGAL_EFFECTIVE_DATE, PRIVACY_EFFECTIVE_DATE } = facts;
export const CONTACT_EMAIL = settings.contactEmail || facts.CONTACT_EMAIL;
export const APP_STORE_URL = settings.appStoreUrl;

export interface LegalSection {
  title: string;
  body: string;
}

/** "v1.2.0 (34)" */
export function versionLabel(): string {
  const config = Constants.expoConfig;
  const build = config?.ios?.buildNumber ?? config?.android?.versionCode ?? nativeBuildVersion ?? 1;
  return `v${config?.version ?? '1.0.0'} (${build})`;
}
