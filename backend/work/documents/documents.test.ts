/*
 * Drives finance documents through their routes as different staff: raising, approving, paying,
 * refusing, hiding and reassigning them. `raise` and `act` send requests as a given person, and
 * `read` fetches the result back through the owner's list. Inboxes and booked costs are read
 * directly from the records that the routes change. Seeded documents from `DOCUMENT` serve where a
 * test needs one that is already under way.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { isoText, now, thisMonth } from '../../core/clock.ts';
import { activeAt, staffName, staffOf } from '../../core/staff.ts';
import { inboxOf } from '../../core/staffNotices.ts';
import { connectStaff } from '../../testing/connect.ts';
import { costsOf } from '../finance/costs.ts';
import { closeAccount } from '../hq/staff/accounts.ts';
import { DOCUMENT } from './cast.ts';
import type { documentWire } from './wire.ts';

type Listed = ReturnType<typeof documentWire>;

const { owner, finance, manager, advisor, coach, hr, operations } = PEOPLE;
const DOCUMENTS = '/api/approvals/financial';
const IMAGE = 'data:image/png;base64,iVBORw0KGgo';

const listOf = (person: Person, query = '') => connectStaff(person)<Listed[]>(`GET ${DOCUMENTS}${query}`);

/**
 * Reads as the owner, so it finds only what the owner's list shows; a missing document surfaces as
 * undefined in the caller.
 */
const read = async (id: number) => (await listOf(owner)).find((document) => document.id === id)!;

/**
 * The body is spread after the default note, so a test can send a note of its own.
 */
const act = (person: Person, id: number, deed: string, body: object = {}) =>
  connectStaff(person)(`POST ${DOCUMENTS}/${id}/${deed}`, { note: '好', ...body });

const approve = (person: Person, id: number) => act(person, id, 'review', { action: 'approve' });

const centerOf = (stadiumId: number) => [{ key: 'center', name: '门店', stadiumId }];

/**
 * The defaults form a valid reimbursement of ¥2,000. `details` is merged field by field, while
 * `changes` replaces whole top-level fields, so a `details` inside `changes` would drop all the
 * defaults below it. The account has no type and thus counts as personal, which is why `invoice`
 * is needed.
 */
const raise = (person: Person, changes: object = {}, details: object = {}) =>
  connectStaff(person)<{ id: number }>(`POST ${DOCUMENTS}`, {
    kind: 'reimbursement',
    content: '训练球',
    amount: 200_000,
    attachments: [{ name: '发票.png', url: IMAGE }],
    details: {
      group: '其他',
      costCenters: centerOf(STORE.chaoyang),
      invoice: 'available',
      account: { name: '郑凯', number: '62148301', bank: '招商银行', region: '北京' },
      ...details,
    },
    ...changes,
  });

test('a reimbursement is returned, handed over, given signers, booked as a cost and paid once', async () => {
  // This month must start without costs at the store, because `booked` is compared with an empty
  // list and then with exactly one amount.
  const period = thisMonth(6);
  const allocations = [{ period, kind: 'operation', amount: 200_000, stadiumId: STORE.chaoyang }];
  const { id } = await raise(advisor, { allocations });
  assert.equal(inboxOf(staffOf(manager))[0]?.resourceId, id);

  await act(manager, id, 'return');
  // While the document is back with the applicant, its approver cannot decide it; the supplement
  // is what lets it go on.
  await assert.rejects(approve(manager, id), /等申请人补材料/);
  await act(advisor, id, 'supplement', { attachments: [{ name: '小票.png', url: IMAGE }] });
  // Files sent later have ids of another form than the plain number of an application's own
  // attachment.
  assert.deepEqual(await connectStaff(manager)(`GET ${DOCUMENTS}/${id}/file/e2-0`), { data: IMAGE });
  await act(manager, id, 'transfer', { assigneeId: staffOf(hr).id });
  const assigneeIds = [staffOf(coach).id, staffOf(operations).id];
  // With mode `any` one of the two signers is enough: the coach approves below and operations
  // never does.
  await act(hr, id, 'add-signers', { position: 'after', mode: 'any', assigneeIds });

  const payout = { bankReference: '8273', paidAt: isoText(now()), receipt: IMAGE };
  // The payout is tried with a complete body, so the refusal can only come from the unfinished
  // chain.
  await assert.rejects(act(finance, id, 'payout', payout), /审批通过后/);
  // The order matters: HR took over the manager's step, the added signer follows, then finance and
  // the owner.
  for (const person of [hr, coach, finance, owner]) await approve(person, id);

  const booked = () => costsOf(STORE.chaoyang, period).map(({ amount }) => amount);
  // Full approval does not book the cost; only the confirmation does.
  assert.deepEqual(booked(), []);
  await act(finance, id, 'cost', { action: 'cost-confirm' });
  // A second confirmation fails even from someone else, and the single amount below shows that
  // nothing was booked twice.
  await assert.rejects(act(owner, id, 'cost', { action: 'cost-confirm' }), /已经确认过/);
  assert.deepEqual(booked(), [200_000]);
  // Taking the cost back empties the month again. The payout that follows succeeds all the same,
  // so it does not wait for a confirmed cost.
  await act(finance, id, 'cost', { action: 'cost-revoke' });
  assert.deepEqual(booked(), []);

  await act(finance, id, 'payout', payout);
  await assert.rejects(act(owner, id, 'payout', payout), /已登记付款/);
  const { status, steps, details, ccNames } = await read(id);
  assert.deepEqual([status, steps[2]?.closedByName], ['approved', coach.name]);
  assert.equal(details?.ccIds.length, ccNames.length);
});

