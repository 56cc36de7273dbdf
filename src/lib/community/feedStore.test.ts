import { useAuthStore } from '@/lib/session/authStore';
import { forgetMemberBelongings } from '@/lib/session/signOut';
import type { User } from '@/lib/session/user';
import { deferred } from '@/testing/deferred';
import { fakeServer, gatewayError, platformReply, settle } from '@/testing/fakeServer';

import { useFeedStore } from './feedStore';

jest.mock('@/lib/device/notifications', () => require('@/lib/device/notifications.web'));

const feed = () => useFeedStore.getState();
const shownIds = () => feed().posts.map((post) => post.postId);

let asked: { query: URLSearchParams; answer(ids: number[] | null): Promise<unknown> }[];

function askFeed({ path }: { path: string }) {
  const reply = deferred<Response>();
  const page = (ids: number[]) => ({
    items: ids.map((id) => ({ id, liked: true, like_count: 4 })),
    page: { has_more: true },
  });
  asked.push({
    query: new URLSearchParams(path.split('?')[1]),
    answer(ids) {
      reply.resolve(ids ? platformReply(page(ids)) : gatewayError());
      return settle();
    },
  });
  return reply.promise;
}

/** Starts something, and answers the request that it made. */
async function request(start: () => unknown) {
  const count = asked.length;
  start();
  await settle();
  return asked[count];
}

const open = async (ids: number[] | null) => (await request(() => feed().loadFeed()))?.answer(ids);

beforeEach(async () => {
  asked = [];
  fakeServer({
    '/v1/platform/community/feed': askFeed,
    '/v1/platform/community/posts/1/like': () => gatewayError(),
    '/v1/platform/community/posts/1/favorite': () => platformReply({ active: true, count: 9 }),
  });
  useAuthStore.setState({ hydrated: true, user: { userId: 7 } as User });
  await forgetMemberBelongings();
  await settle();
  useFeedStore.setState(useFeedStore.getInitialState());
});

test('pages follow one seed without repeats, and a category comes back from its cache', async () => {
  await open([1, 2]);
  const second = await request(feed().loadMore);
  await second?.answer([2, 3]);
  expect(shownIds()).toEqual([1, 2, 3]);
  expect(second?.query.get('page')).toBe('2');
  expect(second?.query.get('recommend_seed')).toBe(asked.at(-2)?.query.get('recommend_seed'));

  const venues = await request(() => feed().setCategory('venue'));
  expect([venues?.query.get('category'), feed().loading]).toEqual(['guide', true]);
  await request(() => feed().setCategory('all'));
  await venues?.answer([8]);
  expect([shownIds(), feed().loading]).toEqual([[1, 2], false]);
});

test('no page is asked for beside a refresh, and one that it overtook is dropped', async () => {
  await open([1]);
  const overtaken = await request(feed().loadMore);
  const refresh = await request(feed().refresh);
  expect(await request(feed().loadMore)).toBeUndefined();

  await refresh?.answer([5]);
  const next = await request(feed().loadMore);
  await overtaken?.answer([2]);
  expect([shownIds(), feed().loadingMore, next?.query.get('page')]).toEqual([[5], true, '2']);
});

test('what the reader does while the first page is on its way holds', async () => {
  await open([1, 2, 3]);
  useFeedStore.setState({ posts: [] });
  const fresh = await request(() => feed().loadFeed());
  expect(shownIds()).toEqual([1, 2, 3]);
  feed().settle();
  feed().applyReaction(2, { liked: false });
  await fresh?.answer([4, 2, 1]);
  expect(feed().posts[1]).toMatchObject({ postId: 2, liked: false });
  await asked.at(-1)?.answer([4, 2, 1]);
  expect(shownIds()).toEqual([1, 2, 3, 4]);

  const refresh = await request(feed().refresh);
  feed().dropAuthor(0);
  await refresh?.answer([4, 2, 1]);
  expect(shownIds()).toEqual([]);
});

test('a failure shows only where there are no posts', async () => {
  await open(null);
  expect(feed().error).not.toBe('');
  await open([1]);
  await (await request(feed().refresh))?.answer(null);
  expect([shownIds(), feed().error, feed().refreshing]).toEqual([[1], '', false]);
});

test('a failed like puts back itself alone', async () => {
  await open([1]);
  const both = [feed().toggleLike(1), feed().toggleFavorite(1)];
  expect(feed().posts[0]).toMatchObject({ liked: false, likeCount: 3, favorited: true, favoriteCount: 1 });
  await Promise.all(both);
  expect(feed().posts[0]).toMatchObject({ liked: true, likeCount: 4, favorited: true, favoriteCount: 9 });
});

test('at sign-out the marks go, and no late reply brings them back', async () => {
  await open([1]);
  const late = await request(feed().refresh);
  const like = feed().toggleLike(1);
  useAuthStore.setState({ user: null });
  await Promise.all([like, late?.answer([1])]);
  expect(feed().posts).toMatchObject([{ postId: 1, liked: false }]);
});
