import assert from 'node:assert/strict';
import { test } from 'node:test';
import { PEOPLE } from '../../core/cast.ts';
import { connect } from '../../testing/connect.ts';

const SURVEY = 'POST /v1/platform/tournament/level/survey';

test("a survey sets a member's level, but not over a referee's", async () => {
  for (const [person, standing] of [
    [PEOPLE.newcomer, { level: '3.0', level_stage: 1 }],
    [PEOPLE.rival, { level: '4.0', level_stage: 2 }],
  ] as const) {
    const member = connect(person);
    await assert.rejects(member(SURVEY, { answers: [1, 1, 1, 1, 1, -1] }), /全部题目/);
    assert.deepEqual(await member(SURVEY, { answers: [0, 1, 2, 0, 1, 2] }), {
      rawScore: 6,
      score: 50,
      level: '3.0',
    });
    assert.partialDeepStrictEqual(await member('GET /v1/platform/tournament/level/me'), standing);
  }
});
