/*
 * Follows hiring requests, candidates, lifecycle cases and items through their routes and checks
 * rights, approval chains and the effects on staff, pay and stock. Shared helpers build approval
 * steps and bring a case to the point where it can be applied. Several tests change seeded staff
 * or items, so the numbers they expect follow from the seeds and from the steps before them. Some
 * results are read straight from the staff, payslip and pay modules instead of over a route.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { DAY, isoText, now, thisMonth, today } from '../../core/clock.ts';
import { staffOf } from '../../core/staff.ts';
import { sumOf } from '../../core/sums.ts';
import { COACH } from '../../services/workSession/cast.ts';
import { connectStaff } from '../../testing/connect.ts';
import { calculate } from '../payroll/calculation.ts';
import { PAYSLIP } from '../payroll/cast.ts';
import { payslips, STATUS } from '../payroll/payslips.ts';
import { payTermsOf } from '../payroll/templates.ts';
import { CANDIDATE, HIRING_REQUEST, HR_CASE, ITEM } from './cast.ts';

const owner = connectStaff(PEOPLE.owner);
const hr = connectStaff(PEOPLE.hr);
const manager = connectStaff(PEOPLE.manager);
const note = '已核对';
/**
 * Makes one approval step per person, in the order given, each due a day from now. The order
 * matters, because some requests demand the owner as the last signer.
 */
const stepsOf = (...people: Person[]) =>
  people.map((person) => ({ title: '审批', assigneeId: staffOf(person).id, dueAt: isoText(now() + DAY) }));

test('records are read only with the right, within their own stores and business', async () => {
  const stranger = connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.feiyu });
  // This manager belongs to the same business as the records but to another store, while the
  // stranger connects for another business. Both get 404.
  const otherManager = connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.chenguang });
  for (const path of [
    `hiring-requests/${HIRING_REQUEST.recruiting}/detail`,
    `hiring-requests/${HIRING_REQUEST.recruiting}/result-export`,
    `hr/candidates/${CANDIDATE.offered}/detail`,
    `hr/candidates/${CANDIDATE.offered}/offer-document?version=4`,
    `hr/candidates/${CANDIDATE.offered}/attachments`,
    `hr/cases/${HR_CASE.transfer}/detail`,
    `hr/cases/${HR_CASE.transfer}/evidence`,
    `hr/cases/${HR_CASE.salary}/attachments`,
    `hr/items/${ITEM.polo}/movements`,
  ]) {
    const route = `GET /api/${path}`;
    // Proves that the route and its ids work, so the refusals below come from the reader and not
    // from a wrong path.
    await hr(route);
    await assert.rejects(connectStaff(PEOPLE.finance)(route), { status: 403 }, path);
    await assert.rejects(otherManager(route), { status: 404 }, path);
    await assert.rejects(stranger(route), { status: 404 }, path);
  }
  for (const list of ['hiring-requests', 'hr/candidates', 'hr/cases', 'hr/items']) {
    // A list isn't refused to a reader from another business; it just counts nothing.
    assert.equal((await stranger(`GET /api/${list}/page`)).total, 0, list);
  }
});

test("each of the cases' counts is the length of the list that it opens", async () => {
  // With a page size of 1 the metrics still have to cover all cases, not just the one on the page.
  const { metrics } = await hr('GET /api/hr/cases/page?pageSize=1');
  const total = async (query: string) => Number((await hr(`GET /api/hr/cases/page?${query}`)).total);
  const review = await total('status=review');
  assert.deepEqual(metrics, {
    review,
    overdue: await total('overdue=true'),
    active: review + (await total('status=execution')),
  });
  // In the evening, those due today join them.
  assert.notEqual(await total('overdue=true'), 0);
  assert.equal(await total('mine=true'), 1);
});

