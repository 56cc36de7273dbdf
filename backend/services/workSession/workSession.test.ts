import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { DAY, MINUTE, moveClock } from '../../core/clock.ts';
import { staffOf } from '../../core/staff.ts';
import { memberSessions, staffSessions } from '../../core/tokens.ts';
import { requireRight, requireStaff } from '../../http/rights.ts';
import { Call } from '../../http/subject.ts';
import { connect, connectStaff } from '../../testing/connect.ts';

interface Account {
  businessId: number;
  accessToken: string;
  refreshToken: string;
}

const post = connect();
const myAccess = ({ accessToken }: Account) =>
  connect(undefined, { authorization: `Bearer ${accessToken}` })('GET /api/rbac/my-access');
const refresh = ({ refreshToken }: Account) => post<Account>('POST /api/auth/refresh', { refreshToken });

async function exchange(person: Person) {
  const token = memberSessions.open(person.id).accessToken;
  return (await post<{ merchantAccounts: Account[] }>('POST /api/auth/app-exchange', { token }))
    .merchantAccounts;
}

function callOf(person: Person, headers: Record<string, string | number> = {}) {
  const { accessToken } = staffSessions.open({ memberId: person.id, staffId: staffOf(person).id });
  const sent = new Headers({ authorization: `Bearer ${accessToken}` });
  for (const [name, value] of Object.entries(headers)) sent.set(name, String(value));
  return new Call(new Request('http://backend/api/any', { headers: sent }), {});
}

test('a member gets one account for each business that employs them', async () => {
  const businessIds = async (person: Person) => (await exchange(person)).map((one) => one.businessId);
  assert.deepEqual(await businessIds(PEOPLE.twoBusinesses), [BUSINESS.chenguang, BUSINESS.feiyu]);
  assert.deepEqual(await businessIds(PEOPLE.regular), []);
  await assert.rejects(post('POST /api/auth/app-exchange', { token: 'unknown' }), { status: 401 });
});

test('portals, workspaces and stores that were not granted are refused', () => {
  const cases: [Person, Record<string, string | number>][] = [
    [PEOPLE.advisor, { 'x-portal': 'hq' }],
    [PEOPLE.finance, { 'x-portal': 'hq', 'x-role-workspace': 'operations' }],
    [PEOPLE.manager, { 'x-portal': 'store', 'x-stadium-id': STORE.wangjing }],
    [PEOPLE.manager, { 'x-portal': 'store', 'x-stadium-id': 'any' }],
    [PEOPLE.owner, { 'x-portal': 'store', 'x-stadium-id': STORE.fengtai }],
    [PEOPLE.operations, { 'x-operations-stadium': `${STORE.chaoyang},${STORE.fengtai}` }],
  ];
  for (const [person, headers] of cases) {
    assert.throws(() => requireStaff(callOf(person, headers)), { status: 403 }, JSON.stringify(headers));
  }
});

test('a request covers the stores it names, else those of the post', () => {
  const cases: [Person, Record<string, string | number>, number[]][] = [
    [PEOPLE.manager, { 'x-stadium-id': STORE.haidian }, [STORE.haidian]],
    [PEOPLE.manager, { 'x-portal': 'sales' }, [STORE.chaoyang, STORE.haidian]],
    [PEOPLE.operations, { 'x-operations-stadium': STORE.xuhui }, [STORE.xuhui]],
    [PEOPLE.storeless, {}, []],
  ];
  for (const [person, headers, storeIds] of cases) {
    assert.deepEqual(requireStaff(callOf(person, headers)).storeIds, storeIds);
  }
});

test('an app that holds a foreign store can still learn its own', async () => {
  const call = connectStaff(PEOPLE.academic, { storeId: STORE.fengtai });
  assert.deepEqual((await call('GET /api/rbac/my-access')).stadiumIds, [STORE.chaoyang]);
  await call('GET /api/stadiums');
});

test('rights follow the role in force, or the configured set alone', () => {
  const lock = (call: Call) => () => requireRight(call, 'space_locks.space_lock', 'space:lock');
  assert.doesNotThrow(lock(callOf(PEOPLE.owner)));
  assert.doesNotThrow(lock(callOf(PEOPLE.manager)));
  assert.throws(lock(callOf(PEOPLE.manager, { 'x-portal': 'sales' })), { status: 403 });
  assert.throws(lock(callOf(PEOPLE.configured)), { status: 403 });
  for (const keys of ['space_booking.create', '/trials /space-orders']) {
    assert.doesNotThrow(() => requireRight(callOf(PEOPLE.configured), keys, 'space:book'));
  }
});

const accountOf = async (person: Person) => (await exchange(person))[0] ?? assert.fail('no account');

test('tokens die when they run out, a minute after they are used, when revoked, or when their owner leaves', async () => {
  const first = await accountOf(PEOPLE.coach);
  moveClock(DAY);
  await assert.rejects(myAccess(first), { status: 401 });

  const renewed = await refresh(first);
  await myAccess(renewed);
  assert.deepEqual(await refresh(first), renewed);
  moveClock(MINUTE);
  await assert.rejects(refresh(first), { status: 401 });

  await post('POST /api/auth/logout', { refreshToken: renewed.refreshToken });
  await assert.rejects(myAccess(renewed), { status: 401 });

  const last = await accountOf(PEOPLE.coach);
  staffOf(PEOPLE.coach).state = 'left';
  await assert.rejects(myAccess(last), { status: 401 });
  await assert.rejects(refresh(last), { status: 401 });
  assert.deepEqual(await exchange(PEOPLE.coach), []);
});
