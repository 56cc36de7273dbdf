/*
 * Drives the trial routes as various staff and members and checks both the answers and the records
 * behind them. `booking` makes a valid request for a new stranger, `book` sends it, and
 * `lifecycleOf` and `feeOf` look at what became of it. No test puts back the clock or the trials
 * it made, so their order counts: the list is checked first, on the seeded day, and the leap of a
 * month comes last.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, type Person } from '../../core/cast.ts';
import { DAY, HOUR, MINUTE, moveClock, now, today } from '../../core/clock.ts';
import { paymentOf, paymentTypeFor, rejectPayment, type Order } from '../../core/ledger.ts';
import { openFileByPhone } from '../../core/memberFiles.ts';
import { staffOf } from '../../core/staff.ts';
import { LESSON } from '../../platform/course/cast.ts';
import { lessons } from '../../platform/course/records.ts';
import { freeOf } from '../../platform/signup/places.ts';
import { orderOf } from '../../platform/signup/records.ts';
import { feedbacks } from '../../platform/training/records.ts';
import { trials } from '../../platform/trial/trials.ts';
import { connect, connectStaff } from '../../testing/connect.ts';
import { settleVoucher, verificationOf, voucherPlatform } from '../checkout/vouchers.ts';
import { FOLLOW_STATUS, liveLeadOf } from '../leads/records.ts';
import { TRIAL, TRIAL_LESSON } from './cast.ts';

const { academic, advisor, coach } = PEOPLE;
const { chenguang } = BUSINESS;
const desk = (route: string, body?: object) => connectStaff(academic)(route, body);
const lesson = () => lessons.need(TRIAL_LESSON.tomorrow);
/**
 * Claims the money as received at the store, with the cash account of the business; tests spread
 * it to spoil one field at a time.
 */
const cash = () => ({ mode: 'store', received: true, paymentTypeId: paymentTypeFor(chenguang, 'cash').id });

/**
 * Gives each booking a phone number of its own and so a member of its own. The first ends in 11,
 * and the length holds for 89 bookings.
 */
let strangers = 0;

/**
 * Free and without occupying a place unless told otherwise. `more` is spread last and replaces a
 * whole field: a `settlement` in it is not merged with the free one.
 */
function booking(more: object = {}) {
  const trialPhone = `199000000${10 + (strangers += 1)}`;
  const memberId = openFileByPhone(trialPhone, lesson().storeId, { name: '试课学员' }).id;
  const terms = { scheduleId: lesson().id, occupySeat: false, experiencePrice: 5000 };
  return { ...terms, memberId, trialPhone, settlement: { mode: 'free' }, ...more };
}

const book = (body: object, by: Person = academic) =>
  connectStaff(by)<{ id: number; settlement: Record<string, string> }>('POST /api/trials/book', body);

/**
 * Asks the route instead of the record, so the answer reflects the clock as it stands at that
 * moment.
 */
const lifecycleOf = async (id: number) =>
  (await connectStaff(academic)<{ lifecycle: string }>(`GET /api/trials/${id}`)).lifecycle;

/**
 * The cast relies on the trial having an order, which even a free one has.
 */
const feeOf = (id: number) => orderOf(trials.need(id).seat) as Order;

test('a list holds what its filters and its viewer allow', async () => {
  const { booked, paid, unpaid, completed, converted, failed, canceled, colleagues } = TRIAL;
  // In each row the first trial must be in the list and the second must not. The pair differs in
  // the very thing the query or viewer decides: `colleagues` is today's and `unpaid` tomorrow's,
  // for instance.
  for (const [viewer, query, kept, dropped] of [
    [academic, `dateStart=${today()}&dateEnd=${today()}`, colleagues, unpaid],
    [advisor, '', booked, colleagues],
    [academic, `advisorId=${staffOf(advisor).id}`, booked, colleagues],
    [academic, 'lifecycle=failed,canceled', failed, completed],
    [academic, 'lifecycle=converted', converted, canceled],
    [academic, 'payState=paid', paid, unpaid],
    [academic, 'payState=verified', completed, paid],
    [academic, `keyword=${booked.name.slice(1)}`, booked, paid],
    [coach, 'todo=feedback', completed, converted],
    [coach, `scheduleId=${TRIAL_LESSON.tomorrow}`, unpaid, booked],
  ] as const) {
    // The large page keeps a trial from being missed merely because it stands on a later page.
    const { list } = await connectStaff(viewer)<{ list: { id: number }[] }>(
      `GET /api/trials?pageSize=9999&${query}`,
    );
    const has = ({ id }: { id: number }) => list.some((row) => row.id === id);
    // The query is the message, so a failure names its row.
    assert.deepEqual([has(kept), has(dropped)], [true, false], query);
  }
  // What the list leaves out cannot be opened by its id either.
  await assert.rejects(connectStaff(advisor)(`GET /api/trials/${colleagues.id}`), /不在你的范围内/);
});

