// A browser has no folder for the app, and a `blob:` address dies with its page. The files lie in
// IndexedDB under their paths, and get an address anew in each run.

import type { Folder, KeptFiles } from './keptFiles.types';
import { notStored } from './storage';

const FILES = 'files';

const prefixOf = (folder: Folder) => `${folder.join('/')}/`;

const addresses = new Map<string, string>();

function openDatabase(): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const opening = indexedDB.open('kept-files');
    opening.onupgradeneeded = () => opening.result.createObjectStore(FILES);
    opening.onsuccess = () => resolve(opening.result);
    opening.onerror = () => reject(opening.error);
  });
}

/** Waits for the whole transaction and not just the request, since a full disk fails only the transaction. */
async function inStore<T>(
  mode: IDBTransactionMode,
  ask: (files: IDBObjectStore) => IDBRequest<T>,
): Promise<T> {
  const database = await openDatabase();
  return new Promise<T>((resolve, reject) => {
    const transaction = database.transaction(FILES, mode);
    const request = ask(transaction.objectStore(FILES));
    transaction.oncomplete = () => resolve(request.result);
    transaction.onabort = () => reject(transaction.error);
  }).finally(() => database.close());
}

export const keptFiles: KeptFiles = {
  has: async (folder, name) =>
    (await inStore('readonly', (files) => files.count(prefixOf(folder) + name))) > 0,

  async copyInto(folder, name, sourceUri) {
    const blob = await fetch(sourceUri)
      .then((reply) => reply.blob())
      .catch(() => null);
    if (blob) {
      await inStore('readwrite', (files) => files.put(blob, prefixOf(folder) + name)).catch(notStored);
    }
    return blob !== null;
  },

  async locate(folder, name) {
    const path = prefixOf(folder) + name;
    const known = addresses.get(path);
    if (known) return known;
    const blob = await inStore<Blob | undefined>('readonly', (files) => files.get(path));
    const address = URL.createObjectURL(blob ?? new Blob());
    if (!blob) URL.revokeObjectURL(address);
    addresses.set(path, address);
    return address;
  },

  nameAt(folder, uri) {
    const prefix = prefixOf(folder);
    const [path] = [...addresses].find(([, address]) => address === uri) ?? [];
    return path?.startsWith(prefix) ? path.slice(prefix.length) : null;
  },

  async removeFolder(folder) {
    const prefix = prefixOf(folder);
    await inStore('readwrite', (files) => files.delete(IDBKeyRange.bound(prefix, `${prefix}\uffff`)));
    for (const [path, address] of addresses) {
      if (!path.startsWith(prefix)) continue;
      URL.revokeObjectURL(address);
      addresses.delete(path);
    }
  },
};
