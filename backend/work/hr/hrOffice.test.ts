/*
 * Drives the purchase, shift, dossier, reward and notice routes as connected staff and checks who
 * is let in, which step may follow which, and what a repeated request does. The connections are
 * opened once at the top and shared by the tests, which work on the seeded records named in the
 * cast. A test typically tries the forbidden step first, then the permitted one, then reads the
 * result back through another route. Steps within a test therefore depend on their order.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { DAY, isoText, momentOf, moveClock, thisMonth, today } from '../../core/clock.ts';
import { roleTemplates, staffOf } from '../../core/staff.ts';
import { connectStaff } from '../../testing/connect.ts';
import { CANDIDATE, HR_NOTICE, ITEM, REWARD, SHIFT } from './cast.ts';

type Row = Record<string, unknown>;

const owner = connectStaff(PEOPLE.owner);
const hr = connectStaff(PEOPLE.hr);
const manager = connectStaff(PEOPLE.manager);
const coach = connectStaff(PEOPLE.coach);
/**
 * One person works for two businesses, so the chosen business alone decides what this connection
 * and the next one may reach.
 */
const stranger = connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.feiyu });
const wangjingManager = connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.chenguang });
const note = '已核对';

test("nobody reads another's dossier, shifts, notices or rewards without the right", async () => {
  const dossier = `GET /api/hr/employees/${staffOf(PEOPLE.coach).id}/dossier`;
  // These lists answer an outsider with an empty array instead of a refusal, which is checked
  // further down.
  const lists = [
    `attendance?period=${today(-1).slice(0, 7)}`,
    'notices',
    'referral-rewards',
    'inventory-tasks',
  ];
  const routes = [...lists, 'employees', 'referral-stats', 'campuses'].map((path) => `GET /api/hr/${path}`);
  for (const route of [dossier, ...routes]) {
    // HR must succeed first. Without this call, a route that refused everybody would pass the
    // checks that follow.
    await hr(route);
    for (const person of [PEOPLE.coach, PEOPLE.finance, PEOPLE.configured]) {
      await assert.rejects(connectStaff(person)(route), { status: 403 }, route);
    }
  }
  for (const path of lists) assert.deepEqual(await stranger(`GET /api/hr/${path}`), [], path);
  // Here the answer is 404, not 403: a reader who lacks reach isn't told that the employee exists.
  for (const outsider of [stranger, wangjingManager]) {
    await assert.rejects(outsider(dossier), { status: 404 });
  }
  await assert.rejects(manager(`GET /api/hr/employees/${staffOf(PEOPLE.hr).id}/dossier`), { status: 404 });

  const seen = await wangjingManager<Row[]>('GET /api/hr/notices');
  assert.deepEqual(
    seen.map(({ id }) => id),
    [HR_NOTICE.checkUp],
  );
});

test('a dossier leaves out the recruitment and the items of which its reader has no right', async () => {
  const dossier = `GET /api/hr/employees/${staffOf(PEOPLE.withNotices).id}/dossier`;
  // A list that is absent gives undefined, which doesn't equal 0, so the dossier has to carry an
  // empty list where the right is missing.
  const sizes = async (reader: typeof hr) => {
    const { cases, candidates, holdings } = await reader<Record<string, Row[]>>(dossier);
    return [cases?.length, candidates?.length, holdings?.length];
  };
  const template = { businessId: BUSINESS.chenguang, name: '档案', menuPaths: [] };
  // Gives the reader a role with the right to view cases and nothing else, which is why only the
  // first of the three counts stays at 1.
  staffOf(PEOPLE.operations).templateId = roleTemplates.add({
    ...template,
    permissionKeys: ['hr_lifecycle.view'],
  }).id;
  assert.deepEqual(await sizes(hr), [1, 1, 1]);
  assert.deepEqual(await sizes(connectStaff(PEOPLE.operations)), [1, 0, 0]);
});

test('a purchase is filed once, received after its approval, never beyond its quantity, and reported', async () => {
  const path = `/api/hr/items/${ITEM.paper}`;
  // The second filing carries the same request key and must return the first id instead of
  // creating another purchase.
  const order = { quantity: 30, amount: 9000, reason: note, requestKey: 'one' };
  const { id } = await hr(`POST ${path}/purchases`, order);
  assert.deepEqual(await hr(`POST ${path}/purchases`, order), { id });
  const receive = (quantity: number, requestKey: string) =>
    hr(`POST ${path}/purchases/${id}/receive`, { quantity, reason: note, requestKey });
  const task = async () =>
    (await hr<Row[]>('GET /api/hr/inventory-tasks')).find((row) => row.id === ITEM.paper);
  // The refused receipt uses key 'a', and so does the one that succeeds after approval. A refusal
  // must therefore not use up its key.
  await assert.rejects(receive(20, 'a'), /审批通过后/);
  // The seeded movements leave 40 - 18 - 15 - 1 = 6 rolls, under the alert line of 10.
  assert.equal((await task())?.lowStock, true);

  const [approval] = await hr<Row[]>('GET /api/approvals?scope=mine');
  await manager(`POST /api/approvals/${approval?.id}/review`, { approve: true, remark: '可以' });
  // Sent twice with one key, the 20 rolls count once. Of the 30 ordered 10 remain, so a receipt of
  // 11 is refused. If both had counted, the purchase would already be overfilled.
  await receive(20, 'a');
  await receive(20, 'a');
  await assert.rejects(receive(11, 'b'), /待收 10 卷/);
  // A count sets the stock to the number found. Here 26 is also what the books give, 6 + 20, and
  // the count is no longer due afterwards.
  await hr(`POST ${path}/movements`, { action: 'count', quantity: 26, reason: note });
  assert.partialDeepStrictEqual(await hr(`GET ${path}/purchases`), [
    { status: 2, received: 20, remark: '可以' },
  ]);
  assert.partialDeepStrictEqual(await task(), { stock: 26, lowStock: false, countDue: false });
  assert.partialDeepStrictEqual(await hr(`GET /api/hr/items/monthly?month=${thisMonth()}`), {
    totals: [{ category: 'office', requested: 30, requestedAmount: 9000, received: 20 }],
  });
});

