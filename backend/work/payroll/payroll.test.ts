/*
 * Drives payroll through its routes as HR, finance, a coach and others, and checks the figures,
 * who may see them, and each turn from audit to payout. The tests share one seeded set of payslips
 * and run in order, so a later one starts from what an earlier one left: the payslip submitted
 * after its objection is the one that finance then returns. Cases that need a fresh payslip open
 * one for a month of their own. Some tests move the clock, and must move it back if others follow
 * that count on the time.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { DAY, daysAgo, isoText, moveClock, now, thisMonth } from '../../core/clock.ts';
import { staffOf } from '../../core/staff.ts';
import { connectStaff } from '../../testing/connect.ts';
import { costsOf } from '../finance/costs.ts';
import { openPayslip, passAudit } from './audit.ts';
import { calculate } from './calculation.ts';
import { COMMISSION_PARAM, PAYSLIP } from './cast.ts';
import { schedulePrompt } from './confirming.ts';
import { costOf, payslips, STATUS } from './payslips.ts';
import { daysOfPeriod } from './periods.ts';
import type { auditDetail, ownDetail, workflowRow } from './wire.ts';

const RECORDS = '/api/salary/records';
const WORKFLOW = '/api/salary-workflow';
/**
 * Last month, the one whose payslips the seed leaves unfinished.
 */
const period = thisMonth(-1);

// Tokens are made anew for each call, since some tests move the clock.
const as =
  (person: Person): ReturnType<typeof connectStaff> =>
  (route, body) =>
    connectStaff(person)(route, body);
const hr = as(PEOPLE.hr);
const finance = as(PEOPLE.finance);
const coach = as(PEOPLE.coach);

const detailOf = (id: number) => hr<ReturnType<typeof auditDetail>>(`GET ${RECORDS}/${id}`);
/**
 * Finance is refused the record routes, so its view of a payslip is picked out of the month's
 * workflow list.
 */
const rowOf = async (id: number) =>
  (await finance<ReturnType<typeof workflowRow>[]>(`GET ${WORKFLOW}?period=${period}`)).find(
    (row) => row.id === id,
  );
/**
 * The status is what the caller believes the payslip to have. A stale one is refused.
 */
const advance = (id: number, expectedStatus: number) =>
  hr(`POST ${RECORDS}/${id}/advance`, { expectedStatus });

const sum = (values: number[]) => values.reduce((total, value) => total + value, 0);

/**
 * A payout with nothing wrong in it. Fields in `more` replace the defaults, so a test can spoil
 * just one and know what the refusal is about.
 */
const transfer = (id: number, requestId: string, more: object = {}) => ({
  id,
  requestId,
  outcome: 'success',
  reason: '已核对',
  paidAt: isoText(now()),
  bankReference: '20240610001',
  receiptUrl: 'data:image/png;base64,iVBORw0KGgo=',
  ...more,
});

test("every payslip's lines add up, and last month's rest on its sales and lessons", async () => {
  // Reads the table itself, so this month's drafts are checked too.
  for (const { amounts, lines } of payslips.all()) {
    assert.equal(sum(lines.map(({ value }) => value)), amounts.commission + amounts.bonus);
  }
  // One metric counted in lessons and one in money, for a coach and a sales adviser.
  for (const [id, key] of [
    [PAYSLIP.toAudit, '授课课时'],
    [PAYSLIP.toSubmit, '售卡净额'],
  ] as const) {
    const { gross, net, dataDetails, ...pay } = await detailOf(id);
    assert.equal(gross, pay.baseSalary + pay.commission + pay.bonus + pay.reward);
    assert.equal(net, gross - pay.deduction - pay.socialPersonal - pay.housingFund - pay.incomeTax);

    const report = await hr<{ groups: { rows: { value: number }[] }[] }>(
      `GET ${RECORDS}/${id}/sources?key=${key}`,
    );
    const values = report.groups.flatMap(({ rows }) => rows.map(({ value }) => value));
    // Without this, a report with no rows would add up to zero and could match a measured zero.
    assert.ok(values.length > 0, key);
    assert.equal(sum(values), dataDetails[key]?.paramData);
  }
});

