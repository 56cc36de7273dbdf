/*
 * Checks the play modules through their parsers, so that each case starts from raw fields as the
 * server would send them. The first groups cover rights, offered actions, lists, the form and the
 * log as plain functions. The last two follow the replies to an enrollment and to a refund
 * request, the refund running against a fake server after a staff sign-in.
 */
import type { Raw } from '@/lib/read/fields';
import { parseAccess } from '@/lib/workSession/types';
import type { WorkspaceKey } from '@/lib/workSession/workspaces';
import { fakeServer } from '@/testing/fakeServer';
import { account, merchantReply, signInAsStaff } from '@/testing/merchant';

import { playBookOutcome } from './booking';
import { mergePlayWaitRows, playRecordKindsParam, playRecordPageOf, togglePlayRecordKind } from './filters';
import {
  applyPlayType,
  buildPlayBody,
  playConfirmChoices,
  playConfirmLabel,
  playFormFromPlan,
  togglePlaySpace,
  typePlaySpaceName,
  validatePlayForm,
  type PlayForm,
} from './form';
import { playLogText, playOrderRemark } from './logs';
import { sendPlayOrderAction } from './orderActions';
import { playAccess, playOrderActions, playPlanActions, playRecordState } from './rules';
import { playAlternateText } from './texts';
import {
  parsePlayEnrollment,
  parsePlayEnrollReply,
  parsePlayLogEntry,
  parsePlayPlan,
  parsePlayType,
  parsePlayWaitEntry,
} from './types';

/**
 * The defaults describe a gathering play that takes a waitlist; fields in `raw` come later in the
 * spread and win.
 */
const plan = (raw: Raw = {}) => parsePlayPlan({ status: 1, isAlternate: true, ...raw });
/**
 * By default the row is enrolled and has a paid order 5, without card, payment id or waitlist
 * state.
 */
const row = (raw: Raw = {}) => parsePlayEnrollment({ status: 1, orderId: 5, orderStatus: 2, ...raw });
const ALL_RIGHTS = playAccess(parseAccess({ full: true }), 'owner');

/**
 * Joins the names of the flags that are true, in the order in which the tested function builds its
 * object. Reordering the keys there changes the strings expected below.
 */
const setIn = (flags: Record<string, boolean>) =>
  Object.keys(flags)
    .filter((name) => flags[name])
    .join(' ');

describe('what is offered', () => {
  // Being a manager opens the plan rights by itself, but only in a planning workspace, hence
  // nothing for the advisor. The broad `play:access` code brings the enrollment and viewing rights
  // without those for planning or refunds.
  test.each<[Raw, WorkspaceKey, string]>([
    [{ isManager: true }, 'owner', 'create edit cancelPlan'],
    [{ isManager: true }, 'advisor', ''],
    [{ apiCodes: ['play:access'] }, 'coach', 'enroll sign cancelWaitlist records waitlist'],
    [
      { permissionMode: 'configured', permissionKeys: ['plays.play_play_edit', 'orders.cancel'] },
      'academic',
      'edit cancelOrder',
    ],
  ])('the access %j in the %s workspace', (access, workspace, rights) => {
    expect(setIn(playAccess(parseAccess(access), workspace))).toBe(rights);
  });

  // A waiting row does not block editing, whereas one taken place does. In the running play, the
  // row that still awaits payment cannot be signed in, so `batchSign` is missing, and `cancel`
  // stays because `useCount` is 0.
  test.each<[Raw, Raw[], string]>([
    [{ status: 2 }, [], 'enroll edit cancel start'],
    [{ status: 1 }, [{ status: 2 }], 'enroll edit cancel'],
    [{ status: 2, useCount: 1 }, [{}], 'enroll editBlocked start batchSign'],
    [{ status: 3 }, [{ waitlistStatus: 2 }], 'cancel finish'],
    [{ status: 4 }, [{}], ''],
    [{ status: -1 }, [{}], ''],
  ])('by the play %j with %j', (raw, rows, actions) => {
    expect(setIn(playPlanActions(plan(raw), rows.map(row), ALL_RIGHTS))).toBe(actions);
  });

  // Paid by card, an order can be cancelled; paid in money, it needs a refund. Without a
  // `paymentId` just the hint remains, and once someone is signed in the place can no longer be
  // transferred. The partly refunded row keeps that state although its enrollment is cancelled.
  test.each<[Raw, string, string]>([
    [{ orderStatus: 1 }, '待支付', 'pay cancel sign'],
    [{ orderStatus: 1, waitlistStatus: 2 }, '待支付', 'pay cancel'],
    [{ cardId: 8, paymentId: 7 }, '已支付', 'cancel transfer sign'],
    [{ paymentId: 7, signStatus: 2 }, '已支付', 'refund refundHint'],
    [{ paymentId: 7, paymentAmount: 0, signStatus: 2 }, '已支付', 'refund refundHint'],
    [{}, '已支付', 'refundHint transfer sign'],
    [{ paymentId: 7, transferAlternateId: 9 }, '已支付', 'cancelTransfer sign'],
    [{ status: 2, orderStatus: 4 }, '候补中', 'cancelWaitlist'],
    [{ status: 3, orderStatus: 6 }, '部分退款', ''],
    [{ status: 3 }, '已取消', ''],
    [{ status: 4, orderStatus: null }, '已完成', ''],
  ])('by the enrollment %j', (raw, state, actions) => {
    expect(playRecordState(row(raw)).text).toBe(state);
    expect(setIn(playOrderActions(row(raw), plan(), ALL_RIGHTS))).toBe(actions);
  });
});

