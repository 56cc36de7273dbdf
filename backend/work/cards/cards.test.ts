/*
 * Exercises card operations from application to approval, mostly through the HTTP routes, against
 * the seeded cards of `HELD`. The tests share those cards and one clock, and run in the order
 * written. Several therefore put a card's figures back at their end, and later ones count on what
 * earlier ones left. An application is filed by route, while a waiting one is decided by a direct
 * call.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { DAY, moveClock, today } from '../../core/clock.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { staffOf } from '../../core/staff.ts';
import { CARD, CARD_TYPE } from '../../platform/cards/cast.ts';
import { connectStaff } from '../../testing/connect.ts';
import { PAYMENT } from '../finance/cast.ts';
import { INVOICED_CARD } from '../invoices/cast.ts';
import { HELD, HOLDER, PARTNER } from './cast.ts';
import { decideOperation } from './operations.ts';
import { cardOperations } from './records.ts';

type Row = Record<string, unknown>;
type Card = Record<'id' | 'status' | 'surplusWorth' | 'surplusAmount', number> & { expireAt: string } & Row;

// Signs in for each call, since a token would not outlast the days that these tests skip.
const as =
  (...who: Parameters<typeof connectStaff>): ReturnType<typeof connectStaff> =>
  (route, body) =>
    connectStaff(...who)(route, body);

const manager = as(PEOPLE.manager);
const advisor = as(PEOPLE.advisor);
const owner = as(PEOPLE.owner);
const holderId = fileOf(HOLDER.id, BUSINESS.chenguang)?.id;

/**
 * Reads as the owner, so a check does not depend on the rights of the account that made the
 * change.
 */
const cardOf = async (id: number) => (await owner<{ card: Card }>(`GET /api/cards/member-cards/${id}`)).card;

/**
 * In these tests an advisor's application waits for `decide`, while a manager's takes effect at
 * once, save the refund above the rule.
 */
const file = (by: typeof manager, cardId: number, type: string, args: object) =>
  by<{ id: number; autoPassed: boolean }>('POST /api/cards/operations', {
    cardId,
    type,
    args,
    remark: '测试',
  });

/**
 * Calls the function without a route, so a refusal is thrown synchronously: check it with
 * `assert.throws`, not `assert.rejects`.
 */
const decide = (id: number, by: keyof typeof PEOPLE, approved = true) =>
  decideOperation(cardOperations.need(id), { approved, by: staffOf(PEOPLE[by]).id, remark: '' });

/**
 * Asks for a quote and sends its amounts back as the expected ones, which lets the server notice a
 * quote that has changed. `more` is spread last, so a case can falsify any field. If the quote
 * itself is refused, this rejects and nothing is filed.
 */
async function refundArgs(cardId: number, refundWorth: number, more: object) {
  const quote = await manager(`GET /api/cards/${cardId}/refund-options?refundWorth=${refundWorth}`);
  const expected = {
    expectedOriginalAmount: quote.originalAmount,
    expectedRuleRefundAmount: quote.ruleRefundAmount,
  };
  return { refundWorth, refundAmount: quote.ruleRefundAmount, refundPath: 'original', ...expected, ...more };
}

test('the list holds what its filters ask for, and sums up one member only', async () => {
  // The ids must come in the order of the list. The season card has 60 days left counting today,
  // so it expires on `today(59)`.
  const cases: [query: string, ids: number[]][] = [
    ['category=1', [HELD.lessons]],
    ['status=4', []],
    [`packageId=${CARD_TYPE.playUses}`, [HELD.cash]],
    [`cardTypeId=${CARD_TYPE.playMonths * 100 + 2}`, [HELD.season]],
    [`dateStart=${today(-30)}&dateEnd=${today(-14)}`, [HELD.lessons, HELD.season]],
    [`expireStart=${today(59)}&expireEnd=${today(59)}`, [HELD.season]],
    [`coachId=${staffOf(PEOPLE.coach).id}`, []],
  ];
  for (const [query, ids] of cases) {
    const { list } = await manager<{ list: Card[] }>(
      `GET /api/cards/member-cards?keyword=${HOLDER.phone}&${query}`,
    );
    assert.deepEqual(
      list.map(({ id }) => id),
      ids,
      query,
    );
  }
  const summed = (keyword: string) =>
    manager<{ member: Row | null }>(`GET /api/cards/member-cards/summary?keyword=${keyword}`);
  assert.equal((await summed(HOLDER.phone)).member?.id, holderId);
  // The first eight digits are the same in both members' numbers, so the keyword fits two people
  // and no single member is summed up.
  assert.equal((await summed(PARTNER.phone.slice(0, 8))).member, null);
});

test('a card whose payment waits for review holds its value, until finance rejects the payment', async () => {
  const { list } = await manager<{ list: Card[] }>(
    'GET /api/cards/member-cards?status=1&pendingStates=review&keyword=顾明远',
  );
  assert.deepEqual(
    list.map((card) => card.surplusAmount),
    [138_000],
  );
  // Until this rejection the card counts its full 138,000 cents; afterwards it is worth nothing.
  await as(PEOPLE.finance)(`POST /api/finance/payments/${PAYMENT.neverCame}/reject-review`, {
    reason: '未到账',
  });
  assert.equal((await cardOf(list[0]?.id ?? 0)).surplusAmount, 0);
});

