import { sportName } from '@/lib/sports/catalogue';
import { PRESET_TOPICS } from '@/lib/sports/topics';

import type { ComposedNote, PostBody } from '../types';
import type { DraftMediaItem, PostDraft, StoredPostDraft } from './types';

export const NOTE_LIMITS = { images: 9, videoSeconds: 60, title: 40, content: 2000, topic: 20, topics: 8 };

export const newDraftId = () => `${Date.now().toString(36)}-${Math.random().toString(36).slice(2, 12)}`;

export const isWebAddress = (uri: string) => /^https?:\/\//.test(uri);

export const newDraft = (content = '', imageUrl = ''): PostDraft => ({
  title: '',
  content,
  media: imageUrl ? [{ uri: imageUrl, type: 'image', remote: true }] : [],
  topics: [],
  topicInput: '',
  sportId: 1,
  category: 'guide',
  videoCover: null,
  videoCoverUrl: '',
  location: null,
});

export function formOf(stored: StoredPostDraft): PostDraft {
  const { id, updatedAt, videoCoverSourceUri, ...form } = stored;
  return { ...newDraft(), ...form };
}

export const hasDraftContent = ({ title, content, media, topics, topicInput, location }: PostDraft) =>
  [title, content, topicInput].some((text) => text.trim() !== '') ||
  media.length > 0 ||
  topics.length > 0 ||
  !!location;

export const isVideoNote = (media: DraftMediaItem[]) => media[0]?.type === 'video';

export const imagesIn = (media: DraftMediaItem[]) => media.filter((item) => item.type === 'image');

export const NO_COVER = { videoCover: null, videoCoverUrl: '' };

/** Undefined for a file that only this device has. */
export const publicUrlOf = (item: DraftMediaItem) => item.url || (item.remote ? item.uri : undefined);

export const cleanTopic = (typed: string) => typed.trim().replace(/^[#＃]/, '');

export const withTopics = (chosen: string[], more: string[]) =>
  [...new Set([...chosen, ...more.filter(Boolean)])].slice(0, NOTE_LIMITS.topics);

/** `created` is what was typed, unless it is a preset itself. */
export function topicSuggestions(chosen: string[], typed: string) {
  const word = cleanTopic(typed);
  const hasRoom = chosen.length < NOTE_LIMITS.topics;
  const presets = PRESET_TOPICS.filter((topic) => hasRoom && !chosen.includes(topic) && topic.includes(word));
  return { presets, created: presets.length > 0 && !PRESET_TOPICS.includes(word) ? word : '' };
}

/** A title that the member typed stays. */
export const composedChanges = (draft: PostDraft, note: ComposedNote): Partial<PostDraft> => ({
  title: draft.title.trim() || !note.title ? draft.title : note.title,
  content: note.content || draft.content,
  topics: withTopics(draft.topics, note.topics),
});

export function validateNote({ media, title, content }: PostDraft): string | null {
  if (media.length === 0) return '请先添加图片或视频';
  return title.trim() || content.trim() ? null : '写点什么再发布吧';
}

/** `urls` are those of the media, in their order. */
export function postBody(draft: PostDraft, urls: string[], videoCoverUrl: string): PostBody {
  const { media, location } = draft;
  const [firstUrl = ''] = urls;
  const isVideo = isVideoNote(media);
  return {
    title: draft.title.trim(),
    content: draft.content.trim(),
    images: isVideo ? [] : urls,
    cover_image: isVideo ? videoCoverUrl : firstUrl,
    video_url: isVideo ? firstUrl : '',
    video_duration_seconds: isVideo ? (media[0]?.durationSec ?? 0) : undefined,
    sport_type_id: draft.sportId,
    sport_name: sportName(draft.sportId),
    category: draft.category,
    topics: draft.topics,
    location_name: location?.name ?? '',
    city_code: location?.cityCode ?? '',
    city_name: location?.cityName ?? '',
    lat: location?.lat,
    lon: location?.lon,
  };
}

export function publishResult(status: number): { title: string; message: string } {
  if (status === 4) return { title: '未通过审核', message: '内容未通过审核，可在“我的发布”查看或撤回。' };
  if (status !== 3) return { title: '发布成功', message: '你的笔记已发布' };
  return { title: '已提交审核', message: '审核通过后会在发现页展示，可在“我的发布”查看进度或撤回。' };
}
