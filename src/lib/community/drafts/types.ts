import type { PostLocation } from '@/lib/location/types';

export interface DraftMediaItem {
  uri: string;
  type: 'image' | 'video';
  /** `uri` is a URL, and was never copied. */
  remote?: true;
  /** Its public address, once it has been uploaded. */
  url?: string;
  durationSec?: number;
  /** Where the editor had it when it was copied. */
  sourceUri?: string;
}

/** A note as the editor holds it. */
export interface PostDraft {
  title: string;
  content: string;
  /** Up to nine images, or one video. */
  media: DraftMediaItem[];
  topics: string[];
  /** What is left unfinished in the topic input. */
  topicInput: string;
  sportId: number;
  category: string;
  videoCover?: string | null;
  /** The cover's public address, once it has been uploaded. */
  videoCoverUrl: string;
  location: PostLocation | null;
}

/** In storage its files are references; the store hands it out with their addresses. */
export interface StoredPostDraft extends PostDraft {
  id: string;
  updatedAt: number;
  /** Where the editor had the cover at the last save. */
  videoCoverSourceUri?: string;
}

export interface DraftEnvelope {
  version: 1;
  items: StoredPostDraft[];
}

export interface DraftMediaAdapter {
  /** Copies every local file into the draft's folder, and answers the fields to store. */
  persist(
    owner: number,
    id: string,
    draft: PostDraft,
    previous?: StoredPostDraft,
  ): Promise<Omit<StoredPostDraft, 'id' | 'updatedAt'>>;
  restore(owner: number, stored: StoredPostDraft): Promise<StoredPostDraft>;
  remove(owner: number, id: string): Promise<void>;
  removeAll(owner: number): Promise<void>;
}
