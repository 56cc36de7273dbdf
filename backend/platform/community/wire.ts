import { dateTimeText } from '../../core/clock.ts';
import { SPORT_NAMES } from '../../core/stores.ts';
import { authorRow } from './memberWire.ts';
import { reactionsTo, type Post } from './records.ts';

export function postRow(post: Post, viewerId: number) {
  const likes = reactionsTo(post.id, 'like');
  const favorites = reactionsTo(post.id, 'favorite');
  return {
    post_id: post.id,
    title: post.title,
    content: post.content,
    images: post.images,
    image_ratio: post.imageRatio,
    category: post.category,
    sport_type_id: post.sportId,
    sport_name: SPORT_NAMES[post.sportId],
    city_name: post.city,
    author: authorRow(post.authorId),
    liked: likes.some(({ memberId }) => memberId === viewerId),
    favorited: favorites.some(({ memberId }) => memberId === viewerId),
    like_count: likes.length,
    favorite_count: favorites.length,
    created_at: dateTimeText(post.writtenAt),
  };
}
