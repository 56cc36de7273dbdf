import type { SecureStorage } from './secureStorage.types';

// A browser has no protected storage. This one is for development: it keeps values in the clear.
const PREFIX = 'secure:';

export const secureStorage: SecureStorage = {
  get: async (key) => localStorage.getItem(PREFIX + key),
  set: async (key, value) => localStorage.setItem(PREFIX + key, value),
  remove: async (key) => localStorage.removeItem(PREFIX + key),
  watch: (key, listener) =>
    addEventListener('storage', (event) => {
      if (event.key === PREFIX + key) listener(event.newValue);
    }),
};
