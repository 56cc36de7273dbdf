/*
 * Opens a post's author or shares the post.
 */
import { router } from 'expo-router';

import { postPictures } from '@/lib/community/rules';
import type { CommunityPost } from '@/lib/community/types';
import { sharePost } from '@/lib/share/shares';

/**
 * An id of 0 or below opens nothing.
 */
export function openAuthor({ authorId }: CommunityPost): void {
  if (authorId > 0) router.push(`/member/${authorId}`);
}

export function share(post: CommunityPost): void {
  // The cover counts only alongside a video; otherwise the first picture is used.
  const { postId, title, content, videoUrl, coverImage } = post;
  sharePost({ postId, title, content, coverUrl: (videoUrl && coverImage) || postPictures(post)[0] });
}
