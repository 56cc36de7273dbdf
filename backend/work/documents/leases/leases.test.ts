/*
 * Tests the lease contracts through their HTTP routes: who may read them, what a failed payment
 * request leaves behind, and one instalment from approval to payout. The last test approves, pays
 * and moves the clock forward in shared state, so a test that needs the seeded state has to stand
 * before it.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE, type Person } from '../../../core/cast.ts';
import { DAY, isoText, momentOf, moveClock, now, thisMonth } from '../../../core/clock.ts';
import { colleague } from '../../../services/workSession/cast.ts';
import { connectStaff } from '../../../testing/connect.ts';
import { costsOf } from '../../finance/costs.ts';
import { LEASE } from './cast.ts';
import type { LeaseWire, PlanWire } from './subject.ts';

const { owner, finance, manager, advisor, twoBusinesses } = PEOPLE;

const leasesOf = (person: Person) => connectStaff(person)<LeaseWire[]>('GET /api/lease-contracts');

const plansOf = (id: number, call = connectStaff(finance)) =>
  call<PlanWire[]>(`GET /api/lease-contracts/${id}/plans`);

test('leases are read at their own stores, and in finance only by its lead', async () => {
  assert.deepEqual(
    (await leasesOf(manager)).map(({ id }) => id),
    [LEASE.chaoyang],
  );
  // Keeps the fields of the finance lead except where `colleague` and the id replace them, so a
  // refusal turns on who the person is.
  const clerk = { ...finance, id: 0, ...colleague(6, '蒋文博', 1) };
  for (const person of [advisor, clerk]) await assert.rejects(leasesOf(person), /权限/);
  for (const call of [connectStaff(manager), connectStaff(twoBusinesses, { businessId: BUSINESS.feiyu })]) {
    await assert.rejects(plansOf(LEASE.terminated, call), /无权查看/);
  }
});

test('a request that cannot be raised leaves its reason', async () => {
  const [failed, next] = await plansOf(LEASE.terminated);
  assert.match(failed?.error ?? '', /没有可用的审批人/);
  assert.deepEqual([failed?.documentId, next?.cancelled], [null, true]);
});

test("an instalment's request becomes rent once, and the next is raised on its day", async () => {
  const [first, second] = await plansOf(LEASE.chaoyang);
  assert.ok(first && second);
  const act = (person: Person, deed: string, body: object) =>
    connectStaff(person)(`POST /api/approvals/financial/${first.documentId}/${deed}`, {
      note: '好',
      ...body,
    });
  // One after the other, in the order of the chain's steps.
  for (const person of [manager, finance, owner]) await act(person, 'review', { action: 'approve' });
  await act(finance, 'cost', { action: 'cost-confirm' });
  // This month lies before the paid quarter, the other two are its first and last months.
  // Expecting a list of one amount catches a missing rent as well as a doubled one.
  for (const period of [thisMonth(), thisMonth(1), thisMonth(3)]) {
    const rents = costsOf(STORE.chaoyang, period).filter(({ kind }) => kind === 'rent');
    assert.deepEqual(
      rents.map(({ amount }) => amount),
      [first.allocations[0]?.amount],
      period,
    );
  }

  // Just the beginning that `INLINE_IMAGE` asks of a PNG.
  const receipt = 'data:image/png;base64,iVBORw0KGgo';
  await act(finance, 'payout', { bankReference: '8273', paidAt: isoText(now()), receipt });
  assert.equal((await leasesOf(manager))[0]?.nextPayDate, second.dueDate);

  const raised = async () => (await plansOf(LEASE.chaoyang)).filter(({ documentId }) => documentId).length;
  // Moves to just before the day on which the next request is due to be raised. With a due date on
  // the 20th and `daysBefore` 10, that is the end of the 9th; one more `DAY` reaches the 10th, and
  // the second document appears.
  moveClock(momentOf(second.dueDate, -1) - second.daysBefore * DAY - now());
  assert.equal(await raised(), 1);
  moveClock(DAY);
  assert.equal(await raised(), 2);
});
