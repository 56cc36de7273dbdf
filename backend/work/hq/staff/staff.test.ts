/*
 * Exercises the staff routes from outside, signing in as different people and checking both the
 * answers and the stored accounts. Helpers send a change, sign a person in through the app
 * exchange and let the owner decide a request. The tests cover who sees whom, the life of a new
 * account, the limits on each administrator, the owner's consent and the effect of a new phone.
 * They share the seeded data, and within a test the order of steps matters.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE, type Person } from '../../../core/cast.ts';
import { roleTemplates, staffOf } from '../../../core/staff.ts';
import { memberSessions } from '../../../core/tokens.ts';
import { connect, connectStaff } from '../../../testing/connect.ts';
import { closeAccount } from './accounts.ts';

const { owner, manager, finance, hr, academic, advisor, coach, newcomer, twoBusinesses } = PEOPLE;
const { chaoyang, haidian, wangjing, xuhui, fengtai } = STORE;

const password = 'Tennis#2031';
/**
 * Looked up afresh at each call, within one business, because a person such as twoBusinesses can
 * have a post in another as well.
 */
const post = (person: Person) => staffOf(person, BUSINESS.chenguang);

/**
 * Name and stores go along by default, as the route refuses a missing name and takes missing
 * stores for an empty choice. Fields in `body` come last and so win.
 */
const configure = (by: Person, person: Person, body: object) =>
  connectStaff(by)(`PATCH /api/staff/${post(person).id}`, {
    name: person.name,
    stadiumScope: post(person).storeIds ?? [],
    ...body,
  });

/**
 * Goes from a member session to one connection per merchant account of that person. Someone
 * without an active account gets an empty list.
 */
async function accountsOf({ id }: Person) {
  const token = memberSessions.open(id).accessToken;
  const reply = await connect()<{ merchantAccounts: { accessToken: string }[] }>(
    'POST /api/auth/app-exchange',
    { token },
  );
  return reply.merchantAccounts.map(({ accessToken }) =>
    connect(undefined, { authorization: `Bearer ${accessToken}` }),
  );
}

/**
 * Takes the first row of the owner's list of waiting staff requests, so a test must decide its own
 * request before it files another.
 */
async function decideNewest(approve = true) {
  const [newest] = await connectStaff(owner)<{ id: number }[]>(
    'GET /api/approvals?scope=todo&type=staff_access',
  );
  await connectStaff(owner)(`POST /api/approvals/${newest?.id}/review`, { approve, remark: '已阅' });
}

test('the directory is for those who manage staff, and a manager sees her own stores', async () => {
  const namesFor = async (person: Person, query = '') =>
    (
      await connectStaff(person)<{ list: { name: string }[] }>(
        `GET /api/staff?page=1&pageSize=100&state=all${query}`,
      )
    ).list.map(({ name }) => name);
  await assert.rejects(namesFor(coach), { status: 403 });
  const atHerStores = await namesFor(manager);
  assert.deepEqual(
    [advisor, twoBusinesses, finance].map(({ name }) => atHerStores.includes(name)),
    [true, false, false],
  );
  // Compares the whole list, so order and length count too: a further seeded colleague in region 2
  // would break it.
  assert.deepEqual(await namesFor(hr, '&regionId=2'), ['沈一鸣', '陆嘉树']);
});

test("a new account signs in with its role's rights, until it is disabled", async () => {
  const body = {
    name: newcomer.name,
    phone: newcomer.phone,
    password,
    role: 'coach',
    stadiumScope: [chaoyang],
  };
  await connectStaff(manager)('POST /api/staff', body);
  // The same body fails for HR because the manager's call has just taken that phone.
  await assert.rejects(connectStaff(hr)('POST /api/staff', body), /已是本企业员工/);
  const [asCoach] = await accountsOf(newcomer);
  assert.ok(asCoach);
  const { baseRole, stadiumIds } = await asCoach('GET /api/rbac/my-access');
  assert.deepEqual([baseRole, stadiumIds], ['coach', [chaoyang]]);
  await assert.rejects(asCoach('POST /api/staff', body), { status: 403 });

  closeAccount(post(newcomer), 'disabled');
  // The connection was opened while the account was active, so this shows that disabling ends a
  // running session and does not merely block new ones.
  await assert.rejects(asCoach('GET /api/rbac/my-access'), { status: 401 });
  assert.deepEqual(await accountsOf(newcomer), []);
});

