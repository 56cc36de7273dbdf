import type { OpenLocalFile } from './localFile.types';

/** What a browser picks or records has a `blob:` or `data:` address. */
export const openLocalFile: OpenLocalFile = async (uri) => {
  if (!/^(blob|data):/.test(uri)) return null;
  try {
    const blob = await (await fetch(uri)).blob();
    const { type, size } = blob;
    return { type, size, appendTo: (form, field, fileName) => form.append(field, blob, fileName) };
  } catch {
    return null;
  }
};
