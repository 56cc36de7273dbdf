/*
 * Calls the operations routes as several staff members and checks that figures shown in one place
 * agree with the lists behind them. It also covers how reports and targets are saved: stale
 * revisions are refused, and a bad block leaves nothing behind. The tests share one set of seeded
 * tables and write to them, so they compare with a count taken beforehand or use a channel that
 * has no seeded reports. Their order matters too, since one of them takes the lead's role away for
 * good.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, CHANNEL, PEOPLE, STORE } from '../../core/cast.ts';
import { thisMonth, today } from '../../core/clock.ts';
import { paymentTypeFor, payOrder } from '../../core/ledger.ts';
import { staffMembers, staffOf } from '../../core/staff.ts';
import { sumOf } from '../../core/sums.ts';
import { orderCard, topUp } from '../../platform/cards/buying.ts';
import { CARD_TYPE } from '../../platform/cards/cast.ts';
import { cardTypes, type CardItem } from '../../platform/cards/records.ts';
import { LESSON_STATUS } from '../../platform/course/wire.ts';
import { connectStaff } from '../../testing/connect.ts';
import { HOLDER } from '../cards/cast.ts';

type Figures = Record<string, number>;
type Page<Row> = { items: Row[]; total: number };
type Report = { groupKey: string; note: string; platforms: Figures[] };
type Metric = { key: string; count: number; drill: { target: string; query: Record<string, string> } };

const lead = connectStaff(PEOPLE.operations);
const owner = connectStaff(PEOPLE.owner);
const stranger = connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.feiyu });
/**
 * Sixty days, as both ends count. The seeded reports reach back further, so they cover the whole
 * window.
 */
const lastWeeks = `from=${today(-59)}&to=${today()}`;

test('each tile counts the list that it opens, for any channels and stores', async () => {
  const atOneStore = connectStaff(PEOPLE.operations, {}, { 'x-operations-stadium': String(STORE.chaoyang) });
  const lists: Record<string, string> = { customers: 'crm/customers', trials: 'trials' };
  const seen = new Set<string>();
  // The same question three ways: without a channel filter, for two channels, and for one store
  // that is named in a header.
  for (const [call, channelIds] of [
    [lead, ''],
    [lead, '1,3'],
    [atOneStore, ''],
  ] as const) {
    const asked = `${lastWeeks}&channelIds=${channelIds}`;
    const { metrics } = await call<{ metrics: Metric[] }>(`GET /api/workbench/operations-today?${asked}`);
    for (const { key, count, drill } of metrics) {
      const list = lists[drill.target];
      // A drill target that `lists` does not know is taken to be the conversions list, which gets
      // the tile's own question instead of the drill's query.
      const path = list ? `${list}?${new URLSearchParams(drill.query)}` : `operations/conversions?${asked}`;
      // Two zeros would agree without proving anything, so a tile must have something to count.
      assert.ok(count > 0, key);
      assert.equal((await call(`GET /api/${path}`)).total, count, key);
    }
    // The counts joined in a row stand for one answer. Three different rows at the end show that
    // both the channel filter and the store header really change the figures.
    seen.add(metrics.map(({ count }) => count).join());
  }
  assert.equal(seen.size, 3);
});

test('the day opens with leads and a booked trial, at any hour', async () => {
  const { metrics } = await lead<{ metrics: Metric[] }>('GET /api/workbench/operations-today');
  const counted = metrics.filter(({ count }) => count > 0).map(({ key }) => key);
  // A partial match lets further tiles have counts as well; these three must be among them, in
  // this order.
  assert.partialDeepStrictEqual(counted, ['leads', 'toBook', 'booked']);
});