test('a corrected shift needs a second person, and a correction that is sent back leaves no trace in its times', async () => {
  const act = (by: typeof hr, action: string, more = {}) =>
    by(`POST /api/hr/attendance/${SHIFT.noClockOut}`, { action, note, ...more });
  const record = async () =>
    (await hr<{ record: Row }[]>(`GET /api/hr/attendance?period=${today(-1).slice(0, 7)}`)).find(
      (row) => row.record.id === SHIFT.noClockOut,
    )?.record;
  // Hours count from the start of yesterday and may be negative: -15 is nine o'clock on the day
  // before, which the test below uses for a start on the wrong date.
  const at = (hour: number) => isoText(momentOf(today(-1), hour * 60));
  const times = { actualStart: at(9), actualEnd: at(17) };

  // There is nothing to approve until someone has filed the corrected times.
  await assert.rejects(act(owner, 'approve'), /状态已变化/);
  await assert.rejects(act(hr, 'observe', { ...times, actualEnd: at(8) }), /须晚于/);
  await assert.rejects(act(hr, 'observe', { ...times, actualStart: at(-15) }), /与班次日期不符/);
  await act(hr, 'observe', times);
  // HR filed the correction, so HR can't approve it as well; the owner has to decide.
  await assert.rejects(act(hr, 'approve'), { status: 403 });
  await act(owner, 'reject');
  // Sending it back restores the anomaly and the empty clock-out. The same correction can then be
  // filed again and approved.
  assert.partialDeepStrictEqual(await record(), { status: 'anomaly', anomaly: '下班缺卡', actualEnd: null });
  await act(hr, 'observe', times);
  await act(owner, 'approve');
  assert.partialDeepStrictEqual(await record(), { status: 'resolved', anomaly: '', ...times });
});

test('a reward is decided once by the HR lead, paid by the owner, and its referrer sees each step', async () => {
  const decide = (by: typeof hr, action: string, amount?: number | null) =>
    by(`POST /api/hr/referral-rewards/${REWARD.pending}`, { action, note, amount });
  // Builds the expected totals in the order paid, approved but not yet paid, and number still
  // pending.
  const sums = (rewardPaid: number, rewardApproved: number, rewardPendingCount: number) => ({
    totals: { rewardPaid, rewardApproved, rewardPendingCount },
  });
  assert.partialDeepStrictEqual(await coach('GET /api/hr-referrals/stats'), sums(50_000, 0, 1));
  await assert.rejects(decide(owner, 'paid'), /状态已变化/);
  await assert.rejects(decide(hr, 'approve', null), /奖励金额/);
  await decide(hr, 'approve', 30_000);
  // Once approved, the amount is settled: even the owner can't approve again with another figure.
  await assert.rejects(decide(owner, 'approve', 1), /状态已变化/);
  await assert.rejects(decide(hr, 'paid'), { status: 403 });
  assert.partialDeepStrictEqual(await hr('GET /api/hr/referral-stats'), sums(50_000, 30_000, 0));
  // The amount of 1 sent along with the payment has no effect. The referrer sees ¥300.00, the
  // approved 30,000 at a hundred to the yuan.
  await decide(owner, 'paid', 1);
  assert.partialDeepStrictEqual(await coach('GET /api/hr-referrals/mine'), {
    rows: [{ id: CANDIDATE.hired, name: '唐*', rewardStatus: '¥300.00 已发放' }],
  });
});

test('a notice goes out once, to staff of the chosen stores, who are reminded once a day until they read it', async () => {
  const staffIds = [PEOPLE.coach, PEOPLE.advisor].map((person) => staffOf(person).id);
  const notice = { category: 'business', title: '冬季作息', content: note, staffIds, requestKey: 'one' };
  // Both recipients must belong to the chosen stores. The refused attempt shares its key with the
  // valid one below, which must still go out.
  await assert.rejects(
    hr('POST /api/hr/notices', { ...notice, stadiumIds: [STORE.wangjing] }),
    /不在所选门店/,
  );
  const publish = () =>
    hr('POST /api/hr/notices', { ...notice, stadiumIds: [STORE.chaoyang, STORE.haidian] });
  const { id } = await publish();
  assert.deepEqual(await publish(), { id });

  // Connects anew for each reminder, so the one sent after the clock has moved doesn't lean on an
  // earlier connection.
  const remind = () => connectStaff(PEOPLE.hr)(`POST /api/hr/notices/${id}/remind`, {});
  assert.deepEqual(await remind(), { sent: 2, pending: 2 });
  await coach('POST /api/notifications/read-all', {});
  // The coach has read the notice and the advisor was already reminded today, so one is pending
  // and none is sent. A day later the advisor can be reminded again.
  assert.deepEqual(await remind(), { sent: 0, pending: 1 });
  // Moves the clock that the tests of this process share; a test added below this one would start
  // a day later.
  moveClock(DAY);
  assert.deepEqual(await remind(), { sent: 1, pending: 1 });
});
