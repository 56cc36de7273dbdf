/*
 * Turns stored posts and comments into the rows sent to the app. Likes, favorites and comments are
 * looked up anew on each call, and a post's row depends on who views it. The numeric status is
 * shared by the full row and the shorter progress reply.
 */
import { dateTimeText } from '../../core/clock.ts';
import { SPORT_NAMES } from '../../core/sports.ts';
import { authorRow } from './memberWire.ts';
import { commentsOn, reactionsTo, type Comment, type Post } from './records.ts';

/**
 * A post in `review` and one that is `stuck` both become 3; only `processing` in `progressReply`
 * tells them apart.
 */
export const statusOf = ({ state }: Post) => ({ published: 1, review: 3, stuck: 3, rejected: 4 })[state];

export function postRow(post: Post, viewerId: number) {
  const likes = reactionsTo(post.id, 'like');
  const favorites = reactionsTo(post.id, 'favorite');
  return {
    post_id: post.id,
    status: statusOf(post),
    title: post.title,
    content: post.content,
    images: post.images,
    cover_image: post.cover,
    video_url: post.videoUrl,
    image_ratio: post.imageRatio,
    topics: post.topics,
    category: post.category,
    sport_type_id: post.sportId,
    sport_name: SPORT_NAMES[post.sportId],
    city_name: post.city,
    location_name: post.placeName,
    author: authorRow(post.authorId),
    liked: likes.some(({ memberId }) => memberId === viewerId),
    favorited: favorites.some(({ memberId }) => memberId === viewerId),
    like_count: likes.length,
    favorite_count: favorites.length,
    comment_count: commentsOn(post.id, viewerId).length,
    view_count: post.views,
    created_at: dateTimeText(post.writtenAt),
  };
}

export const commentRow = ({ id, authorId, content, writtenAt }: Comment) => ({
  comment_id: id,
  author: authorRow(authorId),
  content,
  created_at: dateTimeText(writtenAt),
});

export function progressReply(post: Post) {
  const processing = post.state === 'review';
  // The video status is 2 only while a post with a video is in review. A stuck one gives status 3,
  // `processing` false and video status 0.
  return { status: statusOf(post), processing, video_status: processing && post.videoUrl ? 2 : 0 };
}
