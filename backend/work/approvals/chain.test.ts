import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { DAY, isoText, now } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { staffOf, type Staff } from '../../core/staff.ts';
import { inboxOf } from '../../core/staffNotices.ts';
import { Input } from '../../http/Input.ts';
import { connectStaff } from '../../testing/connect.ts';
import {
  decide,
  newChain,
  sendBack,
  submitChain,
  supplement,
  waitingSteps,
  withdraw,
  type Chain,
  type Matter,
} from './chain.ts';
import { readSteps } from './chainWire.ts';
import { submitHrFlow } from './hrFlows.ts';
import { addSigners, approversAt, handOver } from './signers.ts';

const post = (person: Person) => staffOf(person, BUSINESS.chenguang);
const owner = post(PEOPLE.owner);
const manager = post(PEOPLE.manager);
const finance = post(PEOPLE.finance);
const hr = post(PEOPLE.hr);
const coach = post(PEOPLE.coach);
const advisor = post(PEOPLE.advisor);

const stepFor = ({ id, name }: Staff) => ({ title: `${name}审批`, assigneeId: id, dueAt: now() + DAY });

function start(approvers: Staff[], matter: Partial<Matter> = {}) {
  const chain = newChain(advisor, approvers.map(stepFor), { ccIds: [coach.id] });
  submitChain(chain, { title: '购球', storeId: STORE.chaoyang, link: {}, ...matter });
  return chain;
}

const consent = (chain: Chain, by: Staff) => decide(chain, by, { approved: true, note: '同意' });
const turn = (chain: Chain) => waitingSteps(chain).map(({ assigneeId }) => assigneeId);
const lastNotice = (staff: Staff) => inboxOf(staff)[0]?.title;

test('each decides once and in turn, the next is told, and the effect follows the last consent', () => {
  const ends: string[] = [];
  const chain = start([advisor, manager, owner], { onEnd: (outcome) => ends.push(outcome) });
  assert.deepEqual(
    [turn(chain), lastNotice(manager), lastNotice(coach)],
    [[manager.id], '待审批：购球', '抄送：购球'],
  );
  assert.notEqual(lastNotice(owner), '待审批：购球');
  assert.throws(() => consent(chain, owner), /不由你审批/);
  assert.throws(() => consent(chain, advisor), /本人/);

  sendBack(chain, manager, { note: '缺报价单' });
  assert.throws(() => consent(chain, manager), /补材料/);
  assert.throws(() => supplement(chain, manager, { note: '已补' }), /只有申请人/);
  supplement(chain, advisor, { note: '已补' });
  consent(chain, manager);
  assert.throws(() => consent(chain, manager), /不由你审批/);
  assert.deepEqual([ends, lastNotice(owner)], [[], '待审批：购球']);

  consent(chain, owner);
  assert.throws(() => consent(chain, owner), /已处理/);
  assert.throws(() => withdraw(chain, advisor, ''), /已处理/);
  assert.deepEqual(
    [ends, lastNotice(advisor), lastNotice(coach)],
    [['approved'], '已通过：购球', '已通过：购球'],
  );
  assert.equal(
    chain.events.map(({ action }) => action).join(' '),
    'submitted skip return supplement approve approve',
  );
});

for (const [mode, first, afterFinance] of [
  ['any', [finance, hr], [manager]],
  ['all', [finance, hr], [hr]],
  ['seq', [finance], [hr]],
] as const) {
  test(`signers added before one's own step sign as "${mode}" says`, () => {
    const chain = start([manager]);
    addSigners(chain, manager, { ids: [finance.id, hr.id], position: 'before', mode, note: '' });
    assert.deepEqual(
      turn(chain),
      first.map(({ id }) => id),
    );
    consent(chain, finance);
    assert.deepEqual(
      turn(chain),
      afterFinance.map(({ id }) => id),
    );
  });
}

