import { keyValueStore, storage } from '@/lib/device/storage';
import { inTurn } from '@/lib/load/inTurn';

/** What the app holds of one owner, in memory and on the device, and forgets in one go. */
export function belongingsOf(owner: string) {
  const forgetters = new Set<() => unknown>();
  // Each stored key has a tag beside it, so that it is found even if its code is not loaded in this run.
  const tag = `owned_by_${owner}:`;
  const inStorage = inTurn();

  const write = (key: string, save: () => Promise<void>) =>
    inStorage(() => keyValueStore.set(tag + key, '1').then(save, () => {}));

  async function remove(key: string) {
    await keyValueStore.remove(key);
    await keyValueStore.remove(tag + key);
  }

  async function removeAll() {
    const tags = (await keyValueStore.keys()).filter((key) => key.startsWith(tag));
    await Promise.allSettled(tags.map((key) => remove(key.slice(tag.length))));
  }

  return {
    onForget: (forget: () => unknown): void => void forgetters.add(forget),

    storage: {
      getText: (key: string) => inStorage(() => storage.getText(key)),
      getJson: (key: string) => inStorage(() => storage.getJson(key)),
      setText: (key: string, value: string) => write(key, () => storage.setText(key, value)),
      setJson: (key: string, value: unknown) => write(key, () => storage.setJson(key, value)),
      remove: (key: string) => inStorage(() => remove(key)).catch(() => {}),
    },

    /** Memory is empty when this returns, the device when it settles. One failure stops nothing else. */
    async forget(): Promise<void> {
      const inMemory = [...forgetters].map(async (forget) => forget());
      await Promise.allSettled([...inMemory, inStorage(removeAll)]);
    },
  };
}