test('a request beyond the capacity needs its reason and the owner, and reserves its places', async () => {
  const post = { stadiumId: STORE.haidian, role: 'coach' };
  // The defaults ask for 2 places with HR as the only signer; each call overrides the part under
  // test.
  const ask = (more: object) =>
    manager('POST /api/hiring-requests', {
      ...post,
      headcount: 2,
      reason: '加班次',
      steps: stepsOf(PEOPLE.hr),
      ...more,
    });
  await assert.rejects(
    owner('PUT /api/hiring-requests/capacity', { ...post, capacity: null, note }),
    /岗位编制应为/,
  );
  // With a capacity of 2, one place is left, so the default request for 2 goes over it.
  await owner('PUT /api/hiring-requests/capacity', { ...post, capacity: 2, note });

  await assert.rejects(ask({ steps: [] }), /审批节点/);
  await assert.rejects(ask({ stadiumId: 0 }), /请选择门店/);
  await assert.rejects(ask({}), /剩余编制 1 人/);
  // Giving a reason isn't enough: the default chain ends with HR, and a request over capacity must
  // end with the owner.
  await assert.rejects(ask({ overCapacityReason: '暑期' }), /末节点须为企业管理员/);
  const over = { overCapacityReason: '暑期', steps: stepsOf(PEOPLE.hr, PEOPLE.owner) };
  const { id } = await ask(over);
  // The same request can't be filed again while the first is still open.
  await assert.rejects(ask(over), /请勿重复提交/);

  const reserved = async () =>
    (await hr(`GET /api/hiring-requests/capacity?stadiumId=${post.stadiumId}&role=coach`)).reserved;
  assert.equal(await reserved(), 2);
  // Rejecting the request releases its 2 reserved places.
  await hr(`POST /api/hiring-requests/${id}/review`, { action: 'reject', note });
  assert.equal(await reserved(), 0);
});

test('a request at work is closed only by a reviewed result, whose every turn stays in its history', async () => {
  const path = `/api/hiring-requests/${HIRING_REQUEST.recruiting}`;
  const submit = (type: string) =>
    hr(`POST ${path}/result`, { type, summary: '暂停', steps: stepsOf(PEOPLE.manager) });
  // Setting the status directly is refused; the request can be closed only through a reviewed
  // result.
  await assert.rejects(hr(`PATCH ${path}`, { status: 4, remark: note }), /提交招聘结果复核/);
  await assert.rejects(submit('filled'), /尚未招满/);
  await submit('terminated');
  // One result at a time may be under review. After it is rejected, a new one can be submitted.
  await assert.rejects(submit('terminated'), /正在复核/);
  await manager(`POST ${path}/result-review`, { action: 'reject', note });
  await submit('terminated');
  // Spreads a single step into the body, which hands the review to the owner. The manager held it
  // until then and is now refused with 403.
  await owner(`POST ${path}/result-review`, { action: 'reassign', ...stepsOf(PEOPLE.owner)[0], note });
  await assert.rejects(manager(`POST ${path}/result-review`, { action: 'approve', note }), { status: 403 });
  await owner(`POST ${path}/result-review`, { action: 'approve', note });

  const { status, events } = await hr<{ status: number; events: { hiringResult?: { state: string } }[] }>(
    `GET ${path}/detail`,
  );
  assert.equal(status, 4);
  // The turns are submit, reject, submit, reassign and approve. Reassigning records 'review' once
  // more, hence the two in a row. Events that carry no result are dropped by the empty array.
  assert.deepEqual(
    events.flatMap((event) => event.hiringResult?.state ?? []),
    ['review', 'rejected', 'review', 'review', 'confirmed'],
  );
});

test("the board's funnel is the sum of its channels, and an interview to come has no attendance", async () => {
  // Reaches two days ahead, so that an interview still to come falls within the range.
  const range = new URLSearchParams({ start: isoText(now() - 30 * DAY), end: isoText(now() + 2 * DAY) });
  type Counted = { counts: Record<string, number> };
  const { counts, channels } = await hr<Counted & { channels: Counted[] }>(
    `GET /api/hr/recruitment-report?${range}`,
  );
  assert.deepEqual(counts, { applied: 5, screening: 4, interview: 4, offer: 2, accepted: 1, hired: 1 });
  for (const [stage, count] of Object.entries(counts)) {
    // A channel may leave out a stage that it has no candidates for; it then counts as 0.
    assert.equal(
      sumOf(channels, (channel) => channel.counts[stage] ?? 0),
      count,
      stage,
    );
  }
  const interviews = await hr<object[]>(`GET /api/hr/interviews?${range}`);
  // The key itself must be missing for the coming interview. A false value would say that the
  // candidate stayed away.
  assert.deepEqual(
    interviews.map((entry) => 'attended' in entry),
    [true, true, true, false],
  );
  await assert.rejects(manager(`GET /api/hr/recruitment-report/export?${range}`), { status: 403 });
});

