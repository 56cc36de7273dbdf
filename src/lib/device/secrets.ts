import { secureStorage } from './secureStorage';
import { keyValueStore } from './storage';

/** Credentials. Earlier versions kept them in the key-value store: one found there moves to protected storage. */
export const secrets = {
  async get(key: string): Promise<string | null> {
    const kept = await secureStorage.get(key);
    if (kept !== null) return kept;
    const exposed = await keyValueStore.get(key);
    if (exposed !== null) {
      await secureStorage.set(key, exposed);
      await keyValueStore.remove(key);
    }
    return exposed;
  },
  set: (key: string, value: string) => secureStorage.set(key, value),
  watch: secureStorage.watch,
  async remove(key: string): Promise<void> {
    await Promise.all([secureStorage.remove(key), keyValueStore.remove(key)]);
  },
};
