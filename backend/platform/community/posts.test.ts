/*
 * Follows posts through the HTTP routes: feed order, review, reactions, deletion, refusals and
 * blocks. Three callers share the seeded data: an author, a reader and a guest. Review takes time,
 * so tests submit a post and then move the clock to let it finish. What one test leaves behind
 * stays for the next, which matters to the counts.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE } from '../../core/cast.ts';
import { MINUTE, moveClock } from '../../core/clock.ts';
import { noticesOf } from '../../core/memberNotices.ts';
import { connect } from '../../testing/connect.ts';
import { POST } from './cast.ts';
import type { postRow } from './wire.ts';

type Row = ReturnType<typeof postRow>;
type Caller = ReturnType<typeof connect>;

const BASE = '/v1/platform/community';
const author = connect(PEOPLE.newcomer);
const reader = connect(PEOPLE.rival);
const guest = connect();

/**
 * A valid note, from which the refusal cases each depart in one respect. Its category has no tab
 * of its own and is looked up under `daily`.
 */
const NOTE = { title: '雨后的球场', images: ['https://example.com/1.jpg'], category: 'checkin' };

const list = async (caller: Caller, path: string) =>
  (await caller<{ items: Row[] }>(`GET ${BASE}/${path}`)).items;
const ids = async (caller: Caller, path: string) => (await list(caller, path)).map((row) => row.post_id);
const submit = (note: object) => author<{ post_id: number; status: number }>(`POST ${BASE}/posts`, note);

test('a seed gives one order over all pages, whatever is liked, and another seed gives another', async () => {
  const page = (seed: string, n: number) => ids(reader, `feed?recommend_seed=${seed}&page=${n}`);
  const first = await page('a', 1);
  // The like falls between loading page 1 and page 2. If likes counted in the order, this post
  // could move up, and a later page would repeat or miss one.
  await reader(`POST ${BASE}/posts/${(await page('a', 3))[0]}/like`);
  const all = [first, await page('a', 2), await page('a', 3), await page('a', 4)].flat();
  // Both sides are sorted, so this compares membership alone: a post that is repeated or lost
  // between the four pages makes it fail.
  assert.deepEqual(all.toSorted(), (await ids(reader, 'feed?page_size=100')).toSorted());
  assert.notDeepEqual(await page('b', 1), first);
});

test('a post is private until it has passed, is answered, and goes from every list with its deletion', async () => {
  const { post_id: id, status } = await submit(NOTE);
  const own = `members/${PEOPLE.newcomer.id}/posts`;
  // Status 3 is reported while the post awaits review, and 4 in a later test once it is rejected.
  assert.equal(status, 3);
  assert.deepEqual([await ids(author, own), await ids(reader, own)], [[id], []]);
  // The answer is "does not exist" rather than "not allowed", so a stranger does not learn of the
  // post.
  await assert.rejects(reader(`POST ${BASE}/posts/${id}/like`), /不存在/);

  moveClock(MINUTE);
  // The post is a minute old, and posts under an hour old keep their true time whatever the seed,
  // so it must come first.
  assert.equal((await ids(guest, 'feed?category=daily&recommend_seed=a'))[0], id);
  await reader(`POST ${BASE}/posts/${id}/favorite`);
  await reader(`POST ${BASE}/posts/${id}/comments`, { content: '真好看' });
  // The title has another character between the two words, so this passes only if each word is
  // sought by itself.
  const [found] = await list(reader, 'feed?keyword=雨后 球场');
  assert.deepEqual([found?.favorited, found?.favorite_count, found?.comment_count], [true, 1, 1]);
  assert.equal(noticesOf(PEOPLE.newcomer.id, 'comments')[0]?.content, '真好看');

  await assert.rejects(reader(`POST ${BASE}/posts/${id}/delete`), /不存在/);
  await author(`POST ${BASE}/posts/${id}/delete`);
  // The favourite went with the post; otherwise the reader's list would still point to it.
  assert.deepEqual([await ids(author, own), await ids(reader, 'favorites')], [[], []]);
});

test('an invalid note is refused, and one with banned words is rejected for good', async () => {
  // The third case adds a video to a note that has pictures, which may not be combined. The last
  // is one second over the limit.
  const cases: [change: object, refusal: RegExp][] = [
    [{ title: ' ' }, /写点什么/],
    [{ images: [] }, /请添加/],
    [{ video_url: 'https://example.com/1.mp4' }, /请添加/],
    [{ images: ['blob:1'] }, /尚未上传/],
    [{ images: [], video_url: 'https://example.com/1.mp4', video_duration_seconds: 61 }, /60 秒/],
  ];
  for (const [change, refusal] of cases) await assert.rejects(submit({ ...NOTE, ...change }), refusal);

  // Banned words do not fail the submission itself; the rejection comes only with the review,
  // after the clock has moved.
  const { post_id: id } = await submit({ ...NOTE, content: '代刷好评' });
  moveClock(MINUTE);
  assert.equal((await author(`GET ${BASE}/posts/${id}/processing-status`)).status, 4);
});

test('a block hides the author from feeds, favourites, links and comments', async () => {
  const regular = connect(PEOPLE.regular);
  const shown = async () =>
    [await ids(regular, 'feed'), await ids(regular, 'favorites')].map((all) => all.includes(POST.nightGame));
  // Both must be true at first, or the later absence would prove nothing.
  assert.deepEqual(await shown(), [true, true]);
  await reader(`POST ${BASE}/posts/${POST.rallyClip}/comments`, { content: '好球' });
  await regular(`POST ${BASE}/members/${PEOPLE.rival.id}/block`);
  const commentCount = async (caller: Caller) =>
    (await caller<{ comments: unknown[] }>(`GET ${BASE}/posts/${POST.rallyClip}`)).comments.length;
  // The guest sees all four comments, the member who blocked the rival one fewer, so a block
  // changes only what the two see.
  assert.deepEqual([await commentCount(guest), await commentCount(regular)], [4, 3]);

  // Member 101 wrote the nightGame post.
  await regular(`POST ${BASE}/members/101/block`);
  assert.deepEqual(await shown(), [false, false]);
  await assert.rejects(regular(`GET ${BASE}/posts/${POST.nightGame}`), /不存在/);
});