describe('the lists', () => {
  // The first case picks `refunded` before `pending` and still expects `pending` first. Choosing
  // none of the kinds or all five asks for the same rows, so the parameter is left out in both
  // cases.
  test('kinds are sent in the order of their chips, and not at all when they narrow nothing', () => {
    expect(playRecordKindsParam(togglePlayRecordKind(['refunded'], 'pending'))).toBe('pending,refunded');
    expect(playRecordKindsParam(togglePlayRecordKind(['paid'], 'paid'))).toBeUndefined();
    expect(
      playRecordKindsParam(togglePlayRecordKind(['pending', 'paid', 'canceled', 'refunded'], 'waitlist')),
    ).toBeUndefined();
  });

  test('a bare list of records is filtered and paged here', () => {
    // Of these 27 records, 25 are paid and belong to play 1. The record of play 2 and the
    // cancelled one must not count towards the total, so page 2 is full and page 3 holds the
    // remaining 5.
    const reply = [
      ...Array.from({ length: 25 }, () => ({ status: 1, playId: 1 })),
      { status: 1, playId: 2 },
      { status: 3, playId: 1 },
    ];
    const pages = [2, 3].map((page) =>
      playRecordPageOf(reply, { page, pageSize: 10, kinds: ['paid'], playId: 1 }),
    );
    expect(pages.map(({ items, total, hasMore }) => [items.length, total, hasMore])).toEqual([
      [10, 25, true],
      [5, 25, false],
    ]);
  });

  test('waits and offers make one list, the newest first', () => {
    // Status 9 has no known kind, and its entry is expected to be left out.
    const waits = [1, 3, 9].map((status) =>
      parsePlayWaitEntry({ id: status, status, playId: 1, createdAt: 'b' }),
    );
    // The first enrollment is on offer and shares id 3 with a wait, which is why keys carry a
    // prefix. The second is not on offer and must not appear.
    const offers = [
      row({ id: 3, playId: 2, createdAt: 'c', transferAlternateId: 1 }),
      row({ id: 4, playId: 1 }),
    ];
    const keys = (...filter: [Parameters<typeof mergePlayWaitRows>[2], number?]) =>
      mergePlayWaitRows(waits, offers, ...filter).map(({ key }) => key);
    // The offer made at 'c' comes before the waits made at 'b'.
    expect(keys([])).toEqual(['transfer:3', 'wait:3', 'wait:1']);
    // Both kinds are asked for, but the offer belongs to play 2 and the filter keeps play 1.
    expect(keys(['queued', 'transfer'], 1)).toEqual(['wait:1']);
  });

  test('those who wait and the places on offer cancel out', () => {
    const waiting = row({ status: 2 });
    const offered = row({ transferAlternateId: 1 });
    // Offers minus waits gives -1, 1 and 0. A balance of zero is worded as nobody waiting.
    const lists = [
      [waiting, waiting, offered],
      [offered, offered, waiting],
      [offered, waiting],
    ];
    expect(lists.map(playAlternateText)).toEqual(['1人候补', '1个待转让', '0人候补']);
  });
});