test('a coach is paid for the lessons of their own report, those to which nobody came too', async () => {
  const { dataDetails } = await detailOf(PAYSLIP.toAudit);
  // daysOfPeriod gives the true last day, so the report covers exactly the pay month.
  const { byCoach } = await coach<{ byCoach: { coachHours: number }[] }>(
    `GET /api/reports/coach?dateStart=${period}-01&dateEnd=${daysOfPeriod(period).at(-1)}`,
  );
  assert.equal(byCoach[0]?.coachHours, dataDetails['授课课时']?.paramData);

  // Only the copy passed to the calculation has moved. Lessons are a coach's own metric, so
  // measure looks through every store of the business and the new storeIds make no difference.
  const moved = { ...staffOf(PEOPLE.coach), storeIds: [STORE.wangjing] };
  const { measured } = calculate(moved, { period, assessment: null, adjustments: [] });
  assert.equal(measured[0]?.value, byCoach[0]?.coachHours, 'after a move to another store too');
});

test('the months before are settled, each once', async () => {
  // Last month's payslip is still a draft here, as is this month's, and the owner is not shown
  // drafts. That leaves two and three months ago, newest first.
  const own = await coach<{ period: string; status: number }[]>(`GET ${RECORDS}/mine`);
  assert.deepEqual(
    own.map((payslip) => [payslip.period, payslip.status]),
    [2, 3].map((ago) => [thisMonth(-ago), STATUS.settled]),
  );
});

test("nobody reads another's pay without the right", async () => {
  const stranger = connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.feiyu });
  const manager = as(PEOPLE.manager);
  const id = PAYSLIP.toConfirm;
  // 403 means the role or right is missing. 404 means the payslip is not within the reader's
  // reach, and is answered as if it did not exist: another person's, another business's, or the
  // coach's own while it is still a draft.
  for (const [reader, path, status] of [
    [coach, `${RECORDS}/mine/${id}`, 404],
    [coach, `${RECORDS}/mine/${PAYSLIP.toAudit}`, 404],
    [coach, `${RECORDS}/${id}`, 403],
    [coach, `${RECORDS}?period=${period}`, 403],
    [coach, `${WORKFLOW}/${id}/receipt/any`, 403],
    [coach, '/api/salary/params', 403],
    [manager, `${RECORDS}/${id}/sources?key=授课课时`, 403],
    [manager, `${WORKFLOW}?period=${period}`, 403],
    [finance, `${RECORDS}/${id}`, 403],
    [stranger, `${RECORDS}/${id}`, 404],
    [stranger, `${WORKFLOW}/${id}/receipt/any`, 404],
  ] as const) {
    await assert.rejects(reader(`GET ${path}`), { status }, path);
  }

  // A store outside the manager's own gives an empty list, not a refusal. For the manager's store
  // the summary must match the rows, as both come from the same payslips.
  const ofStore = (storeId: number) =>
    manager<{ list: { net: number }[]; summary: { net?: number } }>(
      `GET ${RECORDS}?period=${period}&stadiumId=${storeId}`,
    );
  const own = await ofStore(STORE.chaoyang);
  assert.equal(own.summary.net, sum(own.list.map(({ net }) => net)));
  assert.deepEqual((await ofStore(STORE.wangjing)).list, []);
});

// Either answer ends the prompting, so both go through the same test, each on a new payslip for
// its own month.
for (const [answer, body, month] of [
  ['confirm-mine', {}, '2024-05'],
  ['feedback-mine', { content: '少算了两节私教课' }, '2024-06'],
] as const) {
  test(`a payslip prompts until its owner, and nobody else, sends ${answer} once`, async () => {
    // The owner of the business has the widest role, yet these routes go by whose payslip it is.
    const stranger = as(PEOPLE.owner);
    const prompts = () => coach<{ overdue: boolean }[]>(`GET ${RECORDS}/mine-prompts`);
    const payslip = openPayslip(staffOf(PEOPLE.coach), month);
    const { id } = payslip;
    // A push gives three days, so one made four days ago is a day overdue.
    daysAgo(4, () => passAudit(payslip, staffOf(PEOPLE.hr)));
    schedulePrompt(payslip, now());
    const route = `POST ${RECORDS}/${id}/${answer}`;

    assert.deepEqual(await stranger(`GET ${RECORDS}/mine-prompts`), []);
    await assert.rejects(stranger(route, body), { status: 404 });
    assert.deepEqual(
      (await prompts()).map(({ overdue }) => overdue),
      [true],
    );

    // The payslip has to be opened first, as figures its owner has not seen cannot be confirmed.
    await coach(`GET ${RECORDS}/mine/${id}`);
    await coach(route, body);
    assert.deepEqual(await prompts(), []);
    // The first answer has already been taken, so the same one again is a bad request.
    await assert.rejects(coach(route, body), { status: 400 });
  });
}

