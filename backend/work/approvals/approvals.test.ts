import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { thisMonth } from '../../core/clock.ts';
import { sumOf } from '../../core/sums.ts';
import { connectStaff, type Place } from '../../testing/connect.ts';
import { costsOf } from '../finance/costs.ts';
import { APPROVAL } from './cast.ts';

const { owner, manager, finance, hr, coach, advisor, twoBusinesses } = PEOPLE;
const { lighting, rent, seal, leave, newLead } = APPROVAL;

interface Row {
  id: number;
  leaveStart: string;
}

const listOf = (person: Person, query: string, place?: Place) =>
  connectStaff(person, place)<Row[]>(`GET /api/approvals?${query}`);

const review = (person: Person, id: number, place?: Place) =>
  connectStaff(person, place)(`POST /api/approvals/${id}/review`, { approve: true, remark: '同意' });

test('each finds what is theirs to decide or to see', async () => {
  const cases: [Person, string, number[], Place?][] = [
    [owner, 'scope=todo', [lighting, rent, seal, leave, newLead]],
    [owner, 'scope=todo&type=seal,leave', [seal, leave]],
    [manager, 'scope=todo', [rent, seal, leave]],
    [manager, 'scope=all&status=1', [lighting, rent, seal, leave]],
    [twoBusinesses, 'scope=all', [newLead]],
    [twoBusinesses, 'scope=all', [], { businessId: BUSINESS.feiyu }],
    [hr, 'scope=todo', [newLead]],
    [finance, 'scope=todo', []],
    [finance, 'scope=all&status=1', [lighting, rent]],
    [coach, 'scope=mine', [leave]],
  ];
  const seeded: number[] = Object.values(APPROVAL);
  for (const [person, query, expected, place] of cases) {
    const ids = (await listOf(person, query, place)).map(({ id }) => id).filter((id) => seeded.includes(id));
    assert.deepEqual(ids.toSorted(), expected, `${person.about}: ${query}`);
  }
  await assert.rejects(listOf(coach, 'scope=all'), { status: 403 });
  await assert.rejects(listOf(manager, 'scope=todo', { workspace: 'advisor' }), { status: 403 });
});

test('rent is booked once, and by nobody who may not decide it', async () => {
  await assert.rejects(review(manager, lighting), /本人/);
  await assert.rejects(review(hr, rent), { status: 403 });
  await assert.rejects(review(twoBusinesses, rent), { status: 404 });
  await assert.rejects(review(manager, rent, { workspace: 'advisor' }), { status: 403 });

  const booked = () => sumOf(costsOf(STORE.chaoyang, thisMonth(1)), ({ amount }) => amount);
  const before = booked();
  await review(manager, rent);
  await assert.rejects(review(owner, rent), /已处理/);
  await assert.rejects(connectStaff(finance)(`POST /api/approvals/${rent}/withdraw`), /已处理/);
  assert.equal(booked() - before, 600_000);
});

test('a request is checked, filed once, and can be filed again after its withdrawal', async () => {
  const day = { type: 'leave', title: '事假', leaveStart: '2031-05-06 09:00', leaveEnd: '2031-05-06 18:00' };
  const raise = (person: Person, body: object) =>
    connectStaff(person)<Row>('POST /api/approvals', { ...day, ...body });
  for (const [person, body, words] of [
    [advisor, { type: 'payment', amount: 100 }, /不支持/],
    [owner, { type: 'staff_access' }, /不支持/],
    [finance, { type: 'payment', amount: 0.5 }, /金额/],
    [advisor, { leaveEnd: '2031-05-06 08:00' }, /晚于/],
    [advisor, { leaveEnd: '2031-06-31 08:00' }, /开始和结束/],
    [advisor, { stadiumId: STORE.xuhui }, /无权操作该门店/],
  ] as const) {
    await assert.rejects(raise(person, body), words);
  }

  const { id } = await raise(advisor, {});
  await assert.rejects(raise(advisor, {}), /相同的申请/);
  const [newest] = await listOf(manager, 'scope=todo');
  assert.deepEqual([newest?.id, newest?.leaveStart.slice(0, 16)], [id, '2031-05-06T09:00']);
  await connectStaff(advisor)(`POST /api/approvals/${id}/withdraw`);
  await assert.rejects(review(manager, id), /已处理/);
  await raise(advisor, {});
});
