/*
 * Puts the clock on either side of one lesson's start and asks the schedule route, as a manager,
 * whether that lesson is still listed.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE } from '../../../core/cast.ts';
import { dayOf, MINUTE, moveClock, now } from '../../../core/clock.ts';
import { LESSON } from '../../../platform/course/cast.ts';
import { lessons } from '../../../platform/course/records.ts';
import { connectStaff } from '../../../testing/connect.ts';

test('a lesson is offered for invitations until it begins, as nobody can sign up afterwards', async () => {
  const { id, startsAt } = lessons.need(LESSON.open);
  const query = `date=${dayOf(startsAt)}&status=1&availableForTrial=1`;
  for (const [minutes, isOffered] of [
    [-1, true],
    [1, false],
  ] as const) {
    // moveClock takes a distance, so now() is subtracted first. The cases run forward: one minute
    // before the start, then one after.
    moveClock(startsAt + minutes * MINUTE - now());
    const offered = await connectStaff(PEOPLE.manager)<{ id: number }[]>(`GET /api/schedules?${query}`);
    assert.equal(
      offered.some((lesson) => lesson.id === id),
      isOffered,
    );
  }
});