test("a channel's row is the sum of its cards, and the seeded reports agree with it", async () => {
  const { channels } = await lead<{ channels: Figures[] }>(
    `GET /api/operations/channel-performance?${lastWeeks}`,
  );
  for (const { channelId, cardCount, salesAmount, reportedDealAmount } of channels) {
    // Sales without a channel come as a null `channelId`, and the cards route is asked for them
    // with 0.
    const cards = await lead(
      `GET /api/operations/channel-performance/cards?${lastWeeks}&channelIds=${channelId ?? 0}`,
    );
    assert.deepEqual([cards.total, cards.salesAmount], [cardCount, salesAmount]);
    // Seeded reports take their deals from the same `cardsSold`, so the sums meet. No seeded
    // account is on the street channel, so its reported amount is null, not 0.
    if (channelId === CHANNEL.shortVideo) assert.equal(reportedDealAmount, salesAmount);
    if (channelId === CHANNEL.street) assert.equal(reportedDealAmount, null);
  }
});

test("a card bought in the app, and a top-up, count for the member's channel", async () => {
  const sold = async () =>
    (await lead(`GET /api/operations/channel-performance/cards?channelIds=${CHANNEL.referral}`)).total;
  // Earlier sales of this channel may be there already, so the test looks at the difference: one
  // for the new card and one for the top-up.
  const before = Number(await sold());
  const type = cardTypes.need(CARD_TYPE.courtValue);
  const { order, card } = orderCard(HOLDER.id, type, type.items[0] as CardItem);
  payOrder(order, { method: 'wechat' });
  topUp(card, 50_000, 0, { method: 'desk', typeId: paymentTypeFor(BUSINESS.chenguang, 'wechat').id });
  assert.equal(await sold(), before + 2);
});

test('a report is saved whole, and never over a newer one', async () => {
  // Two accounts on one channel differ in their key, so one report may hold both.
  const [flyer, stall] = ['传单', '摊位'].map((account) => ({
    channelId: CHANNEL.street,
    account,
    incoming: 3,
  }));
  // The group key stays `r1`, so after the first success each call speaks of the same report.
  // `changes` comes last and can replace the note.
  const save = (changes: object, call = lead) =>
    call('POST /api/operations/reports', {
      report: { groupKey: 'r1', date: today(), note: '地推', ...changes },
      sourceName: '日报修改',
    });
  const listed = async () =>
    (await lead<Page<Report>>(`GET /api/operations/reports?channelId=${CHANNEL.street}`)).items;

  // The first block is good and the second is not; the empty list afterwards shows that the good
  // one was not kept either.
  await assert.rejects(save({ platforms: [flyer, { ...stall, spend: -1 }] }), /数值超出/);
  assert.deepEqual(await listed(), []);
  await save({ platforms: [flyer, stall] });
  // These blocks carry no ids, so the sender has not shown that they saw the two that are now
  // saved.
  await assert.rejects(save({ platforms: [flyer, stall] }), /已被修改/);
  const [report, ...others] = await listed();
  const [first, second] = report?.platforms ?? [];
  assert.deepEqual([report?.platforms.length, others], [2, []]);

  // The figures are as they were, but the new note moves both blocks to revision 2.
  await save({ note: '下午改去小区', platforms: [first, second] }, owner);
  // `first` and `second` still hold revision 1, from before the owner's change.
  await assert.rejects(save({ platforms: [{ ...first, incoming: 9 }], removed: [second] }), /已被修改/);
  // The revision is right this time, but the second block is neither kept nor removed, so this is
  // refused too.
  await assert.rejects(save({ platforms: [{ ...first, revision: 2 }] }), /已被修改/);
  // Both saved blocks are named at revision 2, one to keep and one to remove, so this passes and
  // the kept one moves to revision 3.
  await save({ platforms: [{ ...first, revision: 2, incoming: 9 }], removed: [{ ...second, revision: 2 }] });
  assert.equal((await listed())[0]?.platforms.length, 1);

  const history = `GET /api/operations/records/${first?.id}/history`;
  const versions = await lead<{ revision: number; data: Figures }[]>(history);
  // Revision 2 repeats the 3 of revision 1 because only the note had changed then.
  assert.deepEqual(
    versions.map(({ revision, data }) => [revision, data.incoming]),
    [
      [3, 9],
      [2, 3],
      [1, 3],
    ],
  );
  await assert.rejects(stranger(history), { status: 404 });
  assert.equal((await stranger(`GET /api/operations/reports?${lastWeeks}`)).total, 0);
});

