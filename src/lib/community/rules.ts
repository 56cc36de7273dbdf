import { formatCount } from '@/lib/format/display';
import { colors } from '@/lib/theme/tokens';

import type { CommunityMember, CommunityPost, PostProgress, Reaction, ReactionKind } from './types';

export const postTitle = (post: CommunityPost) => post.title || post.content || '运动笔记';

export const isPublished = (post: CommunityPost) => post.status === 1;

export const postHref = ({ postId, videoUrl }: CommunityPost) =>
  videoUrl ? `/video?postId=${postId}` : `/post?id=${postId}`;

/** From its author's page: what is not public yet is followed in "我的发布", and videos stay among the author's. */
export function memberPostHref(post: CommunityPost, memberId: number): string {
  if (!isPublished(post)) return '/my-posts';
  return post.videoUrl ? `${postHref(post)}&authorId=${memberId}` : postHref(post);
}

export const postPictures = ({ images, coverImage }: CommunityPost) =>
  images.length > 0 || !coverImage ? images : [coverImage];

/** Follows the picture on show, within bounds. `ratio` is its width over its height. */
export const pagerHeight = (width: number, ratio = 1) =>
  Math.min(Math.max(width / ratio, 0.6 * width), 1.5 * width);

export const commentsTitle = (count: number) => `共 ${formatCount(count)} 条评论`;

export const withFollowFlipped = (member: CommunityMember): CommunityMember => ({
  ...member,
  followed: !member.followed,
  followerCount: member.followerCount + (member.followed ? -1 : 1),
});

export const reactionOf = (post: CommunityPost, kind: ReactionKind): Reaction =>
  kind === 'like'
    ? { active: post.liked, count: post.likeCount }
    : { active: post.favorited, count: post.favoriteCount };

export const flipped = ({ active, count }: Reaction): Reaction => ({
  active: !active,
  count: count + (active ? -1 : 1),
});

export const reactionFields = (kind: ReactionKind, { active, count }: Reaction): Partial<CommunityPost> =>
  kind === 'like' ? { liked: active, likeCount: count } : { favorited: active, favoriteCount: count };

export const withChanges = (posts: CommunityPost[], postId: number, changes: Partial<CommunityPost>) =>
  posts.map((post) => (post.postId === postId ? { ...post, ...changes } : post));

const OWN_POST_STATUS: Record<number, { text: string; tint: string }> = {
  1: { text: '已发布', tint: colors.teal },
  3: { text: '审核中', tint: colors.amber },
  4: { text: '未通过审核', tint: colors.accent },
};

export const ownPostStatus = (status: number) =>
  OWN_POST_STATUS[status] ?? { text: '不可用', tint: colors.inkTertiary };

export function postProgressText({ status, processing, videoStatus }: PostProgress): string {
  if (status !== 3) return ownPostStatus(status).text;
  if (!processing) return '视频处理失败，可撤回后重新上传';
  return videoStatus === 1 || videoStatus === 2 ? '视频处理中，通过审核后会发布' : '审核中，尚未公开';
}

/** As a guest sees it. */
export const withoutMarks = (post: CommunityPost): CommunityPost => ({
  ...post,
  liked: false,
  favorited: false,
});
