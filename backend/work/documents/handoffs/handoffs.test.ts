/*
 * Tests the cost handoffs through their HTTP routes: who sees them, which submissions are refused,
 * and the way from submission to receipt. The tests work on the seeded handoffs and share one
 * state. The second needs the seeded one of `STORE.chaoyang` still waiting, and the third reviews
 * it, so their order matters.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE, type Person } from '../../../core/cast.ts';
import { thisMonth } from '../../../core/clock.ts';
import { staffOf } from '../../../core/staff.ts';
import { inboxOf } from '../../../core/staffNotices.ts';
import { connectStaff, type Place } from '../../../testing/connect.ts';
import { bookCosts, costsOf } from '../../finance/costs.ts';
import { HANDOFF } from './cast.ts';
import type { HandoffWire } from './subject.ts';

const { owner, hr, manager, finance, advisor, twoBusinesses } = PEOPLE;
const HANDOFFS = '/api/approvals/financial/cost-handoffs';
const period = thisMonth(-1);

const listOf = (person: Person, place?: Place) =>
  connectStaff(person, place)<HandoffWire[]>(`GET ${HANDOFFS}?period=${period}`);

const read = async (id: number) => (await listOf(hr)).find((handoff) => handoff.id === id)!;

/**
 * The defaults pass the receiver checks, so a case needs to name just the field that it spoils.
 */
const submit = (changes: object = {}) =>
  connectStaff(hr)<{ id: number }>(`POST ${HANDOFFS}`, {
    stadiumId: STORE.chaoyang,
    period,
    regionalId: staffOf(manager).id,
    financeId: staffOf(finance).id,
    note: '按工资汇总',
    ...changes,
  });

const act = (person: Person, id: number, deed: string, action = 'approve') =>
  connectStaff(person)(`POST ${HANDOFFS}/${id}/${deed}`, { action, note: '好' });

const changeCost = (amount: number) =>
  bookCosts('late payslip', [{ storeId: STORE.chaoyang, period, kind: 'labor_coach', amount }]);

test('handoffs are seen at their own stores, by those who manage', async () => {
  const seen = async (person: Person, place?: Place) => (await listOf(person, place)).map(({ id }) => id);
  assert.deepEqual(await seen(manager), [HANDOFF.atRegion]);
  assert.deepEqual(await seen(twoBusinesses, { businessId: BUSINESS.feiyu }), []);
  await assert.rejects(listOf(advisor), /权限/);
  await assert.rejects(listOf(manager, { workspace: 'advisor' }), /权限/);
});

test('a submission that does not hold is refused in words', async () => {
  // `submitHandoff` stops at its first refusal, so each case has to pass the checks before its
  // own. The unchanged submission fails because last month's handoff is still waiting.
  const cases: [object, RegExp][] = [
    [{ regionalId: staffOf(owner).id, financeId: staffOf(owner).id }, /必须不同/],
    [{ regionalId: staffOf(twoBusinesses, BUSINESS.chenguang).id }, /该门店的店长/],
    [{ financeId: staffOf(PEOPLE.coach).id }, /财务或管理员/],
    [{ period: thisMonth() }, /还没有已结算/],
    [{ period: thisMonth(-2) }, /无需再次交接/],
    [{}, /已有交接在办理/],
  ];
  for (const [changes, refusal] of cases) await assert.rejects(submit(changes), refusal);
});

test('a changed cost is handed over anew, and no handoff books anything', async () => {
  // Read before any cost changes; its total is the base for the sum expected below.
  const first = await read(HANDOFF.atRegion);
  await act(manager, first.id, 'review');
  assert.equal(inboxOf(staffOf(finance))[0]?.resourceType, 'salary_cost_handoff');
  // The status is now `finance`, so the manager is no longer the receiver.
  await assert.rejects(act(manager, first.id, 'review'), /不由你办理/);

  changeCost(40_000);
  await assert.rejects(act(finance, first.id, 'review'), /原成本已变化/);
  // The owner did not submit this one, but may withdraw it by role. Until then the waiting handoff
  // would block the new submission.
  await act(owner, first.id, 'withdraw');
  const returned = await submit();
  await act(manager, returned.id, 'review', 'reject');
  // A rejected handoff has ended, so even its submitter cannot withdraw it.
  await assert.rejects(act(hr, returned.id, 'withdraw'), /已办结/);

  // Taken after the extra cost was booked, so a later difference could come only from the handoff.
  const booked = costsOf(STORE.chaoyang, period);
  const { id } = await submit();
  // The order counts: finance can receive only after the manager has confirmed.
  for (const person of [manager, finance]) await act(person, id, 'review');
  const { status, stale, total } = await read(id);
  assert.deepEqual([status, stale, total], ['received', false, first.total + 40_000]);
  assert.deepEqual(costsOf(STORE.chaoyang, period), booked);

  changeCost(50_000);
  assert.equal((await read(id)).stale, true);
  // Goes through because the received handoff is now stale; otherwise it would be refused as
  // needless.
  await submit();
});
