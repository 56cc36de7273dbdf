/*
 * Drives the member routes through staff connections and checks both the replies and the records
 * behind them. The tests share one set of data and run from top to bottom, so what one changes the
 * next ones find changed. The newcomer's order from the first test is what later blocks a
 * deletion, and the list is read before any member is deleted, merged or moved. A new test that
 * alters one of the named members belongs after those that still expect the old state.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, CHANNEL, PEOPLE, STORE } from '../../core/cast.ts';
import { DAY, now, today } from '../../core/clock.ts';
import { ordersOfMember } from '../../core/ledger.ts';
import { fileOf, openFileByPhone } from '../../core/memberFiles.ts';
import { noticesOf } from '../../core/memberNotices.ts';
import { maskedPhone, memberByPhone } from '../../core/people.ts';
import { staffOf } from '../../core/staff.ts';
import { placeCourtOrder } from '../../platform/booking/booking.ts';
import { freeSlots } from '../../platform/booking/cells.ts';
import { CARD } from '../../platform/cards/cast.ts';
import { cardsOfMember } from '../../platform/cards/records.ts';
import { cardDetailOnWire } from '../../platform/cards/wire.ts';
import { entries } from '../../platform/tournament/records.ts';
import { connectStaff } from '../../testing/connect.ts';
import { CLASS } from '../classes/cast.ts';
import { classes } from '../classes/records.ts';
import { enterLead, followLead } from '../leads/following.ts';
import { followUpsOfLead, liveLeadOf } from '../leads/records.ts';
import { MEMBER, PENDING_PHONE_CHANGE } from './cast.ts';

type Row = Record<string, unknown> & { id: number };

const manager = connectStaff(PEOPLE.manager);
const advisor = connectStaff(PEOPLE.advisor);
const { keen, double, lapsed, cardless, colleagues } = MEMBER;

/**
 * The path must already hold a question mark, because the page size is appended with an ampersand.
 * A page of 500 keeps the rows together on one page.
 */
const listed = async (staff: typeof manager, path: string) =>
  (await staff<{ list: Row[] }>(`GET ${path}&pageSize=500`)).list;

/**
 * A number without an account falls back to id 0.
 */
const cardIdsOn = (phone: string) => cardsOfMember(memberByPhone(phone)?.id ?? 0).map(({ id }) => id);

const lookUp = (staff: ReturnType<typeof connectStaff>, phone: string) =>
  staff<{ id: number; stadiumId: number } | null>(`GET /api/members/lookup-by-phone?phone=${phone}`);

test('the first order makes one file, at that store and for that business alone', async () => {
  const { id: memberId, phone } = PEOPLE.newcomer;
  const owner = connectStaff(PEOPLE.owner);
  assert.equal(await lookUp(owner, phone), null);

  // The order of the stores matters: Haidian comes first, so the file must still name Haidian
  // after the order at Chaoyang.
  for (const storeId of [STORE.haidian, STORE.chaoyang]) {
    placeCourtOrder({ memberId, storeId, day: today(1), cells: freeSlots(storeId, today(1)).slice(0, 1) });
  }
  assert.equal((await lookUp(owner, phone))?.stadiumId, STORE.haidian);
  // Two orders, yet one option: the second order found the file that the first had made.
  assert.equal((await owner<unknown[]>(`GET /api/members?view=options&keyword=${phone}`)).length, 1);
  // The same number looked up from another business gives null, because a file belongs to one
  // business.
  assert.equal(await lookUp(connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.feiyu }), phone), null);
});

test('an advisor finds the members who are theirs, and no others', async () => {
  // Both numbers contain 1370000, so the keyword alone would find two files. Only the first has
  // this advisor, which leaves the second to be dropped by isOthers.
  const own = openFileByPhone('13700000001', STORE.chaoyang, { advisorId: staffOf(PEOPLE.advisor).id });
  openFileByPhone('13700000002', STORE.chaoyang);
  const found = await connectStaff(PEOPLE.advisor)<{ id: number }[]>(
    'GET /api/members?view=options&keyword=1370000',
  );
  assert.deepEqual(
    found.map(({ id }) => id),
    [own.id],
  );
});

