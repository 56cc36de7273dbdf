import type { CommunityPost } from './types';

export const postTitle = (post: CommunityPost) => post.title || post.content || '运动笔记';

export const withLikeFlipped = (post: CommunityPost): CommunityPost => ({
  ...post,
  liked: !post.liked,
  likeCount: post.likeCount + (post.liked ? -1 : 1),
});
