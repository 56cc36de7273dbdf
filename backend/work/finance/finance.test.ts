/*
 * Asks for the finance staff options as eight people: six must get an answer, whatever it holds,
 * while the coach and hr must be refused with status 403.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE, type Person } from '../../core/cast.ts';
import { connectStaff } from '../../testing/connect.ts';

test('the staff list is for those who see a finance list or a report', async () => {
  const ask = (person: Person) => connectStaff(person)('GET /api/finance/staff-options');
  const { owner, finance, operations, academic, advisor, configured, coach, hr } = PEOPLE;
  for (const person of [owner, finance, operations, academic, advisor, configured]) await ask(person);
  for (const person of [coach, hr]) await assert.rejects(ask(person), { status: 403 });
});
