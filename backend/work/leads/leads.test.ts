/*
 * Drives the lead routes as different members of staff and checks who may see, claim, drop and
 * hand on a lead, and what then becomes of the member file, the cards and the order. Most steps go
 * over the routes; files, orders and payments are at times made directly, to stand for what
 * happens away from the leads desk. No test clears away the leads it enters, so new ones get phone
 * numbers that no other test here uses, and totals are compared with a count taken in the same
 * test.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { CHANNEL, PEOPLE, STORE } from '../../core/cast.ts';
import { dayOf, momentOf, today } from '../../core/clock.ts';
import { payOrder } from '../../core/ledger.ts';
import { memberFiles, openFileByPhone } from '../../core/memberFiles.ts';
import { staffOf } from '../../core/staff.ts';
import { Input } from '../../http/Input.ts';
import { orderCard } from '../../platform/cards/buying.ts';
import { CARD_TYPE } from '../../platform/cards/cast.ts';
import { cardTypes } from '../../platform/cards/records.ts';
import { trial } from '../../platform/trial/subject.ts';
import { connect, connectStaff } from '../../testing/connect.ts';
import { payslipOf, STATUS } from '../payroll/payslips.ts';
import { LEAD } from './cast.ts';
import type { ChannelCascade } from './channels.ts';
import type { leadToWire } from './wire.ts';

type Row = ReturnType<typeof leadToWire>;
type Staff = ReturnType<typeof connectStaff>;

const LEADS = '/api/crm/customers';

const advisor = connectStaff(PEOPLE.advisor);
const manager = connectStaff(PEOPLE.manager);
/**
 * The same person as `manager`, but in the advisor workspace: claims and leads of the manager's
 * own go through this connection, while `manager` enters leads into the pool and reassigns them.
 */
const managerSelling = connectStaff(PEOPLE.manager, { workspace: 'advisor' });
const advisorId = staffOf(PEOPLE.advisor).id;
const managerId = staffOf(PEOPLE.manager).id;

/**
 * Asks for one large page, because the tests compare whole lists and counts. With more than 500
 * matches the comparisons would no longer cover everything.
 */
const find = async (staff: Staff, query: string) =>
  (await staff<{ items: Row[] }>(`GET ${LEADS}?pageSize=500&${query}`)).items;

const read = (id: number) => manager<Row>(`GET ${LEADS}/${id}`);

/**
 * `more` is spread last, so a test can override the store or name an advisor. A plain call by
 * `manager` leaves the lead in the pool; one by `advisor` or `managerSelling` makes the caller its
 * follower.
 */
const enter = (staff: Staff, phone: string, channel: number = CHANNEL.walkIn, more: object = {}) =>
  staff<Row>(`POST ${LEADS}`, {
    phone,
    channel,
    name: '钱多多',
    stadiumId: STORE.chaoyang,
    initialFollowContent: '来电咨询',
    ...more,
  });

/**
 * Prepares the member file through the route, then orders the card directly, credited to the
 * advisor and the lead's own channel. The order comes back unpaid: a test that wants the lead
 * converted must call `payOrder` itself.
 */
async function orderCardFor({ id, channel }: Row) {
  const file = await advisor<{ id: number }>(`POST ${LEADS}/${id}/prepare-card`, {});
  const type = cardTypes.need(CARD_TYPE.courtValue);
  const [item] = type.items;
  assert.ok(item);
  return orderCard(memberFiles.need(file.id).memberId, type, item, {
    credit: { advisorId, channelId: channel },
  });
}