test('a candidate moves one stage at a time, and is hired only with their own account', async () => {
  const follow = (body: object) =>
    hr(`POST /api/hr/candidates/${CANDIDATE.offered}/events`, { note, ...body });
  // The candidate has an offer but hasn't accepted it, so hiring would skip a stage.
  await assert.rejects(follow({ stage: 'hired' }), /不能改为「已入职」/);
  await assert.rejects(follow({ recruitment: { kind: 'interview', score: 101 } }), /评分应为/);
  await follow({ stage: 'accepted' });
  // Repeating the current stage is refused too, so a second click can't record the step twice.
  await assert.rejects(follow({ stage: 'accepted' }), /不能改为/);
  await assert.rejects(follow({ stage: 'hired', staffId: 0 }), /请选择关联的已开通员工/);
  // An existing account isn't enough: its phone number has to match the candidate's.
  await assert.rejects(follow({ stage: 'hired', staffId: staffOf(PEOPLE.coach).id }), /手机号与候选人不一致/);
});

test('stock follows the movements, each booked once, and nobody gives back more than they hold', async () => {
  const staffId = staffOf(PEOPLE.academic).id;
  const move = (action: string, quantity: number | null, more = {}) =>
    hr(`POST /api/hr/items/${ITEM.balls}/movements`, { action, quantity, reason: note, ...more });
  const stock = async () => (await hr(`GET /api/hr/items/${ITEM.balls}/detail`)).stock;

  // Starts from a count, so the figures below don't depend on the seeded movements.
  await move('count', 5);
  await assert.rejects(move('receive', null), /数量应为/);
  await assert.rejects(move('issue', 6, { staffId }), /库存不足/);
  const issue = () => move('issue', 3, { staffId, requestKey: 'one' });
  // Both calls carry one key and return the same id. Had the issue been booked twice, 6 would have
  // been asked of a stock of 5.
  assert.deepEqual(await issue(), await issue());
  // Taken from the 3 that the person holds, which leaves 1 with them. The stock stays at 5 - 3 =
  // 2.
  await move('consume', 2, { staffId });
  assert.equal(await stock(), 2);
  await assert.rejects(move('return', 2, { staffId }), /名下只有 1/);
  await move('return', 1, { staffId });
  // No name is given, so the loss comes out of the stock: 2 + 1 returned - 1 lost = 2.
  await move('loss', 1);
  assert.equal(await stock(), 2);
});

/**
 * Files a case as HR, has the owner approve it and returns a function that performs further
 * actions as HR. Entries in `more` replace the defaults. If filing is refused, the promise rejects
 * with that refusal, which lets a test check bad terms through this helper.
 */
async function approvedCase(person: Person, type: string, more: object = {}) {
  const terms = {
    staffId: staffOf(person).id,
    type,
    effectiveDate: today(),
    reason: note,
    steps: stepsOf(PEOPLE.owner),
  };
  const { id } = await hr('POST /api/hr/cases', { ...terms, ...more });
  const route = `POST /api/hr/cases/${id}/actions`;
  const act = (action: string, taskKey?: string) => hr(route, { action, note, taskKey });
  // Runs for each case made here: nothing may be applied before the approval.
  await assert.rejects(act('apply'), /不在执行中/);
  await owner(route, { action: 'approve', note });
  return act;
}

