/*
 * Carries the community's traffic with the backend: reading feeds and posts, reacting, commenting,
 * publishing, deleting, reporting and having a note composed. Every list of posts passes through
 * one page parser, and single posts and comments use the parsers they share with it. Each write
 * states how it may be repeated, or where the member can look for the result, because sending some
 * of them twice would do something different from sending them once.
 */
import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { isRefusal } from '@/lib/http/refusal';
import { LONG_WAIT } from '@/lib/http/timeLimit';
import { num, record, records, text, texts } from '@/lib/read/fields';

import { parseComment, parsePost } from './parse';
import type {
  CommentPlace,
  CommunityPost,
  ComposedNote,
  ComposeRequest,
  FeedQuery,
  PostBody,
  PostComment,
  PostPage,
  PostProgress,
  Reaction,
  ReportTarget,
} from './types';

const PAGE_SIZE = 20;

/**
 * Posts without a positive id are dropped, since they could be neither opened nor reacted to.
 * `hasMore` comes from the reply alone, so a page may hold fewer posts than were sent and still
 * have a successor.
 */
function parsePostPage(reply: unknown): PostPage {
  const { items, page } = record(reply);
  return {
    posts: records(items)
      .map(parsePost)
      .filter((post) => post.postId > 0),
    hasMore: Boolean(record(page).has_more),
  };
}

export async function getCommunityFeed(wanted: FeedQuery): Promise<PostPage> {
  // A sport or coordinate of 0 means none was chosen or known, and becomes null. The tab and the
  // page size have defaults, and the keyword is trimmed.
  const query = qs({
    tab: wanted.tab ?? 'recommend',
    page: wanted.page,
    page_size: wanted.pageSize ?? PAGE_SIZE,
    category: wanted.category,
    keyword: wanted.keyword?.trim(),
    sport_type_id: wanted.sportTypeId || null,
    city_code: wanted.cityCode,
    lat: wanted.lat || null,
    lon: wanted.lon || null,
    recommend_seed: wanted.recommendSeed,
  });
  return parsePostPage(await http.get(`/v1/platform/community/feed${query}`));
}

export async function getFavoritePosts(page: number): Promise<PostPage> {
  const query = qs({ page, page_size: PAGE_SIZE });
  return parsePostPage(await http.get(`/v1/platform/community/favorites${query}`));
}

/** The member's own list also holds the posts that are in review or were rejected. */
export async function getMemberPosts(memberId: number, page: number): Promise<PostPage> {
  const query = qs({ page, page_size: PAGE_SIZE });
  return parsePostPage(await http.get(`/v1/platform/community/members/${memberId}/posts${query}`));
}

/** A reply without a post gives one with the id 0. */
export async function getCommunityPost(postId: number) {
  // The post and its comments arrive in one reply, so opening a post takes a single request.
  const reply = record(await http.get(`/v1/platform/community/posts/${postId}`));
  return { post: parsePost(reply.post), comments: records(reply.comments).map(parseComment) };
}

/** Null for one that is gone, or not for this reader. */
export async function findCommunityPost(postId: number): Promise<CommunityPost | null> {
  try {
    const { post } = await getCommunityPost(postId);
    // An id of 0 means that the reply had no post, which counts as gone just like a refusal.
    return post.postId > 0 ? post : null;
  } catch (error) {
    if (isRefusal(error)) return null;
    // Other failures go on to the caller, so that a broken connection is not shown as a missing
    // post.
    throw error;
  }
}

/** Turns the member's like on or off. */
export async function likeCommunityPost(postId: number): Promise<Reaction> {
  // The call switches the present state over, so an automatic second try after a lost reply could
  // undo the like.
  const reply = record(
    await http.post(`/v1/platform/community/posts/${postId}/like`, {}, { repeatable: 'by hand' }),
  );
  // Either pair of names is accepted. With `??`, an `active` of false or a count of 0 stands and
  // does not fall through to the second name.
  return { active: Boolean(reply.active ?? reply.liked), count: num(reply.count ?? reply.like_count) };
}

/** Adds the post to the member's favourites, or takes it out. */
export async function favoriteCommunityPost(postId: number): Promise<Reaction> {
  // A switch like the one for likes, and for the same reason not repeated automatically.
  const reply = record(
    await http.post(`/v1/platform/community/posts/${postId}/favorite`, {}, { repeatable: 'by hand' }),
  );
  return {
    active: Boolean(reply.active ?? reply.favorited),
    count: num(reply.count ?? reply.favorite_count),
  };
}

export async function commentCommunityPost(
  postId: number,
  content: string,
  { ipLocation = '', cityCode = '', cityName = '' }: CommentPlace = {},
): Promise<PostComment> {
  // The place is optional, and parts that are not known go out as empty texts.
  const body = { content, ip_location: ipLocation, city_code: cityCode, city_name: cityName };
  // Sent again only by hand: the comments above the field show whether it arrived.
  const options = { repeatable: 'by hand' } as const;
  return parseComment(await http.post(`/v1/platform/community/posts/${postId}/comments`, body, options));
}

export async function createCommunityPost(body: PostBody) {
  // Publishing has no `repeatable`, as a second try could create a second post. It passes on the
  // page where the member's posts are listed, with the title and content to recognise this one by.
  const seen = { seenIn: '我的发布', seenAt: '/my-posts' } as const;
  const about = [body.title, body.content];
  const reply = record(await http.post('/v1/platform/community/posts', body, { ...seen, about }));
  return { postId: num(reply.post_id), status: num(reply.status) };
}

export async function deleteCommunityPost(postId: number): Promise<void> {
  // Repeating is fine here: deleting a post twice leaves it just as deleted as once.
  await http.post(`/v1/platform/community/posts/${postId}/delete`, {}, { repeatable: true });
}

export async function getOwnPostProgress(postId: number): Promise<PostProgress> {
  // Asks for the processing state alone, without loading the post and its comments again.
  const reply = record(await http.get(`/v1/platform/community/posts/${postId}/processing-status`));
  return {
    status: num(reply.status),
    processing: Boolean(reply.processing),
    videoStatus: num(reply.video_status),
  };
}

export async function composeNote(request: ComposeRequest): Promise<ComposedNote> {
  // Images and topics are sent as empty lists when absent, while the other optional fields may
  // stay undefined.
  const body = {
    mode: request.mode,
    images: request.images ?? [],
    sport_name: request.sportName,
    topics: request.topics ?? [],
    draft: request.draft,
    title: request.title,
    location_name: request.locationName,
  };
  // Composing takes longer than an ordinary request, hence the longer time limit.
  const reply = record(await http.ask('/v1/platform/community/ai-compose', body, LONG_WAIT));
  return { title: text(reply.title), content: text(reply.content), topics: texts(reply.topics) };
}

export async function reportContent(
  targetType: ReportTarget,
  targetId: number,
  reason: string,
): Promise<void> {
  const body = { target_type: targetType, target_id: targetId, reason };
  await http.post('/v1/platform/community/report', body, { repeatable: 'by hand' });
}