test('each filter narrows the list to what it names', async () => {
  const day = today(-1);
  // Each predicate restates its query in terms of the returned row. Null intentions and dates are
  // read as 0, which matches neither a wanted intention nor yesterday.
  const cases: [string, (lead: Row) => boolean][] = [
    ['scope=mine', (lead) => lead.advisorId === managerId],
    ['scope=public', (lead) => lead.status === 1],
    ['advisorId=-1', (lead) => lead.advisorId === null],
    ['leadType=2&followStatus=7', (lead) => lead.followStatus === 7],
    ['intention=1,4&category=1', (lead) => [1, 4].includes(lead.intention ?? 0) && lead.category === 1],
    [`channel=${CHANNEL.shortVideo}`, (lead) => lead.channel === CHANNEL.shortVideo],
    [`dateStart=${day}&dateEnd=${day}`, (lead) => dayOf(lead.createdAt) === day],
    [`lastFollowStart=${day}&lastFollowEnd=${day}`, (lead) => dayOf(lead.lastFollowAt ?? 0) === day],
    [`nextFollowStart=${day}&nextFollowEnd=${day}`, (lead) => dayOf(lead.nextFollowAt ?? 0) === day],
    [`keyword=${LEAD.overdue.phone.slice(3)}`, (lead) => lead.id === LEAD.overdue.id],
  ];
  // The unfiltered list is the yardstick: every filtered answer must equal what the predicate
  // keeps of it, in the same order.
  const all = await find(manager, 'scope=all');
  assert.ok(all.every((lead) => lead.stadiumId === STORE.chaoyang));
  for (const [query, matches] of cases) {
    // Without this a case that matches no lead would pass with two empty lists and prove nothing.
    assert.notEqual(all.filter(matches).length, 0, query);
    assert.deepEqual(await find(manager, query), all.filter(matches), query);
  }
});

test("an advisor reaches their own leads and the pool, and no colleague's", async () => {
  const followers = new Set((await find(advisor, 'scope=all')).map((lead) => lead.advisorId));
  // The null stands for leads in the pool, which have no advisor.
  assert.deepEqual(followers, new Set([advisorId, null]));
  // A colleague's lead answers 404, as if it did not exist, and not 403.
  await assert.rejects(advisor(`GET ${LEADS}/${LEAD.colleagues.id}`), { status: 404 });
  await assert.rejects(advisor(`GET ${LEADS}/${LEAD.colleagues.id}/follows`), { status: 404 });
  // The number is still refused on entry, because `enterLead` looks for a live lead across the
  // whole business and not just among those the caller can see.
  await assert.rejects(enter(advisor, LEAD.colleagues.phone), /已有客资/);
});

test('a desk that may sell cards but not see leads is not told their numbers', async () => {
  const desk = connectStaff(PEOPLE.configured);
  const lead = `${LEADS}/${LEAD.colleagues.id}`;
  // `prepare-card` is among these although it serves a sale, since it starts from a lead.
  for (const route of [
    `GET ${LEADS}`,
    `GET ${lead}`,
    `GET ${LEADS}/card-options`,
    `POST ${lead}/prepare-card`,
  ]) {
    await assert.rejects(desk(route), { status: 403 }, route);
  }
});

test('a lead goes to whoever claims it first, is due on its day, and returns when dropped', async () => {
  const { id, status } = await enter(manager, '13900001111');
  assert.equal(status, 1);
  assert.deepEqual(await advisor(`POST ${LEADS}/claim`, { ids: [id] }), { claimed: 1 });
  // The first claim gave the lead an advisor, so a second claimant is turned away and does not
  // take it over.
  await assert.rejects(managerSelling(`POST ${LEADS}/claim`, { ids: [id] }), /已被认领/);

  const follow = (body: object) => advisor(`POST ${LEADS}/${id}/follows`, body);
  const dueEntry = async () => (await advisor<Row[]>(`GET ${LEADS}/todo`)).find((lead) => lead.id === id);
  // A contact planned for tomorrow is not due yet, so the lead is missing from the to-do list.
  await follow({ content: '明天再打', nextFollowAt: momentOf(today(1)) });
  assert.equal(await dueEntry(), undefined);
  // Each follow-up replaces the lead's next contact. Moved to two days ago, it makes the lead
  // overdue by 2 days, and the intention sent along is stored on the lead.
  await follow({ content: '补记', nextFollowAt: momentOf(today(-2), 600), intention: 4 });
  assert.partialDeepStrictEqual(await dueEntry(), { overdueDays: 2, todoType: 'overdue', intention: 4 });

  await follow({ close: true, closeReason: '搬走了' });
  // `dropLead` records the reason as a last follow-up, which is why it reads back as the latest
  // content.
  const dropped = { status: 1, followStatus: -1, poolReason: 'no_follow', lastFollowContent: '搬走了' };
  assert.partialDeepStrictEqual(await read(id), dropped);
  // Once dropped, the lead has no advisor, so even the one who dropped it must claim it before
  // writing on it.
  await assert.rejects(follow({ close: true, closeReason: '再关一次' }), /请先认领/);

  // Her own advisor may have dropped her by mistake; a colleague starts afresh.
  const standing = async () => {
    const { followStatus, nextFollowAt } = await read(id);
    return [followStatus, nextFollowAt];
  };
  await advisor(`POST ${LEADS}/claim`, { ids: [id] });
  // `dropLead` saved the standing before clearing it, and `claimLead` puts it back for the same
  // advisor: status 1 and the overdue contact of two days ago.
  assert.deepEqual(await standing(), [1, momentOf(today(-2), 600)]);
  // Moves the status away from 1, so that the 1 expected after the colleague's claim can only come
  // from a fresh start.
  await advisor(`PATCH ${LEADS}/${id}`, { followStatus: 3 });
  await follow({ close: true, closeReason: '不打了' });
  await managerSelling(`POST ${LEADS}/claim`, { ids: [id] });
  // The saved standing held status 3, but it belongs to another advisor. The colleague gets 1, and
  // no next contact, as dropping had cleared it.
  assert.deepEqual(await standing(), [1, null]);
});