test('figures that changed since they were shown are not confirmed', async () => {
  const id = PAYSLIP.toAudit;
  const read = () => coach<ReturnType<typeof ownDetail>>(`GET ${RECORDS}/mine/${id}`);
  const confirm = () => coach(`POST ${RECORDS}/${id}/confirm-mine`);

  await advance(id, STATUS.draft);
  // The first call moved the payslip on from draft, so the same expected status no longer fits and
  // cannot push it through a second audit.
  await assert.rejects(advance(id, STATUS.draft), /状态已变化/);
  const shown = await read();
  // A deduction as large as the whole gross is more than the pay can bear, and is refused before
  // anything changes.
  await assert.rejects(hr(`PATCH ${RECORDS}/${id}`, { deduction: shown.gross, remark: '多扣' }), /不能超过/);
  // An edit during the owner's turn takes the payslip back to draft, which is why HR has to
  // advance it again.
  await hr(`PATCH ${RECORDS}/${id}`, { deduction: 20_000, remark: '迟到两次' });
  await advance(id, STATUS.draft);

  // The new push cleared the mark that the owner had seen it. Reading it again shows a net lower
  // by 200 yuan, and only then does confirming work.
  await assert.rejects(confirm(), /已更新/);
  assert.equal((await read()).net, shown.net - 20_000);
  await confirm();
  assert.equal((await detailOf(id)).status, STATUS.withHr);
});

test('the lines still add up after a change by hand', async () => {
  // The calculated lines stay as they were, so the breakdown gets one more line for the
  // difference, which brings the total to 100 + 30,000.
  const id = PAYSLIP.toAudit;
  await hr(`PATCH ${RECORDS}/${id}`, { commission: 100, bonus: 30_000, remark: '按协议结算' });
  assert.equal(sum((await detailOf(id)).breakdown.map(({ value }) => value)), 30_100);
});

test('each push gives three days to confirm, unless HR named a deadline that is still ahead', async () => {
  const name = (period: string, days: number) =>
    hr(`POST ${WORKFLOW}/deadline`, { period, deadline: isoText(now() + days * DAY) });
  // A deadline is named one day ahead. With the clock unmoved it survives the new push and leaves
  // one day; two days later it has passed, so the push gives three afresh, as it does where none
  // was named.
  for (const [month, isNamed, daysLater, daysLeft] of [
    ['2024-01', false, 0, 3],
    ['2024-02', true, 0, 1],
    ['2024-03', true, 2, 3],
  ] as const) {
    const payslip = openPayslip(staffOf(PEOPLE.academic), month);
    // 2.9 days ago leaves the first deadline a tenth of a day ahead, so a push that merely kept it
    // would round to 0, not 3.
    daysAgo(2.9, () => passAudit(payslip, staffOf(PEOPLE.hr)));
    await assert.rejects(name(month, -1), /必须晚于/);
    if (isNamed) await name(month, 1);
    moveClock(daysLater * DAY);
    await hr(`POST ${RECORDS}/${payslip.id}/reconfirm`);
    await advance(payslip.id, STATUS.draft);
    assert.equal(Math.round(((payslip.deadline ?? 0) - now()) / DAY), daysLeft, month);
    // Puts the clock back, so that the next month and the later tests start from the usual time.
    moveClock(-daysLater * DAY);
  }
});

test('an objection holds the pay until HR has answered', async () => {
  // The advisor has confirmed this one twice, and it waits only to be submitted. An objection can
  // still be raised at that point.
  const id = PAYSLIP.toSubmit;
  const submit = () => hr(`POST ${WORKFLOW}/submit`, { ids: [id] });

  await as(PEOPLE.advisor)(`POST ${RECORDS}/${id}/feedback-mine`, { content: '少了一张卡的提成' });
  await assert.rejects(submit(), /异议/);
  await hr(`POST ${RECORDS}/${id}/feedback-reply`, { reply: '那张卡是下月付的款' });
  await submit();
  await assert.rejects(submit(), /已提交/);
  await assert.rejects(hr(`POST ${RECORDS}/${id}/reconfirm`), /已交财务/);
});

