/*
 * Checks motion analysis through its HTTP routes, from upload to report, and the public share page
 * by a direct call. Analyses finish on the movable clock, so a test moves it before expecting a
 * result. The tests share their tables, and the newcomer's reports add up from one test to the
 * next, so the exact count belongs to the first test.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';

import { PEOPLE } from '../../core/cast.ts';
import { MINUTE, moveClock } from '../../core/clock.ts';
import { CLIP, pictureFile } from '../../core/pictures.ts';
import { Call } from '../../http/subject.ts';
import { newFileKey, storeFile } from '../../services/upload/files.ts';
import { connect } from '../../testing/connect.ts';
import { sharePage } from '../share/pages.ts';
import { ANALYSIS, MOTION_PERSON } from './cast.ts';
import type { analysisToWire, statsToWire } from './wire.ts';

/**
 * Taken from the functions that build the replies, so a changed reply shape shows up here as a
 * type error.
 */
type Report = ReturnType<typeof analysisToWire>;
type Stats = ReturnType<typeof statsToWire>;

const BASE = '/v1/platform/motion';
const regular = connect(PEOPLE.regular);
const newcomer = connect(PEOPLE.newcomer);

/**
 * Puts the bytes straight into storage and returns an address like that of an upload. The name
 * always ends in `.mp4`, so a refusal of other content has to come from the bytes.
 */
const upload = async (bytes: BlobPart) =>
  `http://stand-in${await storeFile(new File([bytes], 'a.mp4'), newFileKey('a.mp4', 'video'))}`;

const serve = await upload(readFileSync(pictureFile(CLIP.tennisServe.url)));
/**
 * The defaults form a request that is accepted, so a refused case is refused for what it changes.
 */
const analyze = (changes = {}) =>
  newcomer<Report>(`POST ${BASE}/analyze`, {
    video_url: serve,
    duration_ms: 6000,
    sport: 'tennis',
    shot_type: 'all',
    ...changes,
  });

test('a first analysis makes the default person, and counts only once it is done', async () => {
  const first = await analyze();
  // The clock has not moved, so the analysis is still pending and does not count.
  assert.equal((await newcomer<Stats>(`GET ${BASE}/stats`)).count, 0);
  await assert.rejects(newcomer(`POST ${BASE}/${first.id}/poster`), /还没有完成/);

  // A minute is well over the 8 seconds that an analysis takes.
  moveClock(MINUTE);
  // A single report shows no progress yet, so there is no poster.
  assert.equal(await newcomer(`POST ${BASE}/profiles/${first.profile_id}/progress-poster`), null);
  // Another section of the same video, with one report as practice by now, so the marks come out
  // differently.
  await analyze({ clip_start_ms: 1000, clip_end_ms: 4000 });
  moveClock(MINUTE);

  const { list } = await newcomer<{ list: [Report, Report] }>(`GET ${BASE}/list`);
  // The list is newest first.
  const [later, earlier] = list;
  const stats = await newcomer<Stats>(`GET ${BASE}/stats`);
  assert.notDeepEqual(later.dimensions, earlier.dimensions);
  // The request said `all`, yet the reports cover 发球 alone, as the clip is recognised as a serve.
  assert.deepEqual(
    [stats.profile?.name, stats.count, stats.last, stats.delta, stats.shots.map((shot) => shot.shot_label)],
    [PEOPLE.newcomer.name, 2, later.overall, later.overall - earlier.overall, ['发球']],
  );
});

test('the public page of a report or a person is not found by counting on from another', async () => {
  // Builds the call without any sign-in, as a visitor with the link would make it.
  const statusOf = (kind: string, id: unknown) =>
    sharePage(new Call(new Request('http://stand-in'), { kind, id })).status;
  const first = await analyze();
  const second = await analyze();
  moveClock(MINUTE);
  // Fetched again, because the reply to `analyze` dates from before the analysis was finished.
  const done = await newcomer<Report>(`GET ${BASE}/${second.id}`);
  // Two analyses made in a row must not have neighbouring ids, so adding 1 to the first finds
  // nothing. The same goes for the largest of the seeded person ids.
  const cases = [
    ['motion', done.id, 200],
    ['motion', first.id + 1, 404],
    ['motion', 1, 404],
    ['motion-progress', first.profile_id, 200],
    ['motion-progress', Math.max(...Object.values(MOTION_PERSON)) + 1, 404],
  ] as const;
  for (const [kind, id, status] of cases) assert.equal(statusOf(kind, id), status, `${kind} ${id}`);
});

test('what cannot be analysed is refused', async () => {
  // Every row breaks one rule: text in place of a video, 30 seconds for a jump, a section ending
  // at 7000 ms of 6000, a shot that tennis lacks, and a person of another member.
  const cases: [object, RegExp][] = [
    [{ video_url: await upload('a shopping list') }, /不是视频/],
    [{ sport: 'standing_jump', duration_ms: 30_000 }, /不能超过 20 秒/],
    [{ clip_end_ms: 7000 }, /区间/],
    [{ shot_type: 'clear' }, /没有该动作/],
    [{ profile_id: MOTION_PERSON.child }, /档案不存在/],
  ];
  for (const [changes, refusal] of cases) await assert.rejects(analyze(changes), refusal);
});

test('reports belong to their member, and go with their person', async () => {
  for (const method of ['GET', 'DELETE']) {
    // Reading and deleting both answer 404, as if the report did not exist.
    await assert.rejects(newcomer(`${method} ${BASE}/${ANALYSIS.latest}`), { status: 404 });
  }
  await assert.rejects(regular(`DELETE ${BASE}/profiles/${MOTION_PERSON.self}`), /默认档案/);

  const ofChild = `profile_id=${MOTION_PERSON.child}`;
  // Fetched before the deletion, since the id of one of the child's reports is needed afterwards.
  const { list } = await regular<{ list: [Report] }>(`GET ${BASE}/list?${ofChild}`);
  await regular(`DELETE ${BASE}/profiles/${MOTION_PERSON.child}`);
  await assert.rejects(regular(`GET ${BASE}/${list[0].id}`), { status: 404 });
  // Asking for a person who is gone falls back to the member's default person instead of failing.
  assert.equal((await regular<Stats>(`GET ${BASE}/stats?${ofChild}`)).profile?.name, PEOPLE.regular.name);
});
