// What must add up across subjects, asked through the routes of both sides.
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE, STORE } from './core/cast.ts';
import { MINUTE, moveClock, today } from './core/clock.ts';
import { LESSON } from './platform/course/cast.ts';
import { STORE_PLAY } from './platform/groupplay/cast.ts';
import { connect, connectStaff } from './testing/connect.ts';
import { MEMBER } from './work/members/cast.ts';
import { PLAY_ENROLLMENT } from './work/plays/cast.ts';

test('a play has the same places, waitlist and state on both sides', async () => {
  const desk = connectStaff(PEOPLE.owner);
  type Figures = Record<string, number>;

  async function compare() {
    const plays = await desk<Figures[]>(`GET /api/plays?dateStart=${today(-1)}&dateEnd=${today(3)}`);
    assert.ok(plays.length > 0);
    for (const { id, useCount, totalCount, alternateCount, status } of plays) {
      const { play } = await connect()<{ play: Figures }>(`GET /v1/platform/group_play/${id}`);
      const waiting = (await desk<Figures[]>(`GET /api/plays/${id}/orders`)).filter(
        (row) => row.status === 2,
      );
      assert.deepEqual(
        [play.use_count, play.max_count, play.alternate_count, play.play_status, waiting.length],
        [useCount, totalCount, alternateCount, status, alternateCount],
        `play ${id}`,
      );
    }
  }

  await compare();
  await desk(`POST /api/plays/${STORE_PLAY.open}/enroll`, { memberId: MEMBER.cardless.id });
  const wait = { stadium_id: STORE.chaoyang, play_id: STORE_PLAY.waitlist, is_alternate: true };
  await connect(PEOPLE.newcomer)('POST /v1/platform/group_play/book', wait);
  await desk(`POST /api/plays/orders/${PLAY_ENROLLMENT.online}/transfer`);
  await compare();
  moveClock(31 * MINUTE);
  await compare();
});

test('a lesson has the same places, courts and state on both sides', async () => {
  const desk = connectStaff(PEOPLE.owner);
  type Plan = Record<string, number | string>;

  async function compare() {
    const plans = await desk<Plan[]>(`GET /api/schedules?dateStart=${today(-1)}&dateEnd=${today(3)}`);
    assert.ok(plans.length > 0);
    for (const { id, useCount, surplusCount, totalCount, spaceName, status, participantCount } of plans) {
      const seen = await connect()<Plan>(`GET /v1/platform/schedule/${id}`);
      const seats = await desk<Plan[]>(`GET /api/schedules/${id}/enrollments`);
      const listed = seats.filter((seat) => seat.status === 1 || seat.status === 4);
      assert.deepEqual(
        [
          seen.use_count,
          seen.surplus_count,
          seen.total_count,
          seen.space_name,
          seen.schedule_status,
          listed.length,
        ],
        [useCount, surplusCount, totalCount, spaceName, status, participantCount],
        `lesson ${id}`,
      );
    }
  }

  await compare();
  await desk(`POST /api/schedules/${LESSON.open}/enroll`, {
    memberId: MEMBER.cardless.id,
    payMethod: 'cash',
  });
  await connect(PEOPLE.newcomer)('POST /v1/platform/schedule/book', { schedule_id: LESSON.lastPlace });
  await compare();
  moveClock(31 * MINUTE);
  await compare();
});