test('a signer added by a member of a group waits for the whole group, and nobody joins twice', () => {
  const chain = start([manager]);
  addSigners(chain, manager, { ids: [finance.id, hr.id], position: 'before', mode: 'all', note: '' });
  addSigners(chain, finance, { ids: [owner.id], position: 'after', note: '' });
  assert.deepEqual(
    chain.steps.map(({ assigneeId }) => assigneeId),
    [finance.id, hr.id, owner.id, manager.id],
  );
  for (const { id: toId } of [advisor, owner, staffOf(PEOPLE.twoBusinesses, BUSINESS.feiyu)]) {
    assert.throws(() => handOver(chain, hr, { toId, note: '' }), /不能选择此人/);
  }
});

test('a request whose facts have changed, or whose effect is refused, can only be rejected', () => {
  let price = 100;
  const changed = start([manager, owner], { basis: () => price });
  price = 120;
  const blocked = start([manager], { checkApproval: () => refuse('编制已满') });
  for (const [chain, words] of [
    [changed, /已有变动/],
    [blocked, /编制已满/],
  ] as const) {
    assert.throws(() => consent(chain, manager), words);
    assert.equal(chain.events.length, 1);
    decide(chain, manager, { approved: false, note: '请重报' });
    assert.equal(chain.state, 'rejected');
  }
});

test('a chain that an applicant put together is checked', () => {
  const row = (staff: Staff, dueAt = now() + DAY) => ({ ...stepFor(staff), dueAt: isoText(dueAt) });
  const rules = {
    applicant: hr,
    concernsId: coach.id,
    candidates: approversAt(BUSINESS.chenguang, STORE.chaoyang),
  };
  for (const [steps, words] of [
    [[], /1 至 8/],
    [[row(hr)], /申请人和当事人/],
    [[row(coach)], /申请人和当事人/],
    [[row(owner), row(advisor)], /第 2 个节点/],
    [[row(owner), row(owner)], /重复/],
    [[row(owner, now() - DAY)], /晚于当前/],
  ] as const) {
    assert.throws(() => readSteps(new Input({ steps }), rules), words);
  }
});

test("an HR flow is in one approver's list at a time, and only they act on it", async () => {
  const chain = newChain(hr, [stepFor(manager)], { concernsId: coach.id });
  submitHrFlow('case', 9001, chain, { title: '转正', storeId: STORE.chaoyang, reason: '', fields: [] });
  const flow = '/api/hr-approvals/case/9001';
  const act = (person: Person, body: object) =>
    connectStaff(person)(`POST ${flow}`, { note: '请看', dueAt: isoText(now() + DAY), ...body });
  const waitsFor = async (person: Person) =>
    (await connectStaff(person)<{ id: number }[]>('GET /api/hr-approvals/mine')).some(
      ({ id }) => id === 9001,
    );

  assert.equal(inboxOf(manager)[0]?.path, '/approvals?hr=case:9001');
  await assert.rejects(act(PEOPLE.owner, { action: 'approve' }), { status: 403 });
  await assert.rejects(connectStaff(PEOPLE.advisor)(`GET ${flow}/approvers`), { status: 403 });
  const stranger = connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.feiyu });
  await assert.rejects(stranger(`POST ${flow}`, { action: 'approve', note: '好' }), { status: 404 });
  await assert.rejects(act(PEOPLE.manager, { action: 'transfer', assigneeId: coach.id }), /当事人/);

  await act(PEOPLE.manager, { action: 'transfer', assigneeId: finance.id });
  assert.deepEqual([await waitsFor(PEOPLE.manager), await waitsFor(PEOPLE.finance)], [false, true]);
  await act(PEOPLE.finance, { action: 'insert', assigneeId: owner.id, position: 'after', title: '终审' });
  await act(PEOPLE.finance, { action: 'approve' });
  await act(PEOPLE.owner, { action: 'reject' });
  assert.deepEqual([chain.state, await waitsFor(PEOPLE.owner)], ['rejected', false]);
});
