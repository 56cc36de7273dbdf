import { Directory, File, Paths } from 'expo-file-system';

import type { Folder, KeptFiles } from './keptFiles.types';
import { notStored } from './storage';

const directoryOf = (folder: Folder) => new Directory(Paths.document, ...folder);

export const keptFiles: KeptFiles = {
  has: async (folder, name) => new File(directoryOf(folder), name).exists,

  async copyInto(folder, name, sourceUri) {
    const source = new File(sourceUri);
    if (!source.exists) return false;
    const directory = directoryOf(folder);
    directory.create({ intermediates: true, idempotent: true });
    await source.copy(new File(directory, name)).catch(notStored);
    return true;
  },

  locate: async (folder, name) => new File(directoryOf(folder), name).uri,

  nameAt(folder, uri) {
    const prefix = directoryOf(folder).uri.replace(/\/?$/, '/');
    return uri.startsWith(prefix) ? uri.slice(prefix.length) : null;
  },

  async removeFolder(folder) {
    const directory = directoryOf(folder);
    if (directory.exists) directory.delete();
  },
};
