import type { CommunityPost } from '@/lib/community/types';
import { clamp } from '@/lib/format/number';

/** The posts with a video, each once. */
export function videosAmong(posts: readonly CommunityPost[]): CommunityPost[] {
  const videos = new Map<number, CommunityPost>();
  for (const post of posts) if (post.videoUrl && !videos.has(post.postId)) videos.set(post.postId, post);
  return [...videos.values()];
}

export interface Position {
  postId: number;
  index: number;
}

/**
 * The list may change while it is watched. The post in view stays in view; if it is removed, the next one takes its
 * place.
 */
export function indexAt(videos: readonly CommunityPost[], { postId, index }: Position): number {
  const found = videos.findIndex((post) => post.postId === postId);
  return found >= 0 ? found : clamp(index, 0, videos.length - 1);
}

/** The page of which at least four fifths are on screen; null between two. */
export function pageInView(offset: number, pageHeight: number): number | null {
  const position = offset / pageHeight;
  return Math.abs(position - Math.round(position)) <= 0.2 ? Math.round(position) : null;
}
