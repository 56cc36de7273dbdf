import { keptFiles } from '@/lib/device/keptFiles';
import { keyValueStore } from '@/lib/device/storage';
import { inTurn } from '@/lib/load/inTurn';
import { record } from '@/lib/read/fields';

import { createDraftMedia } from './draftMedia';
import type { DraftEnvelope, DraftMediaAdapter, PostDraft, StoredPostDraft } from './types';

const MAX_DRAFTS = 50;

function keyOf(owner: number): string {
  if (!Number.isSafeInteger(owner) || owner <= 0) throw new Error('请先登录后使用草稿箱');
  return `community-drafts:v1:${owner}`;
}

// A draft's id becomes the name of its folder.
function checkId(id: string): void {
  if (!/^[a-z0-9-]{1,80}$/.test(id)) throw new Error('草稿编号无效');
}

function isDraft(value: unknown): value is StoredPostDraft {
  const { id, title, content, media, topics } = record(value);
  return (
    [id, title, content].every((field) => typeof field === 'string') && [media, topics].every(Array.isArray)
  );
}

/** Every operation reads first, so drafts that cannot be read are never written over. */
export function createPostDraftStore(
  storage: Pick<typeof keyValueStore, 'get' | 'set' | 'remove'>,
  media: DraftMediaAdapter,
) {
  const turn = inTurn();

  async function read(owner: number): Promise<StoredPostDraft[]> {
    const stored = await storage.get(keyOf(owner));
    if (stored === null) return [];
    const { version, items } = record(JSON.parse(stored));
    if (version !== 1 || !Array.isArray(items) || !items.every(isDraft)) {
      throw new Error('草稿数据无法读取，请勿清除应用数据');
    }
    for (const { id } of items) checkId(id);
    return items;
  }

  async function find(owner: number, id: string) {
    checkId(id);
    const items = await read(owner);
    return { found: items.find((item) => item.id === id), others: items.filter((item) => item.id !== id) };
  }

  const write = (owner: number, items: StoredPostDraft[]) =>
    storage.set(keyOf(owner), JSON.stringify({ version: 1, items } satisfies DraftEnvelope));

  return {
    list: (owner: number) =>
      turn(async () => {
        const newestFirst = (await read(owner)).sort((a, b) => b.updatedAt - a.updatedAt);
        return Promise.all(newestFirst.map((item) => media.restore(owner, item)));
      }),

    get: (owner: number, id: string) =>
      turn(async () => {
        const { found } = await find(owner, id);
        if (!found) throw new Error('草稿不存在或已删除');
        return media.restore(owner, found);
      }),

    /** Saves the draft as it is now, however long the save waits for its turn. */
    save(owner: number, id: string, draft: PostDraft) {
      const copy: PostDraft = JSON.parse(JSON.stringify(draft));
      return turn(async () => {
        const { found, others } = await find(owner, id);
        if (!found && others.length >= MAX_DRAFTS) {
          throw new Error(`草稿箱已满（${MAX_DRAFTS}篇），请先删除不需要的草稿`);
        }
        const saved = { ...(await media.persist(owner, id, copy, found)), id, updatedAt: Date.now() };
        await write(owner, [saved, ...others]);
        return media.restore(owner, saved);
      });
    },

    remove: (owner: number, id: string) =>
      turn(async () => {
        await write(owner, (await find(owner, id)).others);
        await media.remove(owner, id).catch(() => {});
      }),

    /** For an account that is closed for good. Drafts that cannot be read go too. */
    removeAll: (owner: number) =>
      turn(async () => {
        await Promise.all([storage.remove(keyOf(owner)), media.removeAll(owner)]);
      }),
  };
}

/** Drafts outlast a sign-out: each member has a key and a folder of their own. */
export const postDrafts = createPostDraftStore(keyValueStore, createDraftMedia(keptFiles));
