/*
 * Shapes raw home feed items and review replies into the objects that the cards and screens use.
 * An item may carry a nested review or post, and both share one reader for author, text, pictures
 * and likes. Fields are renamed and given fallbacks here, so later code need not check the raw
 * reply.
 */
import { isRecord, list, num, record, text, texts, type Raw } from '@/lib/read/fields';

import type { FeedPost, FeedReview, HomeFeedItem, ReviewReply } from './types';

const NAMELESS = '球友';

const parseWriting = (raw: Raw) => ({
  authorName: text(raw.author_name, NAMELESS),
  authorAvatar: text(raw.author_avatar),
  content: text(raw.content),
  images: texts(raw.images),
  likeCount: num(raw.like_count),
  createdAt: text(raw.created_at),
});

/**
 * A review's own id arrives as plain id, whereas a post's arrives as post_id.
 */
const parseFeedReview = (raw: Raw): FeedReview => ({
  ...parseWriting(raw),
  reviewId: num(raw.id),
  scene: text(raw.scene),
  targetId: num(raw.target_id),
  targetName: text(raw.target_name),
  authorMemberId: num(raw.author_member_id),
  isAnonymous: Boolean(raw.is_anonymous),
  ratingScore: num(raw.rating_score),
  likedByMe: Boolean(raw.liked_by_me),
  replyCount: num(raw.reply_count),
});

const parseFeedPost = (raw: Raw): FeedPost => ({
  ...parseWriting(raw),
  postId: num(raw.post_id),
  authorId: num(raw.author_id),
  videoUrl: text(raw.video_url),
  commentCount: num(raw.comment_count),
  locationName: text(raw.location_name),
});

/**
 * The ratio uses || so that 0 also becomes 1.2, while the price uses ?? so that a price of 0 is
 * not replaced by min_price. The nested records are read whatever the type says; postOf and
 * reviewOf match them to it later.
 */
export const parseHomeFeedItem = (raw: Raw): HomeFeedItem => ({
  id: num(raw.id),
  type: text(raw.type),
  title: text(raw.title),
  coverImage: text(raw.cover_image),
  imageRatio: num(raw.image_ratio) || 1.2,
  stadiumId: num(raw.stadium_id),
  stadiumName: text(raw.stadium_name),
  address: text(raw.address),
  sportType: text(raw.sport_type),
  ratingScore: num(raw.rating_score),
  reviewCount: num(raw.review_count),
  distance: num(raw.distance),
  price: num(raw.price ?? raw.min_price),
  date: text(raw.date),
  startTime: text(raw.start_time),
  endTime: text(raw.end_time),
  surplusCount: num(raw.surplus_count),
  spaceCount: num(raw.space_count),
  currentCount: num(raw.current_count),
  maxCount: num(raw.max_count),
  tags: list(raw.tags).filter((tag) => typeof tag === 'string'),
  link: text(raw.link),
  comment: isRecord(raw.comment) ? parseFeedReview(raw.comment) : undefined,
  post: isRecord(raw.post) ? parseFeedPost(raw.post) : undefined,
});

/**
 * The author is a nested record here, not the flat author_ fields of reviews and posts.
 */
export function parseReviewReply(raw: Raw): ReviewReply {
  const author = record(raw.author);
  return {
    replyId: num(raw.reply_id),
    authorId: num(author.member_id),
    authorName: text(author.nickname, NAMELESS),
    authorAvatar: text(author.avatar),
    replyToName: text(raw.reply_to_name),
    content: text(raw.content),
    createdAt: text(raw.created_at),
    isMine: Boolean(raw.is_mine),
  };
}
