/*
 * Copies the pictures, videos and cover of a draft into the app's own folder when it is saved, and
 * turns the stored references back into usable addresses when it is opened. Web addresses are kept
 * as they are and never copied. Saving again reuses files from the save before, which is why each
 * stored item also remembers the source it was made from.
 */
import type { Folder, KeptFiles } from '@/lib/device/keptFiles.types';

import { isWebAddress, newDraftId, publicUrlOf } from './rules';
import type { DraftMediaAdapter, DraftMediaItem } from './types';

/**
 * Lower case only and without slashes, so a new name must keep to these characters or it will be
 * read back as an ordinary address.
 */
const REFERENCE = /^draft:([a-z0-9.-]+)$/;

/**
 * One folder for each owner with one for each draft inside, so a single removal can clear either.
 */
const folderOfAll = (owner: number): Folder => ['community-drafts', String(owner)];
const folderOf = (owner: number, id: string): Folder => [...folderOfAll(owner), id];

/**
 * "IMG_1.JPG" gives "jpg"; an address without a plain ending gives "bin".
 */
const extensionOf = (uri: string) => /\.([a-z0-9]{1,8})$/i.exec(uri)?.[1]?.toLowerCase() ?? 'bin';

/** Keeps a draft's files in a folder of its own. They are stored by name alone, since the app's folder may move. */
export function createDraftMedia(files: KeptFiles): DraftMediaAdapter {
  /** `earlier` is what the last save made of the same source. */
  async function referenceTo(folder: Folder, source: string, earlier?: string | null): Promise<string> {
    // Tries the copy from the last save, then a file that already lies in this folder, as after a
    // restore. An empty name does not match the pattern and is skipped.
    for (const reference of [earlier ?? '', `draft:${files.nameAt(folder, source) ?? ''}`]) {
      const name = REFERENCE.exec(reference)?.[1];
      // The file itself is checked too, since a reference may outlast it.
      if (name && (await files.has(folder, name))) return reference;
    }
    const name = `${newDraftId()}.${extensionOf(source)}`;
    // A failed copy rejects the whole save, so no draft is stored that points to a missing file.
    if (await files.copyInto(folder, name, source)) return `draft:${name}`;
    throw new Error('图片或视频已失效，请重新选择后保存草稿');
  }

  async function addressOf(folder: Folder, uri: string): Promise<string> {
    const name = REFERENCE.exec(uri)?.[1];
    // Anything that is not a reference, such as a web address, passes through unchanged.
    return name ? files.locate(folder, name) : uri;
  }

  return {
    async persist(owner, id, draft, previous) {
      const folder = folderOf(owner, id);
      const media: DraftMediaItem[] = [];
      for (const item of draft.media) {
        const url = publicUrlOf(item);
        if (url && isWebAddress(url)) {
          // An uploaded item needs no local source, so the old one is cleared.
          media.push({ ...item, uri: url, remote: true, sourceUri: undefined });
        } else {
          // Matched by source and not by position, so reordering the media still finds the earlier
          // copies.
          const earlier = previous?.media.find(({ sourceUri }) => sourceUri === item.uri);
          media.push({
            ...item,
            uri: await referenceTo(folder, item.uri, earlier?.uri),
            sourceUri: item.uri,
          });
        }
      }

      const cover = draft.videoCover;
      // The earlier copy serves only while the cover is the same; a new cover gets its own file.
      const earlierCover = previous?.videoCoverSourceUri === cover ? previous?.videoCover : null;
      const videoCover =
        cover && !isWebAddress(cover) ? await referenceTo(folder, cover, earlierCover) : cover;
      // The source is kept beside the reference, for the next save to compare with.
      return { ...draft, media, videoCover, videoCoverSourceUri: cover || undefined };
    },

    async restore(owner, stored) {
      const folder = folderOf(owner, stored.id);
      const media = stored.media.map(async (item) => ({ ...item, uri: await addressOf(folder, item.uri) }));
      return {
        ...stored,
        media: await Promise.all(media),
        videoCover: stored.videoCover ? await addressOf(folder, stored.videoCover) : null,
      };
    },

    remove: (owner, id) => files.removeFolder(folderOf(owner, id)),
    removeAll: (owner) => files.removeFolder(folderOfAll(owner)),
  };
}