test('a request key makes one document, and an edited repeat is not taken for saved', async () => {
  const first = await raise(advisor, { requestKey: 'k' });
  // The repeat gets the first document's id back. With another amount under the same key it is
  // refused, so the sender does not believe the edit was stored.
  assert.deepEqual(await raise(advisor, { requestKey: 'k' }), first);
  await assert.rejects(raise(advisor, { requestKey: 'k', amount: 1 }), /此前已提交成功/);
});

test("the flow is the business's, whatever chain and store the applicant sends", async () => {
  // A chain of the applicant's own choosing, with a friend as sole approver; none of it may show
  // up in the steps below.
  const steps = [{ title: '朋友', assigneeId: staffOf(coach).id }];
  const { id } = await raise(
    advisor,
    { steps, stadiumId: STORE.chaoyang },
    { costCenters: centerOf(STORE.wangjing) },
  );
  const document = await read(id);
  // The store comes from the cost centre, not from the `stadiumId` in the body.
  assert.equal(document.stadiumId, STORE.wangjing);
  assert.deepEqual(
    document.steps.map(({ assigneeName }) => assigneeName),
    [PEOPLE.twoBusinesses.name, finance.name, owner.name],
  );
});

test('an application that does not hold is refused in words', async () => {
  const linked = { approvalMode: 'workflow', approvedPaymentId: DOCUMENT.linkable };
  // Uses up 200000 of the linkable 300000, so the first case below, asking for 200000 again, meets
  // a rest of 100000.
  await raise(advisor, {}, linked);
  // A valid row in itself; the cases below spoil just its amount or its store.
  const month = { period: thisMonth(), kind: 'rent', amount: 200_000, stadiumId: STORE.chaoyang };
  // Each case departs from a valid reimbursement, so the pattern shows which rule refused it. The
  // first one needs the link made above.
  const cases: [changes: object, details: object, refusal: RegExp][] = [
    [{}, linked, /只剩 1,000.00 元/],
    [{}, { ...linked, approvedPaymentId: DOCUMENT.toPay }, /本人已通过/],
    [{ kind: 'transfer' }, {}, /仅限财务/],
    [{}, { channel: 'all' }, /仅限财务/],
    [{ kind: 'invoice' }, {}, /权限/],
    [{}, { costCenters: centerOf(STORE.fengtai) }, /场馆不存在/],
    [{}, { costCenters: centerOf(STORE.closed) }, /「店长审批」没有可用的审批人/],
    [{}, { ccIds: [staffOf(PEOPLE.twoBusinesses, BUSINESS.feiyu).id] }, /抄送人/],
    [{ allocations: [{ ...month, amount: 1 }] }, {}, /合计/],
    [{ allocations: [{ ...month, stadiumId: STORE.haidian }] }, {}, /成本归属门店/],
    [{ attachments: [{ url: 'data:image/svg+xml;base64,PHN2Zz4' }] }, {}, /仅支持/],
  ];
  for (const [changes, details, refusal] of cases) {
    await assert.rejects(raise(advisor, changes, details), refusal);
  }
});

