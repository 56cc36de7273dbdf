import { keyValueStore } from '@/lib/device/storage';
import { settings } from '@/lib/settings';

export const API_BASE = settings.apiBase;
export const MERCHANT_API_BASE = API_BASE;

export const getApiBase = () => API_BASE;

const LEGACY_BASE_KEY = 'dev:api_base';

/** Forgets the server that a developer once chose. True when the stored tokens may belong to another server. */
export async function dropLegacyApiBase(): Promise<boolean> {
  try {
    const chosen = await keyValueStore.get(LEGACY_BASE_KEY);
    if (chosen === null) return false;
    await keyValueStore.remove(LEGACY_BASE_KEY);
    return chosen.replace(/\/+$/, '') !== API_BASE;
  } catch {
    return false;
  }
}