test('a changed template value counts from the next calculation', async () => {
  // Starts from the payslip that the test before left submitted, so finance has to return it
  // before HR can reopen it.
  const id = PAYSLIP.toSubmit;
  const before = await detailOf(id);
  await hr(`PATCH /api/salary/params/${COMMISSION_PARAM}`, { name: '售卡提成比例（%）', value: '0' });
  await finance(`POST ${WORKFLOW}/return`, { ids: [id], reason: '提成比例不对' });
  await hr(`POST ${RECORDS}/${id}/reconfirm`);
  // The payslip keeps the amounts of its last calculation, so reopening it alone does not bring in
  // the new rate.
  assert.equal((await detailOf(id)).commission, before.commission);

  await hr(`POST ${RECORDS}/${id}/calculate`);
  // At a rate of 0 the commission is gone and nothing else in the gross moves.
  assert.equal((await detailOf(id)).gross, before.gross - before.commission);
});

test('each part is paid once, and the last settles the pay and makes it a cost of its store', async () => {
  // A coach's payslip, submitted but not accepted, whose pay is split into morning and afternoon.
  const id = PAYSLIP.toAccept;
  const pay = (requestId: string, more: object) =>
    finance(`POST ${WORKFLOW}/payout`, transfer(id, requestId, more));
  const cost = () => sum(costsOf(STORE.haidian, period).map(({ amount }) => amount));
  const costBefore = cost();

  await assert.rejects(pay('early', { part: 'am' }), /请先接收/);
  await finance(`POST ${WORKFLOW}/accept`, { ids: [id] });
  await assert.rejects(pay('whole', {}), /分两笔/);
  await assert.rejects(pay('bare', { part: 'am', receiptUrl: '' }), /凭证/);
  await assert.rejects(pay('ahead', { part: 'am', paidAt: isoText(now() + DAY) }), /不能晚于/);
  // A failed transfer is recorded but pays nothing, so the same part can be tried again under a
  // new request id.
  await pay('bounced', { part: 'am', outcome: 'failed' });
  await pay('morning', { part: 'am' });
  // The same request id again is taken as a repeat and passes without paying twice. A new id for
  // the paid part is refused.
  await pay('morning', { part: 'am' });
  await assert.rejects(pay('again', { part: 'am' }), /请勿重复/);
  await assert.rejects(finance(`POST ${WORKFLOW}/return`, { ids: [id], reason: '有误' }), /不能退回/);
  // Half-paid pay is not yet a cost of the store.
  assert.equal(cost(), costBefore);

  await pay('afternoon', { part: 'pm' });
  await assert.rejects(pay('more', { part: 'pm' }), /已结算/);
  const { status, net, handoffHistory = [] } = (await rowOf(id)) ?? {};
  const paid = handoffHistory.filter(({ action }) => action === 'payout_success');
  assert.deepEqual(
    [status, paid.length, sum(paid.map(({ amount = 0 }) => amount))],
    [STATUS.settled, 2, net],
  );
  // The cost is not the net that was paid out: it leaves tax and the person's own contributions
  // in, and adds the employer's.
  assert.equal(cost(), costBefore + costOf(payslips.need(id).amounts));
});

test('settled pay is open to objections only by the late channel', async () => {
  const id = PAYSLIP.toPay;
  const object = () => as(PEOPLE.withNotices)(`POST ${RECORDS}/${id}/feedback-mine`, { content: '个税不对' });
  // Not split, so one payout without a part settles it.
  await finance(`POST ${WORKFLOW}/payout`, transfer(id, 'whole'));

  await assert.rejects(object(), /已结算/);
  await hr(`POST ${WORKFLOW}/confirm-policy`, { settledFeedback: true });
  await object();
  const { status, feedbackLate } = await detailOf(id);
  // The objection is marked as late and the pay stays settled; it is not reopened.
  assert.deepEqual([status, feedbackLate], [STATUS.settled, true]);
});

test('prompts keep to their schedule, and nobody is reminded twice a day', async () => {
  const prompts = async () => (await as(PEOPLE.withPayslip)<[]>(`GET ${RECORDS}/mine-prompts`)).length;
  const remind = async (overdueOnly: boolean) =>
    (await hr(`POST ${WORKFLOW}/remind`, { period, overdueOnly })).sent;

  await hr(`POST ${WORKFLOW}/prompt`, { period, startsAt: isoText(now() + DAY / 2) });
  // Prompts start only in half a day, so none shows yet. The overdue reminder reaches one person,
  // the general one the other who still has to confirm, and a third finds nobody left for today.
  assert.deepEqual(
    [await prompts(), await remind(true), await remind(false), await remind(false)],
    [0, 1, 1, 0],
  );
  // A day later the prompt has started and both can be reminded again. The clock stays moved,
  // which is harmless only while this test is last.
  moveClock(DAY);
  assert.deepEqual([await prompts(), await remind(false)], [1, 2]);
});