test('an advisor who takes over a customer finds the trial that is booked already', async () => {
  const body = booking();
  const { id } = await book(body);
  const read = () => connectStaff(advisor)(`GET /api/trials/${id}`);
  // The stranger has no advisor yet, so nothing ties this one to the trial.
  await assert.rejects(read(), /不在你的范围内/);
  const advisorId = staffOf(advisor).id;
  // Changes the customer's advisor, not the trial's. `isOfCustomerOf` also looks at the member
  // file and the lead, and that is what opens the trial.
  await connectStaff(PEOPLE.manager)('POST /api/members/batch-assign', {
    memberIds: [body.memberId],
    advisorId,
  });
  // Passes by not throwing.
  await read();
});

test('a refused booking leaves no trial and no seat', async () => {
  const count = trials.all().length;
  // Says it is verified but brings no product id from a preview; the request's own word is not
  // enough.
  const voucher = { mode: 'external', externalPlatform: '抖音', externalCode: '12345678', verified: true };
  // Each row spoils one thing in a valid booking. Where no third entry is given, `by` is undefined
  // and the default of `book` applies. The full lesson needs `occupySeat`, as only a guest who
  // takes a place can find none left.
  for (const [more, refusal, by] of [
    [{ settlement: cash() }, /没有门店收款权限/, coach],
    [{ settlement: { ...cash(), sellerId: 999 } }, /收款主体不存在/],
    [{ settlement: { ...cash(), paymentTypeId: paymentTypeFor(chenguang, 'wechat').id } }, /请选择收款方式/],
    [{ settlement: cash(), experiencePrice: -1 }, /体验价格不正确/],
    [{ settlement: cash(), isSecond: 1 }, /按单次原价/],
    [{ settlement: voucher }, /请重新预验/],
    [{ attachments: ['https://elsewhere.test/a.png'] }, /文件不存在/],
    [{ scheduleId: LESSON.full, occupySeat: true }, /名额已满/],
    [{}, /不在您的归属范围/, advisor],
  ] as const) {
    await assert.rejects(book(booking(more), by), refusal);
  }
  assert.equal(trials.all().length, count);
});

test('a free trial is an order too, which whoever attends may give up on their phone at any time', async () => {
  const { id: trialId } = await book(booking());
  const order = feeOf(trialId);
  // Nothing is owed, so the order is paid from the start, with an amount of 0.
  assert.deepEqual([order.state, order.amount], ['paid', 0]);
  // `moveClock` takes a distance, so the present moment is subtracted; the clock then stands one
  // hour before the lesson.
  moveClock(lesson().startsAt - HOUR - now());
  // Sent under the member's own id, since the order is theirs to give up.
  await connect({ ...academic, id: order.memberId ?? 0 })('POST /v1/platform/order/cancel', {
    order_id: order.id,
  });
  assert.equal(await lifecycleOf(trialId), 'canceled');
});

test('a request key books once, and never stands for somebody else', async () => {
  const free = freeOf(lesson());
  const settlement = { ...cash(), requestKey: 'k1' };
  const body = booking({ settlement, occupySeat: true });
  // The same body twice under one key answers with the same trial.
  assert.equal((await book(body)).id, (await book(body)).id);
  // `booking` makes a new stranger here, so the key now comes with another member and is refused.
  await assert.rejects(book(booking({ settlement })), /上一次提交已为/);
  // The same member without the key is a second booking of the same lesson, not a repeat of the
  // first request.
  await assert.rejects(book({ ...body, settlement: cash() }), /请勿重复预约/);
  await book(booking());
  // Of the bookings that went through, only the first occupies a place; the last one was made
  // without, so the count falls by exactly one.
  assert.equal(freeOf(lesson()), free - 1);
});

