/*
 * Serves a member's own feedback and growth records, and gives a lever by which a coach's feedback
 * can be made to appear. Each route builds a test from the call, hands it to the table for a list
 * or a single row, and passes what is found to the wire functions. Growth records must also be
 * published, whereas feedback has no such state.
 */
import { now } from '../../core/clock.ts';
import { orders } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import type { Input } from '../../http/Input.ts';
import { offsetPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Subject } from '../../http/subject.ts';
import { LESSON_ORDER } from '../course/cast.ts';
import { lessonOrders } from '../course/records.ts';
import { feedbacks, growthRecords, writeFeedback, type FollowUp, type GrowthRecord } from './records.ts';
import { seedTraining } from './seed.ts';
import { feedbackToWire, growthToWire } from './wire.ts';

/**
 * The member and store are read once per call; the returned test then compares each row with them.
 * A member's follow-up from another store is left out too.
 */
function isCallers(call: Call) {
  const memberId = requireMember(call).id;
  const storeId = call.int('stadium_id');
  return ({ seat }: FollowUp) => seat.memberId === memberId && seat.session.storeId === storeId;
}

function isShownTo(call: Call) {
  const isOwn = isCallers(call);
  return (record: GrowthRecord) => record.state === 'published' && isOwn(record);
}

/**
 * Reversal comes before paging, so the first page starts with the row added last. Order follows
 * the table, not `writtenAt`.
 */
const newestOf = <T>(call: Call, rows: T[]) => offsetPage(call, rows.toReversed());

/**
 * The `is` check narrows the order to a lesson order, whose detail is the seat itself.
 */
function seatOf(input: Input) {
  const order = orders.need(input.int('orderId'));
  return lessonOrders.is(order) ? order.detail : refuse('该订单不是课程订单');
}

export const training: Subject = {
  seed: seedTraining,
  routes: {
    'POST /v1/platform/feedback_detail/list': (call) => ({
      list: newestOf(call, feedbacks.where(isCallers(call))).map(feedbackToWire),
    }),
    'GET /v1/platform/feedback_detail/:id': (call) =>
      feedbackToWire(feedbacks.need(call.int('id'), isCallers(call))),

    'POST /v1/platform/growth_record/list': (call) => ({
      records: newestOf(call, growthRecords.where(isShownTo(call))).map((record) =>
        growthToWire(record, call.origin),
      ),
    }),
    'GET /v1/platform/growth_record/:id': (call) =>
      growthToWire(growthRecords.need(call.int('id'), isShownTo(call)), call.origin),
    'POST /v1/platform/growth_record/read'(call) {
      // Only the first reading is stamped; later calls keep that time until `publishGrowth` sets
      // it back to null.
      growthRecords.need(call.int('record_id'), isShownTo(call)).readAt ??= now();
    },
  },
  levers: {
    'coach-writes-feedback': {
      about: 'The coach writes `content` to the member of the lesson order `orderId`.',
      example: { orderId: LESSON_ORDER.attended, content: '补充一点：发球时抛球再高半个拍面。' },
      // No coach is passed, so the lesson's first coach signs it. `writeFeedback` refuses a seat
      // that is not enrolled, or a lesson neither started nor called, and otherwise notifies the
      // member.
      pull: (input) => ({
        id: writeFeedback(seatOf(input), { content: input.text('content'), images: [] }).id,
      }),
    },
  },
};