test('documents and their files are seen only by those whom they concern', async () => {
  // The pairs cover different reasons: HR has a managing role yet sees only what it takes part in,
  // and the manager oversees the store but not head office's transfer.
  const cases: [Person, seen: number, hidden: number][] = [
    [advisor, DOCUMENT.returned, DOCUMENT.toPay],
    [coach, DOCUMENT.countersigned, DOCUMENT.paid],
    [hr, DOCUMENT.seal, DOCUMENT.atManager],
    [manager, DOCUMENT.paid, DOCUMENT.transfer],
  ];
  for (const [person, seen, hidden] of cases) {
    const ids = (await listOf(person)).map(({ id }) => id);
    assert.deepEqual([ids.includes(seen), ids.includes(hidden)], [true, false], person.about);
    // The file has a route of its own, so leaving a document out of the list would not be enough
    // to protect its attachment.
    const file = (id: number) => connectStaff(person)(`GET ${DOCUMENTS}/${id}/file/0`);
    await file(seen);
    await assert.rejects(file(hidden), /无权查看/);
  }
  const ended = await listOf(finance, '?status=rejected,withdrawn');
  // The comparison covers the order too: the withdrawn document comes before the rejected one.
  assert.deepEqual(
    ended.map(({ id }) => id),
    [DOCUMENT.withdrawn, DOCUMENT.rejected],
  );
});

test('an invoice request is only passed or rejected, and a mention reaches a participant', async () => {
  await assert.rejects(act(finance, DOCUMENT.invoice, 'return'), /只能通过或驳回/);
  // The coach has no part in this document and cannot be mentioned; the manager, who raised it,
  // can.
  await assert.rejects(
    act(finance, DOCUMENT.invoice, 'remarks', { mentions: [staffOf(coach).id] }),
    /只能提醒/,
  );
  await act(finance, DOCUMENT.invoice, 'remarks', { mentions: [staffOf(manager).id] });
  assert.match(inboxOf(staffOf(manager))[0]?.title ?? '', /^有人提到你/);
});

test('a payment request is paid itself or through its reimbursements, never both', async () => {
  const pay = (id: number) =>
    act(finance, id, 'payout', { bankReference: '8274', paidAt: isoText(now()), receipt: IMAGE });
  // The amount is only ¥1, which shows that a link of any size holds up the payout.
  const leanOn = (person: Person, approvedPaymentId: number) =>
    raise(person, { amount: 100 }, { approvalMode: 'workflow', approvedPaymentId });

  // The manager can lean on this request because it is their own; the same id is refused to the
  // advisor in the test of refusals.
  const { id } = await leanOn(manager, DOCUMENT.toPay);
  await assert.rejects(pay(DOCUMENT.toPay), /已关联报销/);
  // Withdrawing the reimbursement frees the request, so it can be paid itself. Once paid, it takes
  // no further reimbursement.
  await act(manager, id, 'withdraw');
  await pay(DOCUMENT.toPay);
  await assert.rejects(leanOn(manager, DOCUMENT.toPay), /已经付款/);
});

test('what an approver had yet to decide goes to whom a new document would get when their account is closed', async () => {
  const { id } = await raise(advisor);
  const approvers = async () => (await read(id)).steps.map(({ assigneeName }) => assigneeName);
  // Fixes the chain before the closing, so that the later names are known to have changed.
  assert.deepEqual(await approvers(), [manager.name, finance.name, owner.name]);
  // Both accounts are closed before the steps are read again, so neither step can fall to the
  // other of the two.
  for (const person of [finance, manager]) closeAccount(staffOf(person), 'disabled');
  const [first, second] = await approvers();
  // The manager's step goes to the owner, while the finance step goes to the first finance
  // colleague still active at the store.
  assert.equal(first, owner.name);
  assert.equal(second, staffName(activeAt(STORE.chaoyang, 'finance')[0]?.id));
  assert.equal(inboxOf(staffOf(owner))[0]?.resourceId, id);
  // The owner can decide the inherited step, so the handover changes who may act and not just the
  // name shown.
  await approve(owner, id);
});