test('a paid card converts the lead, and member and card go along when it is handed over', async () => {
  const lead = await enter(advisor, '13900002222');
  const { order, card } = await orderCardFor(lead);
  // Ordering alone does not convert: the lead is still open and followed until the card is paid.
  assert.equal((await read(lead.id)).status, 2);
  payOrder(order, { method: 'wechat' });
  const { status, followStatus, memberId } = await read(lead.id);
  assert.deepEqual([status, followStatus], [3, 4]);

  await manager(`POST ${LEADS}/transfer`, { ids: [lead.id], advisorId: managerId });
  const owners = [memberFiles.need(memberId ?? 0).advisorId, card.advisorId, order.credit.advisorId];
  // File and card move to the manager, while the order keeps crediting the advisor who made the
  // sale.
  assert.deepEqual(owners, [managerId, managerId, advisorId]);

  await manager('POST /api/members/batch-assign', { memberIds: [memberId], advisorId });
  // Reassigning the member moves the card back but not the lead: it is converted, and
  // `liveLeadOfFile` passes over won leads.
  assert.deepEqual([card.advisorId, (await read(lead.id)).advisorId], [advisorId, managerId]);

  // Whoever else sold them a card keeps it.
  card.advisorId = staffOf(PEOPLE.withNotices).id;
  // The same number can be entered again, because the first lead is won and no longer counts as
  // live.
  const renewal = await enter(advisor, '13900002222');
  await advisor(`POST ${LEADS}/${renewal.id}/follows`, { close: true, closeReason: '暂不续卡' });
  // Dropping the renewal leaves the file with its advisor, since `dropLead` frees only members
  // without cards. The lead lies in the pool, yet the member still belongs to somebody, so a
  // colleague cannot claim it.
  await assert.rejects(managerSelling(`POST ${LEADS}/claim`, { ids: [renewal.id] }), /改派/);
  const handOn = { ids: [renewal.id], advisorId: managerId };
  await assert.rejects(manager(`POST ${LEADS}/transfer`, handOn), /是郑凯的会员/);
  const free = { filters: { advisorId: -1 }, advisorId: managerId };
  // By filter the call does not fail on such a lead, but it must not carry the member off either.
  // Had the lead been handed over, `assignAdvisor` would have rewritten the card's advisor.
  await manager(`POST ${LEADS}/transfer-filter`, free);
  assert.equal(card.advisorId, staffOf(PEOPLE.withNotices).id);
  // Handing the lead to the member's own advisor is no conflict, so this goes through where the
  // manager was refused.
  await manager(`POST ${LEADS}/transfer`, { ...handOn, advisorId });
  assert.equal((await read(renewal.id)).advisorId, advisorId);
});

