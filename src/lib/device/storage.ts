import AsyncStorage from '@react-native-async-storage/async-storage';

/** For what could not be stored, mostly for lack of room: the device says so in English. */
export function notStored(cause: unknown): never {
  throw new Error('无法保存到本机，请检查设备存储后重试', { cause });
}

/** The key-value store as it is: every call can fail. For callers that must know when it does. */
export const keyValueStore = {
  get: (key: string) => AsyncStorage.getItem(key),
  set: (key: string, value: string) => AsyncStorage.setItem(key, value).catch(notStored),
  remove: (key: string) => AsyncStorage.removeItem(key),
  keys: () => AsyncStorage.getAllKeys(),
};

async function quietly<T>(work: () => Promise<T>): Promise<T | null> {
  try {
    return await work();
  } catch {
    return null;
  }
}

/** The key-value store for caches and preferences: what cannot be read is null, a failed write is dropped. */
export const storage = {
  getText: (key: string) => quietly(() => keyValueStore.get(key)),
  getJson: (key: string) =>
    quietly<unknown>(async () => JSON.parse((await keyValueStore.get(key)) ?? 'null')),
  setText: async (key: string, value: string) => void (await quietly(() => keyValueStore.set(key, value))),
  setJson: async (key: string, value: unknown) =>
    void (await quietly(() => keyValueStore.set(key, JSON.stringify(value)))),
  remove: async (key: string) => void (await quietly(() => keyValueStore.remove(key))),
  removeByPrefix: async (prefix: string) =>
    void (await quietly(async () => {
      const keys = await keyValueStore.keys();
      await Promise.all(keys.filter((key) => key.startsWith(prefix)).map(keyValueStore.remove));
    })),
};