test('a card is closed to a colleague, and to a desk that works in another store', async () => {
  await assert.rejects(as(PEOPLE.withNotices)(`GET /api/cards/member-cards/${HELD.stored}`), /归属范围/);
  // The same manager, signed in at another store, may read the card but not file an operation on
  // it.
  const elsewhere = as(PEOPLE.manager, { storeId: STORE.haidian });
  await elsewhere(`GET /api/cards/member-cards/${HELD.stored}`);
  await assert.rejects(file(elsewhere, HELD.stored, 'limit', { new: { daily: 1 } }), /切换到该卡所属门店/);
});

test('a card that nobody paid for is refused at the quote, before its refund is filled in', async () => {
  // Half a lesson is worth 8,500 cents, since 408,000 / 24 is 17,000 a lesson. It becomes a new
  // card that has no payment of its own.
  const { id } = await file(manager, HELD.lessons, 'transfer', {
    toMemberId: holderId,
    originalWorth: 0.5,
    targetCardTypeId: 1401,
    targetWorth: 1,
    targetAmount: 8_500,
    expiredAt: today(30),
  });
  const received = Number(cardOperations.need(id).payload.newCardId);
  // The rejection comes from the quote inside `refundArgs`; no refund is filed.
  await assert.rejects(refundArgs(received, 1, {}), /没有可退的收款/);
  // Puts back the half lesson, because later tests start from 24 lessons worth 408,000.
  await file(manager, HELD.lessons, 'leveling', { worth: 24, surplusWorth: 24, surplusAmount: 408_000 });
});

test('what does not suit the card is refused, and leaves no record', async () => {
  const transfer = {
    toMemberId: holderId,
    originalWorth: 1,
    targetCardTypeId: 1401,
    targetWorth: 2,
    targetAmount: 17_000,
    expiredAt: today(30),
  };
  const uses = { worth: 10, surplusWorth: 10, surplusAmount: 68_000 };
  // Takes one use of 6,800 cents off the cash card, so that voiding it is refused below.
  await file(manager, HELD.cash, 'leveling', { ...uses, surplusWorth: 9, surplusAmount: 61_200 });
  // Most cases sit just past a limit: 61 days where 60 remain, 25 lessons of 24, one cent above a
  // lesson's 17,000. The refusal that speaks of 转出 rests on the transfer in the test before. The
  // refund quotes are fetched while this list is built, before any case is filed.
  const cases: [number, string, object, RegExp][] = [
    [CARD.refunding, 'limit', { new: {} }, /当前状态/],
    [HELD.stored, 'cancellation', {}, /已经使用过/],
    [HELD.lessons, 'cancellation', {}, /转出/],
    [INVOICED_CARD, 'cancellation', {}, /已开发票/],
    [HELD.cash, 'cancellation', {}, /超过可退金额/],
    [HELD.season, 'cancellation', {}, /线上支付/],
    [HELD.stored, 'paid_extension', { extensionDays: 61, paidType: 1 }, /只剩 60 天/],
    [HELD.lessons, 'paid_extension', { extensionDays: 9, paidType: 2, paidWorth: 25 }, /超过/],
    [HELD.lessons, 'limit', { new: { stadium: [STORE.fengtai] } }, /场馆不存在/],
    [HELD.lessons, 'statistics', { new: { coachId: staffOf(PEOPLE.finance).id } }, /员工不存在/],
    [HELD.lessons, 'transfer', { ...transfer, targetAmount: 17_001 }, /不能超过转出价值/],
    [HELD.lessons, 'transfer', { ...transfer, targetWorth: 9 }, /最低单价/],
    [HELD.lessons, 'refund', await refundArgs(HELD.lessons, 2, { expectedOriginalAmount: 1 }), /已变化/],
    [HELD.cash, 'refund', await refundArgs(HELD.cash, 2, {}), /不能原路退回/],
    [HELD.cash, 'refund', await refundArgs(HELD.cash, 2, { refundPath: 'bank' }), /收款人姓名/],
  ];
  // Counted after the levelling above, which leaves a record of its own.
  const before = cardOperations.all().length;
  for (const [cardId, type, args, words] of cases) {
    await assert.rejects(file(manager, cardId, type, args), words);
  }
  const special = await refundArgs(HELD.lessons, 2, { refundKind: 'special' });
  await assert.rejects(file(advisor, HELD.lessons, 'refund', special), /只能由店长/);
  assert.equal(cardOperations.all().length, before);
  // Restores the tenth use; a later test voids this card and expects 68,000 back.
  await file(manager, HELD.cash, 'leveling', uses);
});

