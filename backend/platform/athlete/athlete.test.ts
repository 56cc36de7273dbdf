import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE } from '../../core/cast.ts';
import { DAY, moveClock } from '../../core/clock.ts';
import { connect } from '../../testing/connect.ts';
import type { athleteToWire } from './wire.ts';

const regular = connect(PEOPLE.regular);
const read = () => regular<ReturnType<typeof athleteToWire>>('GET /v1/platform/athlete/me');

test('the card is built from the tournaments, and tells nothing private', async () => {
  const { card, entries, profile } = await read();
  assert.deepEqual([card?.played, card?.age], [2, null]);
  assert.ok(entries.some(({ progressLabel }) => progressLabel === '待审核'));
  for (const secret of [profile?.birthday, profile?.phone]) {
    assert.ok(secret && !JSON.stringify(card).includes(secret));
  }

  moveClock(60 * DAY);
  assert.ok((await read()).entries.every(({ progressLabel }) => progressLabel === ''));
});
