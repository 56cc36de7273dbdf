import { now } from '../../core/clock.ts';
import { orders } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import type { Table } from '../../core/table.ts';
import type { Input } from '../../http/Input.ts';
import { offsetPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Subject } from '../../http/subject.ts';
import { LESSON_ORDER } from '../course/cast.ts';
import { lessonOrders } from '../course/records.ts';
import {
  feedbacks,
  growthRecords,
  growthTemplates,
  recordGrowth,
  writeFeedback,
  type FollowUp,
} from './records.ts';
import { seedTraining } from './seed.ts';
import { feedbackToWire, growthToWire } from './wire.ts';

function isCallers(call: Call) {
  const [memberId, storeId] = [requireMember(call).id, call.int('stadium_id')];
  return ({ seat }: FollowUp) => seat.memberId === memberId && seat.session.storeId === storeId;
}

const newestOf = <T extends FollowUp>(call: Call, table: Table<T>) =>
  offsetPage(call, table.where(isCallers(call)).toReversed());

function seatOf(input: Input) {
  const order = orders.need(input.int('orderId'));
  return lessonOrders.is(order) ? order.detail : refuse('该订单不是课程订单');
}

export const training: Subject = {
  seed: seedTraining,
  routes: {
    'POST /v1/platform/feedback_detail/list': (call) => ({
      list: newestOf(call, feedbacks).map(feedbackToWire),
    }),
    'GET /v1/platform/feedback_detail/:id': (call) =>
      feedbackToWire(feedbacks.need(call.int('id'), isCallers(call))),

    'POST /v1/platform/growth_record/list': (call) => ({
      records: newestOf(call, growthRecords).map((record) => growthToWire(record, call.origin)),
    }),
    'GET /v1/platform/growth_record/:id': (call) =>
      growthToWire(growthRecords.need(call.int('id'), isCallers(call)), call.origin),
    'POST /v1/platform/growth_record/read'(call) {
      growthRecords.need(call.int('record_id'), isCallers(call)).readAt ??= now();
    },
  },
  levers: {
    'coach-writes-feedback': {
      about: 'The coach writes `content` to the member of the lesson order `orderId`.',
      example: { orderId: LESSON_ORDER.attended, content: '补充一点：发球时抛球再高半个拍面。' },
      pull: (input) => ({
        id: writeFeedback(seatOf(input), { content: input.text('content'), images: [] }).id,
      }),
    },
    'coach-records-growth': {
      about: 'The coach fills in a growth record for the lesson order `orderId`: `stars`, `summary`, `goal`.',
      example: {
        orderId: LESSON_ORDER.attended,
        stars: 4,
        summary: '发球节奏更稳了。',
        goal: '一发进球过半。',
      },
      pull(input) {
        const seat = seatOf(input);
        const { businessId } = stores.need(seat.session.storeId);
        const template = growthTemplates.find((own) => own.businessId === businessId) ?? refuse('模板不存在');
        const values = {
          Content: input.int('stars'),
          Summary: input.text('summary'),
          NextGoal: input.text('goal'),
        };
        return { id: recordGrowth(seat, template, values).id };
      },
    },
  },
};