test('the list holds what its filter asks for', async () => {
  // Each case holds who asks, the query and the members expected, the newest first, since the
  // comparison minds the order. The last case asks from Haidian, where none of these members
  // belong, so it expects nothing.
  const cases: [typeof manager, string, { id: number }[]][] = [
    [manager, 'keyword=顾', [double, keen]],
    [manager, `keyword=${keen.phone.slice(-6)}`, [keen]],
    [manager, 'memberType=11&businessType=1', [lapsed]],
    [manager, 'memberType=10&businessType=3', [double]],
    [manager, `channelId=${CHANNEL.street},${CHANNEL.referral}`, [cardless, keen]],
    [manager, `advisorId=${staffOf(PEOPLE.advisor).id}`, [keen, lapsed]],
    [manager, `dateStart=${today(-35)}&dateEnd=${today(-9)}`, [cardless, double]],
    [manager, 'statuses=-1,-2', []],
    [advisor, '', [keen, lapsed]],
    [connectStaff(PEOPLE.manager, { storeId: STORE.haidian }), '', []],
  ];
  // Other files may match a query too, such as those opened by the tests above. Only members named
  // in MEMBER are compared.
  const named = new Set<number>(Object.values(MEMBER).map(({ id }) => id));
  for (const [staff, query, expected] of cases) {
    const found = (await listed(staff, `/api/members?${query}`)).filter(({ id }) => named.has(id));
    assert.deepEqual(
      found.map(({ id }) => id),
      expected.map(({ id }) => id),
      query,
    );
  }
});

test('a card reads the same to staff as to its holder', async () => {
  const file = fileOf(PEOPLE.regular.id, BUSINESS.chenguang);
  const path = `/api/cards/member-cards?memberId=${file?.id}&historyScope=authorized`;
  const rows = await listed(manager, path);
  for (const own of cardsOfMember(PEOPLE.regular.id).map(cardDetailOnWire)) {
    // A card missing from the staff's list leaves row undefined, and the comparison then fails
    // instead of passing unnoticed.
    const row = rows.find(({ id }) => id === own.card_id);
    assert.deepEqual(
      [row?.status, row?.worth, row?.surplusWorth],
      [own.card_status, own.worth, own.surplus_worth],
    );
  }
  await assert.rejects(listed(connectStaff(PEOPLE.academic), path), { status: 403 });
  // For a colleague's member the card list answers with no rows, where opening the file itself
  // gives 403.
  assert.deepEqual(await listed(advisor, `/api/cards/member-cards?memberId=${colleagues.id}`), []);
});

test('a refused edit changes nothing, and a colleague’s member is closed to an advisor', async () => {
  // The nickname would be fine alone, but the age of 151 is refused. Reading the name back proves
  // that the good half was not saved before the bad half was checked.
  await assert.rejects(manager(`PATCH /api/members/${keen.id}`, { nickname: '改了', age: 151 }));
  assert.equal((await manager(`GET /api/members/${keen.id}`)).nickname, keen.name);
  await assert.rejects(advisor(`GET /api/members/${colleagues.id}`), { status: 403 });
  // The colleague's member is the source here. The merge needs both files to be changeable, so one
  // out of reach is enough for a refusal.
  await assert.rejects(advisor('POST /api/crm/members/merge', { fromId: colleagues.id, toId: keen.id }), {
    status: 403,
  });
});

test('only a lapsed member is given up, and only one without a card or an open order is deleted', async () => {
  await assert.rejects(manager(`POST /api/members/${keen.id}/invalid`, { businessType: 2 }), /过期或待续/);
  // This member was listed as type 11 for business type 1 above. Giving up on the renewal turns
  // that into 15.
  await manager(`POST /api/members/${lapsed.id}/invalid`, { businessType: 1 });
  assert.equal((await manager(`GET /api/members/${lapsed.id}`)).eduMemberType, 15);

  await assert.rejects(manager(`DELETE /api/members/${keen.id}`), /有效会员卡/);
  // This file exists because of the first test, whose court orders are still open.
  const { id: booked } = fileOf(PEOPLE.newcomer.id, BUSINESS.chenguang)!;
  await assert.rejects(manager(`DELETE /api/members/${booked}`), /未完成的订单/);
  await manager(`DELETE /api/members/${cardless.id}`);
  // The deleted file still holds its account until the number is asked for again. Creating then
  // retires that file and opens another, hence the different id.
  const again = await manager('POST /api/members', { phone: cardless.phone, stadiumId: STORE.chaoyang });
  assert.notEqual(again.id, cardless.id);
});