describe('the form', () => {
  const courts = [
    { id: 3, name: 'A' },
    { id: 5, name: 'B' },
  ];
  // The raw play is untidy on purpose: its date carries a time, and its courts mix bare ids and
  // objects, with a duplicate and a 0. Parsing leaves the day alone and the courts 3 and 5.
  const form = playFormFromPlan(
    plan({
      stadiumId: 1,
      playTypeId: 2,
      name: '夜场',
      totalCount: 4,
      price: 1250,
      date: '2030-05-01T00:00',
      startMin: 60,
      endMin: 120,
      spaceInfo: [3, { id: 3 }, { spaceId: 5 }, 0],
    }),
  );

  // Each case changes the valid form just enough to cause one fault, and null means there is none.
  // The name with blanks around it has one character that counts, and a threshold of 10 exceeds
  // the 4 places.
  test.each<[Partial<PlayForm>, string | null]>([
    [{}, null],
    [{ name: ' 夜 ' }, '约球名称至少两个字'],
    [{ maxCount: '0' }, '请填写正确数值'],
    [{ minCount: '10' }, '成团人数不能大于名额限制'],
    [{ price: '12.345' }, '销售价格须为非负数，最多两位小数'],
    [{ guidePrice: '.5' }, '指导价格须为非负数，最多两位小数'],
    [{ startMin: 0, endMin: null }, '请输入开设时间'],
    [{ lockMode: 1, spaceIds: [] }, '锁场需要先选择开设场地'],
  ])('with %j', (changes, fault) => {
    expect(validatePlayForm({ ...form, ...changes }, { spacesReady: true })).toBe(fault);
  });

  // The price returns to 1250 cents after having been text in the form, and the court ids are
  // matched with their names again. The raw play named neither a place nor a lock mode, so 'A、B'
  // is built from the courts and 2 is the parser's fallback.
  test('a play goes back as it came', () => {
    expect(buildPlayBody(form, courts)).toMatchObject({
      date: '2030-05-01',
      price: 1250,
      spaceName: 'A、B',
      spaceInfo: courts,
      spaceLockMode: 2,
    });
  });

  // Court 5 is chosen before court 3, yet the name follows the order of the court list. Typing
  // that same name leaves the chosen order [5, 3] as it was, while 'A、' is not a complete list of
  // names and selects nothing.
  test('the typed place and the chosen courts follow each other', () => {
    const both = togglePlaySpace(togglePlaySpace({ ...form, spaceIds: [] }, 5, courts), 3, courts);
    expect(both.spaceName).toBe('A、B');
    const chosenBy = (text: string) => typePlaySpaceName(both, text, courts).spaceIds;
    expect(['A、B', ' A ', 'A、'].map(chosenBy)).toEqual([[5, 3], [3], []]);
  });

  // The form is at store 1. A type with a null store fits every store, so the courts stay, as they
  // do for store 1 itself; store 2 cannot use them.
  test("another store's type drops the courts", () => {
    const courtsWith = (stadiumId: number | null) =>
      applyPlayType(form, parsePlayType({ stadiumId })).spaceIds;
    expect([null, 1, 2].map(courtsWith)).toEqual([[3, 5], [3, 5], []]);
  });

  // 75 minutes is not a regular step, so it is slotted in by size between 60 and 90.
  test('an unusual confirm time stays among the choices', () => {
    expect(playConfirmChoices(75).slice(4, 7).map(playConfirmLabel)).toEqual([
      '提前1小时',
      '提前75分钟',
      '提前1.5小时',
    ]);
  });
});

describe('the log', () => {
  const entry = (action: string, detail: Raw) => parsePlayLogEntry({ action, detail });

  // Amounts in the detail are cents: 500000 reads 5,000.00元. A discount whose `after` is 0 was
  // removed, and a missing `cashAmount` leaves no trailing separator. An unknown action falls back
  // to its code as the title.
  test.each<[string, Raw, string, string]>([
    ['play.cancel', { remark: ' 下雨 ', pendingRefunds: 2 }, '取消计划', '备注：下雨；2 笔退款待处理'],
    ['play.sign', { batch: true, text: '三人' }, '批量签到', '三人'],
    ['play.discount', { after: 0, cashAmount: 500_000 }, '人工优惠', '取消人工优惠；应收 5,000.00元'],
    ['play.discount', { after: 1500 }, '人工优惠', '优惠 15.00元'],
    ['play.other', {}, 'play.other', ''],
  ])('%s with %j', (action, detail, title, note) => {
    expect(playLogText(entry(action, detail))).toEqual({ title, note });
  });

  // The wait has priority, but its remark is the backend's own wording, so the search moves on to
  // the cash entry.
  test("the backend's own remarks are not the order's", () => {
    const log = [
      entry('play.waitlist_cancel', { remark: '后台取消候补' }),
      entry('payment.cash_submitted', { remark: '代付' }),
    ];
    expect(playOrderRemark(log)).toBe('代付');
  });
});

// Being put on the waitlist decides the outcome even though the reply also holds an order.
// Otherwise an unpaid order leads to the payment page and a paid one to a message.
test.each<[Raw, object]>([
  [{ waitlist: true, order: { id: 7 } }, { kind: 'waitlist' }],
  [{ order: { id: 7 } }, { route: '/work/sales/order-pay?kind=play&orderId=7' }],
  [{ order: { id: 7 }, paid: true }, { message: '小林 报名成功。' }],
])('after the enrollment %j', (reply, outcome) => {
  expect(playBookOutcome(parsePlayEnrollReply(reply), '小林', null)).toMatchObject(outcome);
});

test('a refund is reported as it went', async () => {
  await signInAsStaff(account(1));
  // Each call sets up the fake server anew with its own reply, so the three expectations must be
  // awaited one after another.
  function refund(reply: object) {
    fakeServer({ '/api/payments/7/refund-request': () => merchantReply(reply) });
    return sendPlayOrderAction('refund', row({ paymentId: 7 }), '有事');
  }
  await expect(refund({})).resolves.toMatch('退款申请已提交');
  await expect(refund({ autoApproved: true, amount: 5000 })).resolves.toMatch('已退款，¥50.00');
  // The request itself succeeds here; the `failed` flag inside the reply has to turn into a
  // rejection, or staff would read it as a finished refund.
  await expect(refund({ autoApproved: true, failed: true })).rejects.toThrow('退款没有成功');
});
