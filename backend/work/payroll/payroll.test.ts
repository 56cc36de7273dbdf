import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE } from '../../core/cast.ts';
import { backdated, DAY, now } from '../../core/clock.ts';
import { staffOf } from '../../core/staff.ts';
import { connectStaff } from '../../testing/connect.ts';
import { sendPayslip, STATUS } from './payslips.ts';

const TERMS = { period: '2024-05', status: STATUS.preTax, forced: true };
const stranger = connectStaff(PEOPLE.owner);

for (const [answer, body] of [
  ['confirm-mine', {}],
  ['feedback-mine', { content: '少算了两节私教课' }],
] as const) {
  test(`a payslip prompts until its owner, and nobody else, sends ${answer} once`, async () => {
    const coach = connectStaff(PEOPLE.coach);
    const prompts = () => coach<{ overdue: boolean }[]>('GET /api/salary/records/mine-prompts');
    const { id } = backdated(now() - 4 * DAY, () => sendPayslip(staffOf(PEOPLE.coach), TERMS));
    const route = `POST /api/salary/records/${id}/${answer}`;

    assert.deepEqual(await stranger('GET /api/salary/records/mine-prompts'), []);
    await assert.rejects(stranger(route, body), { status: 404 });
    assert.deepEqual(
      (await prompts()).map(({ overdue }) => overdue),
      [true],
    );

    await coach(route, body);
    assert.deepEqual(await prompts(), []);
    await assert.rejects(coach(route, body), { status: 400 });
  });
}
