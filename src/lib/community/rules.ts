import type { CommunityMember, CommunityPost, Reaction, ReactionKind } from './types';

export const isPublished = (post: CommunityPost) => post.status === 1;

export const postHref = ({ postId, videoUrl }: CommunityPost) =>
  videoUrl ? `/video?postId=${postId}` : `/post?id=${postId}`;

/** Where a post on its author's page leads: if it is not public yet, to "我的发布"; a video, to the author's videos. */
export function memberPostHref(post: CommunityPost, memberId: number): string {
  if (!isPublished(post)) return '/my-posts';
  return post.videoUrl ? `${postHref(post)}&authorId=${memberId}` : postHref(post);
}

export const postPictures = ({ images, coverImage }: CommunityPost) =>
  images.length > 0 || !coverImage ? images : [coverImage];

/** As high as the shown picture needs, within bounds. `ratio` is the picture's width over its height. */
export const pagerHeight = (width: number, ratio = 1) =>
  Math.min(Math.max(width / ratio, 0.6 * width), 1.5 * width);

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

/** As a guest sees it. */
export const withoutMarks = (post: CommunityPost): CommunityPost => ({
  ...post,
  liked: false,
  favorited: false,
});
