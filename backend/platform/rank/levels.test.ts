/*
 * Tests the level survey and the boards through their routes. Many figures are held against each
 * other and not against fixed numbers: the viewer's row on the overall board has to match their
 * own card, their rating and the sum over the monthly boards. The last test builds its own history
 * of assessments for one member.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { PEOPLE } from '../../core/cast.ts';
import { daysAgo, today } from '../../core/clock.ts';
import { sumOf } from '../../core/sums.ts';
import { connect } from '../../testing/connect.ts';
import { assessLevel, LEVEL_STAGE } from './levels.ts';

const SURVEY = 'POST /v1/platform/tournament/level/survey';

test("a survey sets a member's level, but not over a referee's", async () => {
  // Both give the same answers and get the same suggestion back, but the rival's judged 4.0 stays
  // as it was.
  for (const [person, standing] of [
    [PEOPLE.newcomer, { level: '3.0', level_stage: 1 }],
    [PEOPLE.rival, { level: '4.0', level_stage: 2 }],
  ] as const) {
    const member = connect(person);
    await assert.rejects(member(SURVEY, { answers: [1, 1, 1, 1, 1, -1] }), /全部题目/);
    // The points add up to 6 of 12, which is 50 percent. Half of the way from 15 to 45 tenths is
    // 30, shown as "3.0".
    assert.deepEqual(await member(SURVEY, { answers: [0, 1, 2, 0, 1, 2] }), {
      rawScore: 6,
      score: 50,
      level: '3.0',
    });
    assert.partialDeepStrictEqual(await member('GET /v1/platform/tournament/level/me'), standing);
  }
});

type Row = Record<'memberId' | 'points' | 'played' | 'winRate' | 'matches' | 'gain', number> & {
  level: string;
  is_me: boolean;
};

const boardOf = async (query: string) =>
  (await connect(PEOPLE.rival)<{ items: Row[] }>(`GET /v1/platform/tournament/level/leaderboard?${query}`))
    .items;

test('the overall board is in order, and agrees with the own card, the rating and the months', async () => {
  const rows = await boardOf('kind=overall');
  assert.deepEqual(
    rows,
    rows.toSorted(
      (a, b) => Number(b.level) - Number(a.level) || b.points - a.points || b.winRate - a.winRate,
    ),
  );

  const rival = connect(PEOPLE.rival);
  const { level, points, played, winRate } = rows.find((row) => row.is_me) ?? assert.fail();
  assert.ok(points > 0);
  assert.partialDeepStrictEqual(await rival('GET /v1/platform/tournament/level/me'), {
    level,
    points,
    played,
    win_rate: winRate,
  });
  assert.equal((await rival('GET /v1/platform/tournament/my/rating')).matches, played);

  // Names the month of each of the last 400 days, and the Set keeps each name once. The monthly
  // matches add up to `played` only as long as no match is older than that.
  const months = new Set(Array.from({ length: 400 }, (_, days) => today(-days).slice(0, 7)));
  const boards = await Promise.all([...months].map((month) => boardOf(`kind=active&month=${month}`)));
  assert.equal(
    sumOf(boards.flat(), (row) => (row.is_me ? row.matches : 0)),
    played,
  );
});

test("a referee's higher rating counts as progress, a bolder survey does not", async () => {
  const { id } = PEOPLE.finance;
  const gain = async () => (await boardOf('kind=improve')).find((row) => row.memberId === id)?.gain;
  // Forty days ago is before the start of the current month on any date, so this level is the one
  // that the progress is measured from.
  daysAgo(40, () => assessLevel(id, 20, LEVEL_STAGE.selfAssessed));
  await connect(PEOPLE.finance)(SURVEY, { answers: [2, 2, 2, 2, 2, 2] });
  // Full marks suggest 4.5, but a self-assessed level is kept off this board, so there is no row
  // and no gain.
  assert.equal(await gain(), undefined);
  assessLevel(id, 25, LEVEL_STAGE.judged);
  // From 20 to 25 tenths. The judged level counts although it is lower than the survey's, because
  // the latest assessment holds.
  assert.equal(await gain(), 0.5);
});