test('a transfer moves the store and the role, from its day on and once', async () => {
  const changes = { defaultStadiumId: STORE.wangjing, role: 'manager' };
  await assert.rejects(
    approvedCase(PEOPLE.academic, 'transfer', { changes, steps: stepsOf(PEOPLE.manager) }),
    /末节点须为企业管理员/,
  );
  // Approved today but effective tomorrow, so applying it has to wait.
  const early = await approvedCase(PEOPLE.academic, 'transfer', { changes, effectiveDate: today(1) });
  await assert.rejects(early('apply'), /未到生效日期/);
  await assert.rejects(approvedCase(PEOPLE.academic, 'transfer', { changes }), /已有进行中/);
  // Withdrawing the early case clears the way; while it was open, a second transfer for the same
  // person was refused.
  await early('withdraw');

  const act = await approvedCase(PEOPLE.academic, 'transfer', { changes });
  await act('apply');
  // Reads the access over a fresh connection, after the transfer has been applied.
  const { baseRole, stadiumIds } = await connectStaff(PEOPLE.academic)('GET /api/rbac/my-access');
  assert.deepEqual([baseRole, stadiumIds], ['manager', [STORE.wangjing]]);
  await assert.rejects(act('apply'), /请勿重复操作/);
  await assert.rejects(act('withdraw'), /不能撤回/);
  // Applying the change doesn't finish the case; its tasks have to be done first.
  await assert.rejects(act('complete'), /未完成的任务/);
});

test('a coach who moves keeps the lessons that are left at the old store', async () => {
  await hr(`POST /api/hr/cases/${HR_CASE.transfer}/actions`, { action: 'apply', note });
  // Two stores remain, whereas the transfer tested above leaves the person with the new store
  // alone. Without the second store the coach would lose access to the lessons still to be given
  // there.
  assert.deepEqual(staffOf(COACH.shen).storeIds, [STORE.haidian, STORE.chaoyang]);
});

test('a change of pay holds from its month on, and a manager outside its chain never sees it', async () => {
  const month = thisMonth();
  const monthBefore = thisMonth(-1);
  const payFor = (period: string) =>
    calculate(staffOf(PEOPLE.coach), { period, assessment: null, adjustments: [] });
  // Worked out before the case exists, to be compared once the change has been applied.
  const earlierPay = payFor(monthBefore);
  const { template } = payTermsOf(staffOf(PEOPLE.manager), month);
  const changes = { salaryTemplateId: template.id, enableTax: false };
  // Effective from the first of the month, so the whole current month is paid on the new terms.
  const act = await approvedCase(PEOPLE.coach, 'salary', { changes, effectiveDate: `${month}-01` });
  await act('apply');

  const { baseSalary, socialPersonal, housingFund, employerSocial, employerFund, incomeTax } =
    payFor(month).amounts;
  assert.equal(baseSalary, template.baseSalary);
  // Despite its name, `enableTax: false` clears the social insurance and housing fund amounts of
  // both sides, while income tax is still charged.
  assert.deepEqual([socialPersonal, housingFund, employerSocial, employerFund], [0, 0, 0, 0]);
  assert.ok(incomeTax > 0);
  assert.deepEqual(payFor(monthBefore), earlierPay);
  // The manager isn't among the signers of this case, so even its count must not reveal it.
  assert.equal((await manager(`GET /api/hr/cases/page?keyword=${PEOPLE.coach.name}`)).total, 0);
});

test('a leaver is signed out, and their case is archived only when their uniform is back', async () => {
  const leaver = connectStaff(PEOPLE.withPayslip);
  const staffId = staffOf(PEOPLE.withPayslip).id;
  const act = await approvedCase(PEOPLE.withPayslip, 'offboarding');
  // Shows that the connection works before the case is applied; otherwise the 401 below would
  // prove little.
  await leaver('GET /api/staff/me');
  await act('apply');
  await assert.rejects(leaver('GET /api/staff/me'), { status: 401 });
  assert.equal(payslips.need(PAYSLIP.toConfirm).status, STATUS.confirmed, 'their pay waits for nobody');

  // The message must end after the 2 shirts. This person also holds 2 tubs of balls, but those
  // needn't be returned and so don't hold up the case.
  await assert.rejects(act('task', 'items'), /未归还的物品：速干 Polo 衫 2 件$/);
  await hr(`POST /api/hr/items/${ITEM.polo}/movements`, {
    action: 'return',
    quantity: 2,
    reason: note,
    staffId,
  });
  for (const key of ['handover', 'items', 'settlement']) await act('task', key);
  await act('complete');
});
