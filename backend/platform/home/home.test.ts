/*
 * Checks the home feed, member blocks and review replies through API calls made by `connect`,
 * signed in as one of the cast or as nobody. `wholeFeed` gathers the pages of the feed into one
 * list of cards, and the feed tests look at that list. Where a rule depends on stored data, a test
 * asks the records directly: `freeSlots` for courts, `reviewsOf` for reviews. The block and the
 * replies go through the same API.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { hhmm } from '../../core/clock.ts';
import { connect } from '../../testing/connect.ts';
import { freeSlots } from '../booking/cells.ts';
import { reviewsOf } from '../venue/records.ts';

const { regular, rival, newcomer } = PEOPLE;
const COMMUNITY = '/v1/platform/community';

interface Card {
  type: string;
  id: number;
  stadium_id: number;
  sport_type?: string;
  date: string;
  start_time: string;
  space_count: number;
  post?: { author_id: number };
  comment?: { author_member_id?: number; is_anonymous?: boolean };
}

/**
 * Calls itself with the next page until `has_more` is false, so the cards keep the order of the
 * feed across pages.
 */
async function wholeFeed(query: string, viewer?: Person, page = 1): Promise<Card[]> {
  const reply = await connect(viewer)<{ items: Card[]; page: { has_more: boolean } }>(
    `GET /v1/platform/home/feed?city_code=110000&page=${page}&${query}`,
  );
  return [...reply.items, ...(reply.page.has_more ? await wholeFeed(query, viewer, page + 1) : [])];
}

test('the first page mixes every kind, no card comes twice, and the courts on offer are free', async () => {
  const cards = await wholeFeed('');
  assert.equal(new Set(cards.slice(0, 20).map(({ type }) => type)).size, 6);
  // An id may recur under another type, so the pair is what has to be unique.
  assert.equal(new Set(cards.map(({ type, id }) => `${type} ${id}`)).size, cards.length);
  assert.ok(cards.every(({ stadium_id }) => stadium_id !== STORE.xuhui && stadium_id !== STORE.closed));
  for (const card of cards.filter(({ type }) => type === 'space')) {
    // Counts the free slots that begin when the card does. With three of them, a `space_count` of
    // 1 to 3 fits, while 0 or 4 fails.
    const free = freeSlots(card.stadium_id, card.date).filter(({ time }) => hhmm(time) === card.start_time);
    assert.ok(card.space_count > 0 && card.space_count <= free.length);
  }
});

test('a sport narrows the feed, and a block takes the author out of it', async () => {
  const pickleball = await wholeFeed('sport_type_id=24');
  assert.deepEqual(new Set(pickleball.flatMap((card) => card.sport_type ?? [])), new Set(['匹克球']));

  const authorsOf = (cards: Card[]) =>
    cards.flatMap(({ post, comment }) => post?.author_id ?? comment?.author_member_id ?? []);
  const blocked = (await wholeFeed('', newcomer)).find((card) => card.comment)?.comment?.author_member_id;
  await connect(newcomer)(`POST ${COMMUNITY}/members/${blocked}/block`);
  // `authorsOf` drops missing authors, so `includes(undefined)` would be false and prove nothing.
  // Requiring `blocked` rules that out.
  assert.ok(blocked && !authorsOf(await wholeFeed('', newcomer)).includes(blocked));
});

test('an anonymous review says nothing of its author', async () => {
  const nameless = (await wholeFeed('')).find(({ comment }) => comment?.is_anonymous);
  assert.ok(nameless);
  assert.doesNotMatch(JSON.stringify(nameless), /author/);
});

test('a reply answers a reply of the same review, and only its author deletes it', async () => {
  // Takes the store's second and third reviews, so it needs at least three.
  const [, review, other] = reviewsOf(STORE.chaoyang).map(({ id }) => `${COMMUNITY}/reviews/${id}/replies`);
  await assert.rejects(connect()(`POST ${review}`, { content: '好' }), /登录/);
  await assert.rejects(connect(rival)(`POST ${review}`, { content: '  ' }), /不能为空/);
  await assert.rejects(connect(rival)(`GET ${review}?scene=coach`), /评价不存在/);

  const { reply_id } = await connect(rival)(`POST ${review}`, { content: '几点去的？' });
  const answer = { content: '下午', reply_to_id: reply_id };
  // The reply exists but belongs to `review`, so naming it under `other` is refused.
  await assert.rejects(connect(regular)(`POST ${other}`, answer), /回复不存在/);
  await connect(regular)(`POST ${review}`, answer);

  await assert.rejects(connect(regular)(`DELETE ${COMMUNITY}/review-replies/${reply_id}`), /自己的/);
  await connect(rival)(`DELETE ${COMMUNITY}/review-replies/${reply_id}`);
  const { items } = await connect(regular)<{ items: object[] }>(`GET ${review}`);
  // Deleting the first reply leaves its answer in place, still naming whom it answered.
  assert.equal(items.length, 1);
  assert.partialDeepStrictEqual(items[0], { reply_to_name: rival.name, is_mine: true });
});
