/*
 * Signs one member in through the route against the seeded store rules, stepping the clock a day
 * at a time to follow a run of days.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE, STORE } from '../../core/cast.ts';
import { DAY, moveClock } from '../../core/clock.ts';
import { connect } from '../../testing/connect.ts';

const sign = (storeId: number) =>
  connect(PEOPLE.rival)(`GET /v1/platform/other/shop/sign/add?stadium_id=${storeId}`);

test('a sign-in counts once a day, earns a bonus on the seventh day and starts over after a gap', async () => {
  for (let days = 1; days <= 7; days++) {
    // With the seeded rule, the first six days bring 10 points each and the seventh 10 + 50 = 60.
    assert.deepEqual(await sign(STORE.chaoyang), { integral: days === 7 ? 60 : 10, days });
    await assert.rejects(sign(STORE.chaoyang), /已经签到/);
    moveClock(DAY);
  }
  // The loop has already moved the clock to the day after the seventh sign-in. This second step
  // leaves that day unsigned, which breaks the run.
  moveClock(DAY);
  assert.deepEqual(await sign(STORE.chaoyang), { integral: 10, days: 1 });
});

test('a store refuses a sign-in that it switched off or never set up', async () => {
  await assert.rejects(sign(STORE.haidian), /已关闭签到/);
  await assert.rejects(sign(STORE.wangjing), /配置/);
});
