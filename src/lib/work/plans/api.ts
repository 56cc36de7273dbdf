/*
 * Turns calls from the plan screens into requests to the schedule routes, plus one card route, and
 * turns the replies into typed values. Lists and single reads hand each raw item to a parser from
 * `./types`. Most writes add an options object that names the screen where their outcome can be
 * seen, and some also pass `repeatable`. Replies that matter to the caller are read field by field
 * with `record`, `num` and `text`. No call here sends `plansChanged`, so that is left to the code
 * that makes the change.
 */
import { workHttp } from '@/lib/http/workClient';
import { createSignal } from '@/lib/load/signal';
import { num, record, records, text, texts } from '@/lib/read/fields';
import type { PageQuery, RangeQuery } from '@/lib/work/core/queries';
import { seenOn } from '@/lib/work/core/seenOn';
import { getActive } from '@/lib/workSession/savedWorkSession';

import { planHref } from './links';
import type { EnrollmentFilter, PlanFilterValue } from './listRules';
import {
  parseDailyOverview,
  parseEnrollment,
  parseLessonRecord,
  parseLogEntry,
  parsePaymentCard,
  parsePlan,
  parseRecommendation,
  parseTrainee,
  parseTransferResult,
  parseWaitlistEntry,
} from './types';

/** Only named, since the list opens with today's plans. */
const seenInPlans = () => ({ seenIn: seenOn('courses', 'schedules').seenIn });
/**
 * A function, not a constant, because the link depends on the portal that is active when the
 * request is made.
 */
const seenOnPlan = (id: number) => ({ seenIn: '课程详情', seenAt: planHref(getActive().portal, id) });

/** Sent when a plan or one of its enrollments has changed. */
export const plansChanged = createSignal();

export interface PlanQuery extends RangeQuery, PlanFilterValue {
  date?: string;
  /** Codes joined by commas. */
  status?: string;
  /**
   * The type has no 0, so the condition is dropped by leaving the key out.
   */
  availableForTrial?: 1;
  enrollmentFilter?: EnrollmentFilter;
  isPrivate?: 1 | 2;
}

export interface PlanPatch {
  name: string;
  date: string;
  /**
   * Minutes since midnight of `date`: 18:30 is 1110. The calendar computes its rows from the same
   * unit.
   */
  startMin: number;
  endMin: number;
  totalCount: number;
  minUseCount: number;
  /**
   * Lesson units travel as strings, here and in `coachCount`, while the head counts above are
   * numbers.
   */
  consumeCount: string;
  coachCount: string;
  coachIds?: number[];
  coachName?: string;
  coachCanManage?: boolean;
  spaceName?: string;
  spaceInfo?: { spaceId: number; spaceName: string }[];
  price: number;
  experiencePrice: number;
  confirmTime: number;
  isAlternate: boolean;
  isHide: boolean;
}

export interface NewPlanBody extends PlanPatch {
  stadiumId: number;
  courseId: number;
  classId?: number;
  memberTag?: unknown;
  discountId?: number;
  integralRuleId?: number;
  /**
   * A student entered along with a new plan needs a card and takes exactly one seat. Cash and
   * several seats go through `enrollSchedule`.
   */
  students?: { memberId: number; cardId: number; seatCount: 1 }[];
}

/**
 * The type does not tie the optional fields to the rest. `enrollBody` does: it sets `cardId` only
 * for payment by card and the cut-off only for a waitlist place.
 */
export interface EnrollBody {
  memberId: number;
  payMethod: 'card' | 'cash';
  cardId?: number;
  seatCount: number;
  allowWaitlist: boolean;
  waitlistLatestCancelMinutes?: number;
  remark?: string;
}

export interface SignItem {
  enrollmentId: number;
  signStatus: number;
  traineeId?: number;
}

interface LessonRecordQuery extends RangeQuery, PageQuery {
  courseId?: string;
  scheduleId?: number | null;
  memberId?: number | null;
  cardId?: number | null;
  keyword?: string;
  status?: string;
}

export interface RecommendBody {
  stadiumId: number;
  courseId?: number;
  date: string;
  startMin: number;
  endMin: number;
  excludeScheduleId?: number;
  explain?: true;
}

export const dailyOverview = (query: RangeQuery) =>
  workHttp.getOne('/api/schedules/daily-overview', parseDailyOverview, query);

/**
 * The query is spread last, so its own `pageSize` wins over 50. A key that is present but
 * undefined would also replace the 50.
 */
export const schedules = (query: PlanQuery & PageQuery) =>
  workHttp.getList('/api/schedules', parsePlan, { pageSize: 50, ...query });

/** Without page keys the route answers every plan of the range. */
export const weekSchedules = (query: PlanQuery) => workHttp.getAll('/api/schedules', parsePlan, query);

export const schedule = (id: number) => workHttp.getOne(`/api/schedules/${id}`, parsePlan);

export const scheduleLogs = (id: number) => workHttp.getAll(`/api/schedules/${id}/logs`, parseLogEntry);

/**
 * The plan's id and the errors of single students come back in the same reply, so a resolved call
 * does not mean that every student got in. Look at `studentErrors` before reporting success.
 */
