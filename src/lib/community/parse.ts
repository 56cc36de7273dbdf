import { leadingNumber, record, strictFlag, text, texts, type Raw } from '@/lib/read/fields';

import type { CommunityPost, PostComment, RoleType } from './types';

const UPRIGHT = 0.75;
const WIDE = 4 / 3;

const PROCESSED = 'x-oss-process=';
const SNAPSHOT = `${PROCESSED}video/snapshot`;

/** Without a cover of its own, a video shows its first frame, which the file store cuts out and turns upright. */
function videoCover(ownCover: string, videoUrl: string): string {
  const cover = ownCover.trim();
  if (cover) return cover.includes(SNAPSHOT) && !cover.includes('ar_') ? `${cover},ar_auto` : cover;
  const video = videoUrl.trim();
  if (!video || video.includes(PROCESSED)) return video;
  return `${video}${video.includes('?') ? '&' : '?'}${SNAPSHOT},t_0,f_jpg,w_750,ar_auto`;
}

const ROLE_TYPES: Record<string, RoleType> = {
  star: 'star',
  talent: 'talent',
  influencer: 'talent',
  creator: 'talent',
  coach: 'coach',
  caddie: 'caddie',
};

function roleLabel(author: Raw, roleType: RoleType): string {
  const label = text(author.identity_label);
  if (/明星|达人/.test(label)) return label;
  if (strictFlag(author.is_certified_talent) || strictFlag(author.is_verified_talent)) return '认证达人';
  if (strictFlag(author.is_certified_coach)) return '认证教练';
  if (strictFlag(author.is_certified_caddie)) return '认证球童';
  if (roleType === 'star') return '认证明星';
  return roleType === 'talent' ? '认证达人' : '';
}

/** `imageRatio` is height over width. A post without one gets a stable shape from its id. */
function aspectRatio(imageRatio: number, postId: number, isVideo: boolean): number {
  if (imageRatio > 0) return imageRatio >= 1 ? UPRIGHT : WIDE;
  return isVideo || postId % 3 !== 0 ? UPRIGHT : WIDE;
}

export function parsePost(value: unknown): CommunityPost {
  const raw = record(value);
  const author = record(raw.author);
  const postId = leadingNumber(raw.post_id, leadingNumber(raw.id));
  const images = texts(raw.images);
  const cover = text(raw.cover_image) || (images[0] ?? '');
  const videoUrl = text(raw.video_url);
  const authorRoleType = ROLE_TYPES[text(author.identity_type, text(author.role_type))] ?? 'user';
  return {
    postId,
    status: leadingNumber(raw.status, 1),
    title: text(raw.title),
    content: text(raw.content),
    coverImage: videoUrl ? videoCover(cover, videoUrl) : cover,
    images: images.length > 0 ? images : texts([cover]),
    videoUrl,
    topics: texts(raw.topics),
    category: text(raw.category),
    sportTypeId: leadingNumber(raw.sport_type_id),
    sportName: text(raw.sport_name),
    cityName: text(raw.city_name),
    locationName: text(raw.location_name),
    authorId: leadingNumber(author.member_id),
    authorName: text(author.nickname, '用户'),
    authorAvatar: text(author.avatar),
    authorRoleType,
    authorRoleLabel: roleLabel(author, authorRoleType),
    liked: strictFlag(raw.liked),
    favorited: strictFlag(raw.favorited),
    likeCount: leadingNumber(raw.like_count),
    favoriteCount: leadingNumber(raw.favorite_count),
    commentCount: leadingNumber(raw.comment_count),
    viewCount: leadingNumber(raw.view_count),
    createdAt: text(raw.created_at),
    aspectRatio: aspectRatio(leadingNumber(raw.image_ratio), postId, videoUrl !== ''),
  };
}

export function parseComment(value: unknown): PostComment {
  const raw = record(value);
  const author = record(raw.author);
  return {
    commentId: leadingNumber(raw.comment_id),
    authorId: leadingNumber(author.member_id),
    authorName: text(author.nickname, '用户'),
    authorAvatar: text(author.avatar),
    content: text(raw.content),
    createdAt: text(raw.created_at),
  };
}