test('an application changes nothing until it is approved, and is checked once more then', async () => {
  const figures = { worth: 24, surplusWorth: 20, surplusAmount: 340_000 };
  const { id, autoPassed } = await file(advisor, HELD.lessons, 'leveling', figures);
  assert.deepEqual([autoPassed, (await cardOf(HELD.lessons)).surplusWorth], [false, 24]);
  // A second application of the same type is refused while the first one waits.
  await assert.rejects(file(advisor, HELD.lessons, 'leveling', figures), /已有待审核/);

  // Paying with a lesson takes the card from 24 to 23 and from 408,000 to 391,000 while the
  // levelling still waits.
  await file(manager, HELD.lessons, 'paid_extension', { extensionDays: 10, paidType: 2, paidWorth: 1 });
  // The levelling was filed against 24 lessons. Approving it now would overwrite the lesson just
  // spent, so it is refused and the figures stand.
  assert.throws(() => decide(id, 'manager'), /剩余有变化/);
  assert.partialDeepStrictEqual(await cardOf(HELD.lessons), { surplusWorth: 23, surplusAmount: 391_000 });

  decide((await file(advisor, HELD.cash, 'cancellation', {})).id, 'manager');
  assert.partialDeepStrictEqual(await cardOf(HELD.cash), { status: -2, surplusAmount: 0 });
  // Voiding the card also creates a refund, whose reason carries the application's remark.
  const { list } = await owner<{ list: Row[] }>(`GET /api/finance/refunds?keyword=${HOLDER.phone}`);
  assert.partialDeepStrictEqual(list[0], { amount: 68_000, status: 4, reason: '卡注销：测试' });
});

test('an approval does not undo the days that a card was given while it waited', async () => {
  // Two applications of different types may wait on one card. Each is checked against what it
  // would overwrite: this one the expiry, the next the remainder.
  const extension = await file(advisor, HELD.season, 'extension', { expiredAt: `${today(70)}T23:59:59` });
  const leveling = await file(advisor, HELD.season, 'leveling', {
    worth: 90,
    surplusWorth: 55,
    surplusAmount: 110_000,
  });
  await file(manager, HELD.season, 'paid_extension', { extensionDays: 30, paidType: 1 });
  assert.throws(() => decide(extension.id, 'manager'), /有效期有变化/);
  assert.throws(() => decide(leveling.id, 'manager'), /剩余有变化/);
  // 60 days and the 30 paid for make 90, so neither refused approval left a trace.
  assert.equal((await cardOf(HELD.season)).surplusWorth, 90);
});

test('a refund above the rule holds the card, with its days, through manager and owner', async () => {
  const { surplusWorth, surplusAmount } = await cardOf(HELD.season);
  const args = await refundArgs(HELD.season, surplusWorth, { refundAmount: surplusAmount });
  // The manager turns this one down, and the card is back in use at status 2.
  decide((await file(advisor, HELD.season, 'refund', args)).id, 'manager', false);
  assert.equal((await cardOf(HELD.season)).status, 2);

  // Even the manager's own application waits here, and the card is held at status 6.
  const { id } = await file(manager, HELD.season, 'refund', args);
  assert.equal((await cardOf(HELD.season)).status, 6);
  // The order is fixed: the owner cannot decide before the manager, nor the manager twice.
  assert.throws(() => decide(id, 'owner'), /先由主管/);
  decide(id, 'manager');
  assert.throws(() => decide(id, 'manager'), /总负责人/);
  // Days on a time card would normally run out during this wait; the refund must still equal the
  // amount at filing.
  moveClock(2 * DAY);
  decide(id, 'owner');
  const { list } = await owner<{ list: Row[] }>(`GET /api/finance/refunds?keyword=${HOLDER.phone}`);
  assert.partialDeepStrictEqual(list[0], { amount: surplusAmount, status: 4 });
});

test('a stopped card keeps its days until the day of its resumption; free days add no value', async () => {
  const resume = { operate: 1, openMethod: 3, openAt: today(3), remark: '康复' };
  await manager(`POST /api/cards/member-cards/${HELD.stopped}/switch`, resume);
  assert.partialDeepStrictEqual(await cardOf(HELD.stopped), { status: 4, surplusWorth: 20 });
  // The card resumes on the third day and then runs for two, so 20 days become 18.
  moveClock(5 * DAY);
  const resumed = await cardOf(HELD.stopped);
  assert.partialDeepStrictEqual(resumed, { status: 2, surplusWorth: 18 });

  // The second is a slip, the third puts it right.
  for (const days of [47, 412, 77]) {
    // The day of expiry counts as well: ending on `today(47)` leaves 48 days. The amount must not
    // move, whichever way the date goes.
    await file(manager, HELD.stopped, 'extension', { expiredAt: `${today(days)}T23:59:59` });
    assert.partialDeepStrictEqual(await cardOf(HELD.stopped), {
      surplusWorth: days + 1,
      surplusAmount: resumed.surplusAmount,
    });
  }
  // A date earlier than the present one is accepted too.
  await file(manager, HELD.stopped, 'extension', { expiredAt: `${today(9)}T23:59:59` });
  assert.equal((await cardOf(HELD.stopped)).expireAt.slice(0, 10), today(9));
  await file(manager, HELD.stopped, 'extension', { expiredAt: `${today(77)}T23:59:59` });
  // Cutting the card short and lengthening it again must bring back the same value.
  assert.equal((await cardOf(HELD.stopped)).surplusAmount, resumed.surplusAmount);
});
