import * as SecureStore from 'expo-secure-store';

import type { SecureStorage } from './secureStorage.types';

// Android's key store fails now and then; asked again, it mostly answers.
const READS = 3;

async function read(key: string, readsLeft = READS): Promise<string | null> {
  try {
    return await SecureStore.getItemAsync(key);
  } catch (error) {
    if (readsLeft === 1) throw error;
    return read(key, readsLeft - 1);
  }
}

export const secureStorage: SecureStorage = {
  get: (key) => read(key),
  set: (key, value) => SecureStore.setItemAsync(key, value),
  remove: (key) => SecureStore.deleteItemAsync(key),
  watch() {},
};