test('a customer has one advisor, whether lead or member', async () => {
  const takeOn = (phone: string) =>
    advisor<{ id: number }>('POST /api/members', { phone, stadiumId: STORE.chaoyang });
  const ownersOf = async (lead: Row) => {
    const { advisorId: follower, memberId, followStatus } = await read(lead.id);
    return [follower, memberFiles.need(memberId ?? 0).advisorId, followStatus];
  };
  const theirs = await enter(managerSelling, '13900004444');
  await assert.rejects(takeOn(theirs.phone), /改派/);
  // The refusal must come before any file is linked to the lead.
  assert.equal((await read(theirs.id)).memberId, null);

  // They book a court by themselves.
  openFileByPhone(theirs.phone, STORE.chaoyang);
  // The new file names no advisor, so it takes on the one who follows the lead.
  assert.deepEqual(await ownersOf(theirs), [managerId, managerId, 1]);

  const free = await enter(manager, '13900005555');
  const { id } = await takeOn(free.phone);
  // Here the lead is free and the file has an advisor, so `linkFile` claims the lead for that
  // advisor.
  assert.deepEqual(await ownersOf(free), [advisorId, advisorId, 1]);

  await advisor(`POST ${LEADS}/${free.id}/follows`, { close: true, closeReason: '搬走了' });
  // This member holds no cards, so dropping the lead frees the member file as well.
  assert.deepEqual(await ownersOf(free), [null, null, -1]);
  await manager('POST /api/members/batch-assign', { memberIds: [id], advisorId: managerId });
  // Assigning the member claims the dropped lead too. The manager is not the one who dropped it,
  // so it restarts at 1.
  assert.deepEqual(await ownersOf(free), [managerId, managerId, 1]);

  const member = await takeOn('13900006666');
  const renewal = await enter(manager, '13900006666', CHANNEL.walkIn, { advisorId: managerId });
  // It also works from the member's side: a lead entered for the manager finds the existing file
  // and takes it over from the advisor.
  assert.deepEqual([renewal.memberId, ...(await ownersOf(renewal))], [member.id, managerId, managerId, 1]);
});

test('a member stays with an advisor who works here, and goes along from one who has left', async (t) => {
  const colleague = staffOf(PEOPLE.withNotices);
  // The staff record is shared with the later tests, so the colleague must be active again even if
  // this one fails.
  t.after(() => void (colleague.state = 'active'));
  const academic = connectStaff(PEOPLE.academic);
  const [buyer, other] = ['13900009901', '13900009902'].map((phone) =>
    openFileByPhone(phone, STORE.chaoyang, { advisorId: colleague.id }),
  );
  assert.ok(buyer && other);
  const renew = (staff: Staff) => enter(staff, '13900009901', CHANNEL.walkIn, { advisorId });
  const handOver = () =>
    manager(`POST ${LEADS}/transfer-filter`, { filters: { advisorId: colleague.id }, advisorId: managerId });

  for (const staff of [academic, advisor]) await assert.rejects(renew(staff), /由冯雪跟进/);
  // Gives the filter a lead of the colleague's to find, so the handover has something to move
  // while both members must stay.
  await enter(manager, '13900009903', CHANNEL.walkIn, { advisorId: colleague.id });
  await handOver();
  assert.deepEqual([buyer.advisorId, other.advisorId], [colleague.id, colleague.id]);

  // From here `advisorOf` returns null for the colleague, so neither member counts as looked
  // after.
  colleague.state = 'left';
  await renew(academic);
  await handOver();
  // The renewal takes the first member to the advisor. The handover then moves the second, who has
  // no lead at all, to the manager.
  assert.deepEqual([buyer.advisorId, other.advisorId], [advisorId, managerId]);
});

test('whoever has customers is named among the advisors, also at another post', async () => {
  const { id } = staffOf(PEOPLE.coach);
  const named = async (query: string) =>
    (await manager<{ id: number }[]>(`GET /api/staff?dimension=advisor${query}`)).some(
      (row) => row.id === id,
    );
  assert.equal(await named('&includeLeft=1'), false);
  await enter(manager, '13900008888', CHANNEL.walkIn, { advisorId: id });
  // One lead is enough to name the coach, but only where those who left are asked for too; the
  // plain list stays as it was.
  assert.deepEqual([await named('&includeLeft=1'), await named('')], [true, false]);
});

