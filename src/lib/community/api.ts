import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { num, record, records } from '@/lib/read/fields';

import { parsePost } from './parse';
import type { PostPage, Reaction } from './types';

const PAGE_SIZE = 20;

function parsePostPage(reply: unknown): PostPage {
  const { items, page } = record(reply);
  return {
    posts: records(items)
      .map(parsePost)
      .filter((post) => post.postId > 0),
    hasMore: Boolean(record(page).has_more),
  };
}

export async function getFavoritePosts(page: number): Promise<PostPage> {
  return parsePostPage(
    await http.get(`/v1/platform/community/favorites${qs({ page, page_size: PAGE_SIZE })}`),
  );
}

/** Turns the member's like on or off. */
export async function likeCommunityPost(postId: number): Promise<Reaction> {
  const reply = record(await http.post(`/v1/platform/community/posts/${postId}/like`));
  return {
    active: Boolean(reply.active ?? reply.liked),
    count: num(reply.count ?? reply.like_count),
  };
}

/** Tells the backend where the member was located. Never fails. */
export async function reportMemberCity(city: string, province = ''): Promise<void> {
  if (city) await http.post('/v1/user/locate', { city, province }).catch(() => {});
}