test('a merge and a new number carry cards and class places to the account of that number', async () => {
  const fixedClass = classes.need(CLASS.stopped.id);
  // Both members sit in the same class, so the merge has to fold two places into one and not leave
  // the student there twice.
  classes.update(fixedClass, { students: [double, keen].map(({ id }) => ({ fileId: id, cardId: null })) });
  const businessId = BUSINESS.chenguang;
  const tomorrow = now() + DAY;
  for (const [{ name, phone }, nextFollowAt] of [
    [double, tomorrow],
    [keen, null],
  ] as const) {
    // Each number gets a lead with one follow-up, and only the lead of double has a next date.
    // That lets the joined lead be checked for both its history and its date.
    followLead(enterLead({ businessId, name, phone }), { staffId: 1, content: phone, nextFollowAt });
  }
  // Taken before anything moves, with keen's cards ahead of double's, because the ids are compared
  // in that order later.
  const cards = [...cardIdsOn(keen.phone), ...cardIdsOn(double.phone)];
  const change = () =>
    manager(`POST /api/members/${keen.id}/change-phone`, { newPhone: double.phone, remark: '换号' });
  // The number still belongs to double's file, so the change is refused with 409. Merging first
  // retires that file, after which the same call goes through.
  await assert.rejects(change(), { status: 409 });
  await manager('POST /api/crm/members/merge', { fromId: double.id, toId: keen.id });
  await change();

  // The cards travel twice: the merge brings double's to keen's account, then the change of number
  // hands all of them to the account of double's number.
  assert.deepEqual([cardIdsOn(keen.phone), cardIdsOn(double.phone)], [[], cards]);
  assert.equal((await lookUp(manager, double.phone))?.id, keen.id);
  assert.deepEqual(fixedClass.students, [{ fileId: keen.id, cardId: null }]);
  const [old, lead] = [keen, double].map(({ phone }) => liveLeadOf(businessId, phone));
  // The joined lead takes the earliest date among those set. Keen's had none, so tomorrow remains,
  // and nothing is left under the old number.
  assert.deepEqual([old, lead?.fileId, lead?.nextFollowAt], [undefined, keen.id, tomorrow]);
  assert.equal(followUpsOfLead(lead?.id ?? 0).length, 2);
  assert.equal((await manager<Row[]>(`GET /api/cards/consume-logs?memberId=${keen.id}`)).length, 5);
});

test('a new number takes points and entries along, and leaves what another business keeps', async () => {
  const [ours, theirs] = [BUSINESS.chenguang, BUSINESS.feiyu].map((id) => fileOf(PEOPLE.regular.id, id));
  const body = { newPhone: '13700009999', remark: '换号' };
  const owner = connectStaff(PEOPLE.owner);
  const points = async () => (await owner(`GET /api/members/${ours?.id}`)).integral;
  const before = await points();
  // Money in the wallet is what makes the notice to the old account mention withdrawing it, which
  // is checked further down.
  assert.equal((await owner(`GET /api/members/${ours?.id}`)).hasWalletMoney, true);
  await owner(`POST /api/members/${ours?.id}/change-phone`, body);
  assert.equal(await points(), before);
  // An entry that was paid by an order must have the same member as that order, or the fee and the
  // entry would have parted.
  assert.ok(entries.all().every(({ order, memberId }) => !order || order.memberId === memberId));
  assert.ok(cardIdsOn(body.newPhone).includes(CARD.gold));
  // Each account is told of the other's number, masked, so both directions are checked.
  for (const [phone, other] of [
    [PEOPLE.regular.phone, body.newPhone],
    [body.newPhone, PEOPLE.regular.phone],
  ] as const) {
    const news = noticesOf(memberByPhone(phone)?.id ?? 0, 'system');
    assert.ok(news.some(({ content }) => content.includes(maskedPhone(other))));
  }
  assert.ok(noticesOf(PEOPLE.regular.id, 'system').some(({ content }) => content.includes('提现')));
  // The file at the other business still points to the old account, and so do the orders placed
  // there.
  assert.equal(theirs?.memberId, PEOPLE.regular.id);
  assert.ok(ordersOfMember(PEOPLE.regular.id).some((order) => order.businessId === BUSINESS.feiyu));
  assert.ok(!ordersOfMember(PEOPLE.regular.id).some((order) => order.businessId === BUSINESS.chenguang));
});

test('an advisor’s change of a number waits for a manager, who decides it once', async () => {
  const body = { newPhone: '13700008888', remark: '换号' };
  assert.deepEqual(await advisor(`POST /api/members/${lapsed.id}/change-phone`, body), {
    pendingReview: true,
  });
  // Asking moves nothing: the new number has no file until someone approves.
  assert.equal(await lookUp(manager, body.newPhone), null);
  // The request just made joins the one that was already waiting.
  assert.equal((await manager<Row[]>('GET /api/members/phone-operations?status=1')).length, 2);

  const approve = () => manager(`POST /api/members/phone-operations/${PENDING_PHONE_CHANGE.id}/approve`);
  await approve();
  assert.equal((await lookUp(manager, PENDING_PHONE_CHANGE.newPhone))?.id, colleagues.id);
  // The first approval left the request no longer pending, so a second is refused before any
  // record is touched.
  await assert.rejects(approve(), /已处理/);
});