test("a channel's target follows new leads, and only the head of operations sets it", async () => {
  const date = `${thisMonth()}-01`;
  const record = (incomingTarget: number) => ({
    kind: 'target',
    date,
    stadiumId: STORE.chaoyang,
    channelId: CHANNEL.street,
    account: '传单',
    data: { incomingTarget, newCustomerUnit: 'people', definition: '留下电话的' },
  });
  // The batch route creates a target and refuses a second for the same one; `change` needs the
  // revision that it replaces.
  const add = (count: number) => lead('POST /api/operations/records/batch', { rows: [record(count)] });
  const change = (count: number, revision: number) =>
    lead('POST /api/operations/records', { record: record(count), revision });
  const incoming = async () =>
    (
      await lead<Page<{ progress: Figures }>>(
        `GET /api/operations/records?from=${date}&channelId=${CHANNEL.street}`,
      )
    ).items.map(({ progress }) => progress.incoming ?? NaN);

  await add(20);
  await assert.rejects(add(30), /已有目标/);
  await change(25, 1);
  // Revision 1 was used up by the change before, which made it 2.
  await assert.rejects(change(26, 1), /已被修改/);

  const [before = NaN] = await incoming();
  await lead('POST /api/crm/customers', {
    name: '路人',
    initialFollowContent: '问了价格',
    phone: '13911112222',
    stadiumId: STORE.chaoyang,
    channel: CHANNEL.street,
  });
  // Comparing the whole list also shows that there is still a single target after the refused
  // attempts.
  assert.deepEqual(await incoming(), [before + 1]);

  // Revision 2 is the current one, so the 403 comes from the lost role and not from a stale
  // number. The tests below do not send as `lead`.
  staffMembers.update(staffOf(PEOPLE.operations), { isLead: false });
  await assert.rejects(change(26, 2), { status: 403 });
});

test('figures are refused to those without the right', async () => {
  const advisor = connectStaff(PEOPLE.advisor);
  for (const path of [
    'workbench/operations-today',
    'operations/reports',
    'operations/records',
    'operations/conversions',
    'operations/channel-performance/cards',
    'reports/operation-efficiency',
    'reports/targets/dashboard?period=2025',
    `workbench/store-targets?month=${thisMonth()}`,
  ]) {
    await assert.rejects(advisor(`GET /api/${path}`), { status: 403 }, path);
  }
});

test("court time is the desk's grid, and places are the lessons' own", async () => {
  // A past day, the present one and a coming one, since open, expired and upcoming figures shift
  // with the clock.
  for (const day of [today(-3), today(), today(1)]) {
    const asked = `stadiumId=${STORE.chaoyang}&dateStart=${day}&dateEnd=${day}`;
    const { space, course } = await owner<Record<string, Figures>>(
      `GET /api/reports/operation-efficiency?${asked}`,
    );
    const slots = await owner<Figures[]>(
      `GET /api/spaces/availability?stadiumId=${STORE.chaoyang}&date=${day}`,
    );
    const count = (status: number) => slots.filter((slot) => slot.status === status).length;
    assert.deepEqual([space?.total, space?.open, space?.expired], [slots.length, count(1), count(6)], day);

    const plans = (await owner<Figures[]>(`GET /api/schedules?${asked}`)).filter(
      ({ status }) => status !== LESSON_STATUS.cancelled,
    );
    // Vacancies are compared with the lessons that a trial can still join, not with all those in
    // `plans`.
    const joinable = await owner<Figures[]>(`GET /api/schedules?${asked}&availableForTrial=1`);
    assert.deepEqual(
      [course?.sessions, course?.enrolled, course?.upcomingVacancy],
      [
        plans.length,
        sumOf(plans, ({ useCount = 0 }) => useCount),
        sumOf(joinable, ({ surplusCount = 0 }) => surplusCount),
      ],
    );
  }
});

test("days before a store's first booking are not idle", async () => {
  const since = (days: number) =>
    owner(`GET /api/reports/operation-efficiency?dateStart=${today(-days)}&dateEnd=${today()}`);
  // The longer window adds 120 earlier days, and the court figures must not move for it.
  assert.deepEqual((await since(360)).space, (await since(240)).space);
});