test('a lead follows its trial through the roll call, and cash that was never found', async () => {
  const body = booking({ settlement: cash() });
  const { id } = await book(body);
  // Pairs the first trial's lifecycle with the follow status of its lead, because the two do not
  // move together.
  const standing = async () => [await lifecycleOf(id), liveLeadOf(chenguang, body.trialPhone)?.followStatus];
  const call = (signStatus: number) =>
    desk(`POST /api/schedules/enrollments/${trials.need(id).seat.id}/sign`, { signStatus });

  assert.deepEqual(await standing(), ['booked', FOLLOW_STATUS.booked]);
  // This roll call fails the trial, yet the lead stays at booked.
  await call(3);
  assert.deepEqual(await standing(), ['failed', FOLLOW_STATUS.booked]);
  // Calling the roll again corrects the first answer, and now the lead moves on as well.
  await call(2);
  assert.deepEqual(await standing(), ['completed', FOLLOW_STATUS.tried]);
  // A second trial of the same lead takes over the follow status, while the first trial remains
  // completed.
  const again = await book({ ...body, scheduleId: TRIAL_LESSON.today, settlement: { mode: 'free' } });
  assert.deepEqual(await standing(), ['completed', FOLLOW_STATUS.booked]);
  // With the second trial cancelled, the lead falls back to what the first one earned.
  await desk(`PATCH /api/trials/${again.id}`, { status: 3, remark: '改天' });
  assert.deepEqual(await standing(), ['completed', FOLLOW_STATUS.tried]);
  // `targetOf` refuses to cancel a completed trial by hand.
  await assert.rejects(desk(`PATCH /api/trials/${id}`, { status: 3, remark: '误点' }), /不可以直接/);
  // Rejecting the cash is the way that does cancel it, although the guest has attended.
  rejectPayment(paymentOf(feeOf(id))!, { by: staffOf(PEOPLE.finance).id, remark: '未到账' });
  assert.deepEqual(await standing(), ['canceled', FOLLOW_STATUS.trialCancelled]);
});

test('a voucher that its platform leaves unanswered holds the seat and cannot be used again', async () => {
  const asked = { scheduleId: lesson().id, platform: 'meituan', code: '55512341' };
  const preview = () =>
    connectStaff(academic)<{ productId: string }>('POST /api/trials/voucher-preview', asked);
  const settlement = { mode: 'external', externalPlatform: '美团', externalCode: asked.code };
  // The booking must bring the product id of a preview, so the preview has to come first.
  const previewProductId = (await preview()).productId;
  // The flag is shared by all who use the platform, so it is on for this one booking only and
  // turned off straight after.
  voucherPlatform.stalls = true;
  const trial = await book(booking({ settlement: { ...settlement, previewProductId } }));
  voucherPlatform.stalls = false;

  assert.deepEqual([trial.settlement.externalState, trial.settlement.voucherCode], ['pending', '']);
  // The code counts as used while the answer is still out.
  await assert.rejects(preview(), /已被核销/);
  // Refused through `checkCancellable`, which looks for a voucher in progress before anything else
  // about the order.
  await assert.rejects(desk(`PATCH /api/trials/${trial.id}`, { status: 3 }), /正在核销/);
  // The late answer arrives as a success and pays the order.
  settleVoucher(verificationOf(feeOf(trial.id))!, true);
  assert.equal(feeOf(trial.id).state, 'paid');
});

test("a coach's feedback is the member's one record, and the internal one is not", async () => {
  const { id } = TRIAL.completed;
  const write = (by: Person, patch: object) => connectStaff(by)(`PATCH /api/trials/${id}`, patch);
  await write(coach, { coachFeedback: '初稿' });
  await write(coach, { coachFeedback: '定稿' });
  await write(advisor, { internalFeedback: '嫌贵' });
  // The advisor comes from another portal than the coach's, which `saveFeedback` turns away for
  // this field.
  await assert.rejects(write(advisor, { coachFeedback: '代写' }), /没有操作权限/);
  const written = feedbacks.where(({ seat }) => seat === trials.need(id).seat).map(({ content }) => content);
  // One entry shows that the second text replaced the first, and that the internal remark did not
  // become a record the member could read.
  assert.deepEqual(written, ['定稿']);
});

test('time cancels an unpaid trial, and fails one that brought no card', async () => {
  const { id } = await book(booking({ settlement: { mode: 'wechat' } }));
  // Completing is refused while the fee is owed.
  await assert.rejects(desk(`PATCH /api/trials/${id}`, { status: 2 }), /还没到账/);
  // Long enough for the unpaid WeChat fee to lapse, but not for the seeded completed trial to
  // change.
  moveClock(31 * MINUTE);
  assert.deepEqual([await lifecycleOf(id), await lifecycleOf(TRIAL.completed.id)], ['canceled', 'completed']);
  // After a month the completed trial without a card counts as failed; the converted one keeps its
  // standing because its guest bought a card.
  moveClock(31 * DAY);
  assert.deepEqual(
    [await lifecycleOf(TRIAL.completed.id), await lifecycleOf(TRIAL.converted.id)],
    ['failed', 'converted'],
  );
});
