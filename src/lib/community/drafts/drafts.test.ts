import type { KeptFiles } from '@/lib/device/keptFiles.types';

import { createDraftMedia } from './draftMedia';
import { composedChanges, formOf, newDraft, postBody, topicSuggestions } from './rules';
import { createPostDraftStore } from './store';
import type { PostDraft } from './types';

const OWNER = 7;
const KEY = 'community-drafts:v1:7';
const FOLDER = 'community-drafts/7/a/';

/** A device with these files in its gallery. */
function device(...gallery: string[]) {
  const disk = new Set(gallery);
  const values = new Map<string, string>();
  const path = (folder: readonly string[], name = '') => `${folder.join('/')}/${name}`;
  const files: KeptFiles = {
    has: async (folder, name) => disk.has(path(folder, name)),
    copyInto: async (folder, name, source) => disk.has(source) && !!disk.add(path(folder, name)),
    locate: async (folder, name) => path(folder, name),
    nameAt: (folder, uri) => (uri.startsWith(path(folder)) ? uri.slice(path(folder).length) : null),
    removeFolder: async (folder) =>
      disk.forEach((file) => file.startsWith(path(folder)) && disk.delete(file)),
  };
  const drafts = createPostDraftStore(
    {
      get: async (key) => values.get(key) ?? null,
      set: async (key, value) => void values.set(key, value),
      remove: async (key) => void values.delete(key),
    },
    createDraftMedia(files),
  );
  return { drafts, disk, values, copies: () => [...disk].filter((file) => file.startsWith(FOLDER)) };
}

const VIDEO_NOTE: PostDraft = {
  ...newDraft(' 夜场 '),
  media: [{ uri: 'gallery/clip.MOV', type: 'video', durationSec: 8 }],
  videoCover: 'gallery/cover?size=2',
};

test('a picked file is copied once, outlives its source, and goes with its draft', async () => {
  const { drafts, disk, values, copies } = device('gallery/clip.MOV', 'gallery/cover?size=2');
  await drafts.save(OWNER, 'a', VIDEO_NOTE);
  await drafts.save(OWNER, 'a', VIDEO_NOTE);
  disk.delete('gallery/clip.MOV');
  const reopened = await drafts.save(OWNER, 'a', formOf(await drafts.get(OWNER, 'a')));

  expect(copies()).toEqual([expect.stringMatching(/\.mov$/), expect.stringMatching(/\.bin$/)]);
  expect([reopened.media[0]?.uri, reopened.videoCover]).toEqual(copies());
  expect(JSON.parse(values.get(KEY) ?? '').items[0].media[0].uri).toMatch(/^draft:[a-z0-9-]+\.mov$/);
  expect(await drafts.list(OWNER + 1)).toEqual([]);

  await drafts.remove(OWNER, 'a');
  expect([await drafts.list(OWNER), copies()]).toEqual([[], []]);
});

test('saves go in turn, each as it was at its call, and a failed one changes and holds up nothing', async () => {
  const { drafts } = device();
  const uploaded = { uri: 'gallery/gone.jpg', type: 'image', url: 'https://files/1.jpg' } as const;
  const draft = { ...newDraft('一'), media: [uploaded] };
  const saves = [
    drafts.save(OWNER, 'a', draft),
    drafts.save(OWNER, 'a', VIDEO_NOTE),
    drafts.save(OWNER, 'b', draft),
  ];
  draft.content = '二';

  expect((await Promise.allSettled(saves)).map(({ status }) => status)).toEqual([
    'fulfilled',
    'rejected',
    'fulfilled',
  ]);
  await expect(saves[1]).rejects.toThrow('图片或视频已失效');
  const kept = { content: '一', media: [{ uri: uploaded.url, remote: true }] };
  expect(await drafts.list(OWNER)).toMatchObject([
    { ...kept, id: 'b' },
    { ...kept, id: 'a' },
  ]);
});

test('a full box takes no new draft, but a change to an old one', async () => {
  const { drafts } = device();
  for (let n = 0; n < 50; n += 1) await drafts.save(OWNER, `d${n}`, newDraft('一'));
  await expect(drafts.save(OWNER, 'new', newDraft('一'))).rejects.toThrow('草稿箱已满（50篇）');
  await drafts.save(OWNER, 'd0', newDraft('二'));
  expect((await drafts.list(OWNER))[0]).toMatchObject({ id: 'd0', content: '二' });
});

test.each([
  ['{"version":2,"items":[]}', OWNER, 'a', '草稿数据无法读取'],
  ['{"version":1,"items":[{"id":"a"}]}', OWNER, 'a', '草稿数据无法读取'],
  [JSON.stringify({ version: 1, items: [{ ...newDraft(), id: '../b' }] }), OWNER, 'a', '草稿编号无效'],
  ['{"version":1,"items":[]}', OWNER, '../a', '草稿编号无效'],
  ['{"version":1,"items":[]}', 0, 'a', '请先登录'],
])('%s is left alone by member %i with draft %s', async (stored, owner, id, message) => {
  const { drafts, values } = device();
  values.set(KEY, stored);
  await expect(drafts.save(owner, id, newDraft('一'))).rejects.toThrow(message);
  await expect(drafts.remove(owner, id)).rejects.toThrow(message);
  expect([...values]).toEqual([[KEY, stored]]);
});

test.each([
  [[], ' ＃网', { created: '网', presets: ['网球'] }],
  [[], '网球', { created: '', presets: ['网球'] }],
  [['网球'], '网', { created: '', presets: [] }],
  [[...'一二三四五六七八'], '', { created: '', presets: [] }],
])('with the topics %j, "%s" suggests %j', (chosen, typed, suggested) => {
  expect(topicSuggestions(chosen, typed)).toEqual(suggested);
});

test("the writing help keeps the member's title, and stops at eight topics", () => {
  const draft = { ...newDraft('原文'), title: '我的', topics: [...'一二三四五六七'] };
  expect(composedChanges(draft, { title: '它的', content: '', topics: [...'一八九'] })).toEqual({
    title: '我的',
    content: '原文',
    topics: [...'一二三四五六七八'],
  });
});

test('a video note sends no images, and a cover only if one was chosen', () => {
  expect(postBody(VIDEO_NOTE, ['https://files/1.mp4'], '')).toMatchObject({
    content: '夜场',
    images: [],
    cover_image: '',
    video_url: 'https://files/1.mp4',
    video_duration_seconds: 8,
  });
});