test("what lies in another store's pool can be read and claimed, though no list shows it", async () => {
  const { id } = await enter(connectStaff(PEOPLE.owner), '13900007777', CHANNEL.walkIn, {
    stadiumId: STORE.haidian,
  });
  // The list stays empty even when the advisor asks for that store by name, while reading or
  // claiming by id works.
  assert.deepEqual(await find(advisor, `scope=public&stadiumId=${STORE.haidian}`), []);
  assert.equal((await advisor<Row>(`GET ${LEADS}/${id}`)).status, 1);
  await advisor(`POST ${LEADS}/claim`, { ids: [id] });
  assert.equal((await advisor<Row>(`GET ${LEADS}/${id}`)).advisorId, advisorId);
});

test('only a correction changes a locked channel, and not that of cards in a confirmed salary', async () => {
  const lead = await enter(advisor, '13900003333', CHANNEL.shortVideo);
  const { order, card } = await orderCardFor(lead);
  const correct = (channel: number, reason = '实际是朋友介绍') =>
    manager<{ channelCascade: ChannelCascade }>(`POST ${LEADS}/${lead.id}/correct-channel`, {
      channel,
      reason,
    });

  await assert.rejects(manager(`PATCH ${LEADS}/${lead.id}`, { channel: CHANNEL.referral }), /已锁定/);
  // A reason of two characters is refused, so a correction has to be explained.
  await assert.rejects(correct(CHANNEL.referral, '错了'), /纠错原因/);
  assert.deepEqual((await correct(CHANNEL.referral)).channelCascade.cards, [card.id]);

  const period = today().slice(0, 7);
  // If there were no payslip, the status would land on a throwaway object and the check for locked
  // cards below would fail.
  Object.assign(payslipOf(staffOf(PEOPLE.advisor).id, period) ?? {}, { status: STATUS.confirmed });
  const { cards, lockedCards } = (await correct(CHANNEL.street)).channelCascade;
  assert.deepEqual([cards, lockedCards], [[], [{ name: card.terms.name, period }]]);
  // The order keeps the channel of the first correction, as the second one may no longer reach a
  // card in a confirmed salary.
  assert.equal(order.credit.channelId, CHANNEL.referral);
});

test('handing over by filter moves exactly what was counted', async () => {
  const owner = connectStaff(PEOPLE.owner);
  const query = `advisorId=-1&stadiumId=${STORE.haidian}`;
  // Counted before the handover, since the same query finds other leads, or none, afterwards.
  const counted = await find(owner, query);
  const pool = await find(owner, 'scope=public');
  const handOver = (filters: object) => owner(`POST ${LEADS}/transfer-filter`, { filters, advisorId });

  // An empty filter would mean every lead, so it is refused.
  await assert.rejects(handOver({}), /范围/);
  assert.deepEqual(await handOver({ advisorId: -1, stadiumId: STORE.haidian }), {
    transferred: counted.length,
  });
  assert.equal((await find(owner, 'scope=public')).length, pool.length - counted.length);
});

test('a trial application waits in the pool, and reads booked once it is arranged', async () => {
  const { id: memberId, phone } = PEOPLE.newcomer;
  const member = connect(PEOPLE.newcomer);
  const application = {
    stadium_id: STORE.chaoyang,
    trial_name: '小许',
    trial_phone: phone,
    level_text: '零基础',
  };
  // The code has to be requested before the application can quote it.
  await member(`GET /v1/platform/auth/sms?phone=${phone}`);
  await member('POST /v1/platform/trial_application/apply', { ...application, sms_code: '123456' });
  const inPool = () => find(advisor, `scope=public&keyword=${phone}`);
  assert.partialDeepStrictEqual(await inPool(), [{ name: '小许', followStatus: 1, remark: '零基础' }]);

  // A missing lever would be skipped silently, but the status would then stay 1 and the next check
  // would fail. The lead is still searched for in the pool: arranging a trial gives it no advisor.
  trial.levers?.['trial-is-arranged']?.pull(new Input({ memberId }));
  assert.partialDeepStrictEqual(await inPool(), [{ followStatus: 2 }]);
});