test('nobody changes an account, or gives a role or a store, above their own', async () => {
  // Each row holds who acts, on whom, what they send and the words of the refusal. An empty body
  // still sends name and stores, so those rows fail on the right to touch the person at all.
  for (const [by, person, body, words] of [
    [hr, hr, {}, /无权修改/],
    [hr, finance, {}, /无权修改/],
    [hr, coach, {}, /无权修改/],
    [hr, advisor, { role: 'finance' }, /无权设置/],
    [manager, advisor, { role: 'manager' }, /无权设置/],
    [manager, advisor, { stadiumScope: [chaoyang, xuhui] }, /无权操作该门店/],
    [manager, PEOPLE.withNotices, {}, /员工不存在/],
    [owner, advisor, { stadiumScope: [fengtai] }, /无权操作该门店/],
    [owner, advisor, { role: 'owner' }, /超级管理员/],
    [owner, owner, { role: 'coach' }, /超级管理员/],
    [owner, advisor, { stadiumScope: [] }, /销售工作台将没有门店/],
    [owner, advisor, { phone: coach.phone }, /已是本企业员工/],
    [owner, advisor, { password: 'short' }, /密码/],
  ] as const) {
    await assert.rejects(configure(by, person, body), words);
  }
  const cashier = roleTemplates.find(({ name }) => name.includes('出纳'));
  const match = (by: Person) =>
    connectStaff(by)(`POST /api/staff/${post(advisor).id}/role`, { roleId: cashier?.id });
  // HR may not match this template but the owner may, and the owner's match takes effect without a
  // request.
  await assert.rejects(match(hr), /无权匹配/);
  await match(owner);
  assert.equal((await connectStaff(advisor)('GET /api/rbac/my-access')).roleName, cashier?.name);
});

test("a manager's account changes with the owner's consent, and only as it was when HR asked", async () => {
  const stores = () => post(twoBusinesses).storeIds;
  const askForTwo = () => configure(hr, twoBusinesses, { stadiumScope: [wangjing, haidian] });
  assert.equal((await askForTwo()).pendingApproval, true);
  // The first request still waits, so the second is refused by its topic, and the stores remain as
  // they were.
  await assert.rejects(askForTwo(), /已有待审批/);
  assert.deepEqual(stores(), [wangjing]);

  await configure(owner, twoBusinesses, { stadiumScope: [xuhui] });
  // The owner's own change altered the stores on which the request was based, so approving is
  // refused. The request goes on waiting and has to be rejected before HR can ask again.
  await assert.rejects(decideNewest(), /已有变动/);
  await decideNewest(false);
  assert.deepEqual(stores(), [xuhui]);

  await askForTwo();
  await decideNewest();
  // The stores arrive in the order in which they were sent.
  assert.deepEqual(stores(), [wangjing, haidian]);
});

test('after a change of phone the old one is signed out', async () => {
  // Signed in before the change, so that this connection belongs to the old phone.
  const [before] = await accountsOf(academic);
  assert.ok(before);
  assert.equal((await configure(hr, academic, { phone: PEOPLE.rival.phone })).phoneChanged, true);
  await assert.rejects(before('GET /api/staff/me'), { status: 401 });
  // The account follows the phone: its former holder finds none, and the person with the new
  // number finds one.
  assert.deepEqual([(await accountsOf(academic)).length, (await accountsOf(PEOPLE.rival)).length], [0, 1]);
});