export async function createSchedule(body: NewPlanBody) {
  const reply = record(await workHttp.post('/api/schedules', body, seenInPlans()));
  return {
    id: num(reply.id),
    studentErrors: records(reply.studentErrors).map((raw) => ({
      memberId: num(raw.memberId),
      message: text(raw.message),
    })),
  };
}

export const updateSchedule = (id: number, patch: PlanPatch) => workHttp.patch(`/api/schedules/${id}`, patch);

export const copySchedule = (id: number, dates: string[]) =>
  workHttp.post(`/api/schedules/${id}/copy`, { dates }, seenInPlans());

/**
 * Can resolve with plans skipped or failed, so show all three results, not just `copied`.
 */
export async function copyWeek(body: { stadiumId: number; dateStart: string }) {
  const reply = record(await workHttp.post('/api/schedules/copy-week', body, seenInPlans()));
  return { copied: num(reply.copied), skipped: num(reply.skipped), failures: texts(reply.failures) };
}

/**
 * Passes `repeatable`, which creating, copying and enrolling leave out: each run of those would
 * add something more.
 */
export const cancelSchedule = (id: number, remark: string) =>
  workHttp.post(`/api/schedules/${id}/cancel`, { remark }, { repeatable: true, ...seenOnPlan(id) });

export const setScheduleStatus = (id: number, action: 'start' | 'complete') =>
  workHttp.post(`/api/schedules/${id}/status`, { action }, { repeatable: true, ...seenOnPlan(id) });

/**
 * Goes through `ask`, not `post`: it is a question that needs a body, and it names no screen for
 * an outcome.
 */
export const recommendCoaches = async (body: RecommendBody) =>
  parseRecommendation(record(await workHttp.ask('/api/schedules/coach-recommendations', body)));

export const lessonRecords = (query: LessonRecordQuery) =>
  workHttp.getList('/api/schedules/records', parseLessonRecord, query);

export const waitlist = (query: RangeQuery & { keyword?: string; status?: number | null }) =>
  workHttp.getAll('/api/schedules/waitlist', parseWaitlistEntry, query);

export const enrollments = (id: number) =>
  workHttp.getAll(`/api/schedules/${id}/enrollments`, parseEnrollment);

/** The member's training and general cards that can pay for a lesson of the course. */
export const paymentCards = (query: { memberId: number; stadiumId: number; courseId?: number | null }) =>
  workHttp.getAll('/api/cards/payment-candidates', parsePaymentCard, { ...query, requiredCategory: 1 });

/**
 * Derived from the function, so a field added to its result appears here by itself.
 */
export type EnrollResult = Awaited<ReturnType<typeof enrollSchedule>>;

/**
 * The flags are compared with `true`, so a missing one counts as false. An order id read as 0
 * becomes null, which lets the caller tell "nothing to collect" from a real order.
 */
export async function enrollSchedule(id: number, body: EnrollBody) {
  const reply = record(await workHttp.post(`/api/schedules/${id}/enroll`, body, seenOnPlan(id)));
  return {
    waitlist: reply.waitlist === true,
    waitlistDeadline: text(reply.waitlistDeadline),
    paid: reply.paid === true,
    /** The order that is still to be collected. */
    orderId: num(record(reply.order).id) || null,
  };
}

/**
 * `id` is the enrollment's here and in the calls that follow up to `transferCancel`. The plan's id
 * is not at hand, so the options point to the lists instead of the plan's page.
 */
export const cancelEnrollment = (id: number, reason?: string) =>
  workHttp.post(`/api/schedules/enrollments/${id}/cancel`, { reason }, seenInPlans());

/**
 * Files a request instead of cancelling, so its outcome is looked up among the approvals.
 */
export const requestCancel = (id: number, reason: string) =>
  workHttp.post(`/api/schedules/enrollments/${id}/cancel-request`, { reason }, seenOn('approvals'));

/**
 * The default of 0 minutes keeps the offer open until the lesson starts, as in
 * `TRANSFER_DEADLINE_OPTIONS`.
 */
export const transferSeat = async (id: number, latestCancelMinutes = 0) =>
  parseTransferResult(
    record(
      await workHttp.post(
        `/api/schedules/enrollments/${id}/transfer`,
        { latestCancelMinutes },
        seenInPlans(),
      ),
    ),
  );

export const transferCancel = (id: number) =>
  workHttp.post(`/api/schedules/enrollments/${id}/transfer-cancel`, undefined, {
    repeatable: true,
    ...seenInPlans(),
  });

export const trainees = (planId: number, enrollmentId: number) =>
  workHttp.getAll(`/api/schedules/${planId}/enrollments/${enrollmentId}/trainees`, parseTrainee);

export const signEnrollment = (id: number, body: { signStatus: number }) =>
  workHttp.post(`/api/schedules/enrollments/${id}/sign`, body, { repeatable: true });

/**
 * The path takes the plan's id, while each item carries the id of an enrollment. `batchSignItems`
 * builds such a list.
 */
export const batchSign = (planId: number, items: SignItem[]) =>
  workHttp.post(
    `/api/schedules/${planId}/batch-sign`,
    { items },
    { repeatable: true, ...seenOnPlan(planId) },
  );
