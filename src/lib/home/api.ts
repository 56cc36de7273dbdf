/*
 * Fetches the home feed and carries the likes and replies of reviews to and from the platform.
 * Records in the answers are shaped by the parsers beside it, so callers never handle raw feed
 * items or replies. The scene of a review travels in the query for likes and listings, but in the
 * body for a new reply.
 */
import type { Like } from '@/lib/community/likes';
import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { num, record, records } from '@/lib/read/fields';
import { filled } from '@/lib/venue/searchApi';

import { parseHomeFeedItem, parseReviewReply } from './parse';
import type { HomeFeedQuery } from './types';

/**
 * Without a has_more flag in the reply, hasMore is false, even after a full page.
 */
export async function getHomeFeed({ cityCode, sportTypeId, lat, lon, page, pageSize = 20 }: HomeFeedQuery) {
  const place = filled({ city_code: cityCode, sport_type_id: sportTypeId, lat, lon });
  const query = qs({ tab: 'recommend', ...place, page, page_size: pageSize });
  const reply = record(await http.get(`/v1/platform/home/feed${query}`));
  return {
    items: records(reply.items).map(parseHomeFeedItem),
    hasMore: Boolean(record(reply.page).has_more),
  };
}

/**
 * An empty scene becomes 'stadium' too, which a default parameter would not do.
 */
const sceneField = (scene?: string) => ({ scene: scene || 'stadium' });

/**
 * Both values are the server's own, so the caller need not work out the new count.
 */
export async function toggleReviewLike(reviewId: number, scene?: string): Promise<Like> {
  const query = qs(sceneField(scene));
  const reply = record(
    await http.post(`/v1/platform/community/reviews/${reviewId}/like${query}`, {}, { repeatable: 'by hand' }),
  );
  return { liked: Boolean(reply.liked), likeCount: num(reply.like_count) };
}

export async function listReviewReplies(reviewId: number, scene?: string) {
  const query = qs(sceneField(scene));
  const reply = record(await http.get(`/v1/platform/community/reviews/${reviewId}/replies${query}`));
  return records(reply.items).map(parseReviewReply);
}

/**
 * A replyToId of 0 is sent where no earlier reply is being answered.
 */
export async function createReviewReply(
  reviewId: number,
  content: string,
  { scene, replyToId = 0 }: { scene?: string; replyToId?: number } = {},
) {
  const body = { ...sceneField(scene), content, reply_to_id: replyToId };
  return parseReviewReply(
    record(
      await http.post(`/v1/platform/community/reviews/${reviewId}/replies`, body, { repeatable: 'by hand' }),
    ),
  );
}

export async function deleteReviewReply(replyId: number): Promise<void> {
  await http.del(`/v1/platform/community/review-replies/${replyId}`);
}
