// Changes whose reply may get lost: what the plan shows afterwards tells whether they were made.
import { sendNew, sendOnce } from '@/lib/http/sendOnce';
import * as coachApi from '@/lib/work/facades/coachApi';
import * as scheduleCreateApi from '@/lib/work/facades/scheduleCreateApi';

import type { EnrollBody, EnrollResult, NewPlanBody, SignItem } from './api';
import { isActive, isWaiting, type PlanStep } from './detailRules';
import { isUnpaid } from './enrollmentRules';
import { PLAN_STATUS, type TeachingPlan } from './types';

/**
 * An enrollment that is neither active nor waiting counts as gone, which lets sendEnrollmentCancel
 * take its absence as success.
 */
const standingIn = async (planId: number) =>
  (await coachApi.enrollments(planId)).filter((enrollment) => isActive(enrollment) || isWaiting(enrollment));

/**
 * Returns a function, so the plan is fetched when the check runs and not when the sender is set
 * up.
 */
const hasStatus = (planId: number, status: number) => async () =>
  (await coachApi.schedule(planId)).status === status;

export function sendEnrollment(planId: number, body: EnrollBody): Promise<EnrollResult> {
  return sendNew(
    () => standingIn(planId),
    () => coachApi.enrollSchedule(planId, body),
    (added) => {
      // Without an added record for this member the result stays undefined, so no enrollment is
      // reported as made.
      const made = added.find(({ memberId }) => memberId === body.memberId);
      return (
        made && {
          waitlist: isWaiting(made),
          waitlistDeadline: made.waitlistDeadline,
          paid: made.cardId !== null,
          orderId: isUnpaid(made) ? made.orderId : null,
        }
      );
    },
  );
}

export const sendEnrollmentCancel = (planId: number, id: number, reason?: string) =>
  sendOnce(
    () => coachApi.cancelEnrollment(id, reason),
    async () => (await standingIn(planId)).every((other) => other.id !== id),
  );

export const sendRollCall = (planId: number, items: SignItem[]) =>
  sendOnce(
    () => coachApi.batchSign(planId, items),
    async () => {
      const enrolled = await coachApi.enrollments(planId);
      // Each mark must be found with exactly the status that was sent. One differing or absent
      // enrollment makes the whole check false.
      return items.every(({ enrollmentId, signStatus }) =>
        enrolled.some((one) => one.id === enrollmentId && one.signStatus === signStatus),
      );
    },
  );

export const sendPlanStatus = (planId: number, action: PlanStep) =>
  sendOnce(
    () => coachApi.setScheduleStatus(planId, action),
    hasStatus(planId, action === 'start' ? PLAN_STATUS.inClass : PLAN_STATUS.completed),
  );

export const sendPlanCancel = (planId: number, remark: string) =>
  sendOnce(() => scheduleCreateApi.cancelSchedule(planId, remark), hasStatus(planId, PLAN_STATUS.cancelled));

/**
 * Returns a function, so that sendNewPlan can hand it over as its listing step, while sendPlanCopy
 * calls it at once for each date.
 */
const plansOf = (stadiumId: number, date: string) => () =>
  scheduleCreateApi.weekSchedules({ stadiumId, date, status: '1' });

export async function sendPlanCopy({ id, name, stadiumId, startMin }: TeachingPlan, dates: string[]) {
  await sendNew(
    async () => (await Promise.all(dates.map((date) => plansOf(stadiumId, date)()))).flat(),
    () => scheduleCreateApi.copySchedule(id, dates),
    (added) => {
      // Copies are recognised by name and start time. All dates must have one: with two dates and
      // a copy on the first only, the check is false.
      const copies = added.filter((plan) => plan.name === name && plan.startMin === startMin);
      return dates.every((date) => copies.some((copy) => copy.date === date));
    },
  );
}

export const sendNewPlan = (body: NewPlanBody) =>
  sendNew(
    plansOf(body.stadiumId, body.date),
    () => scheduleCreateApi.createSchedule(body),
    async (added) => {
      // The listing is already limited to the stadium and day, so name and start time are what is
      // left to match.
      const made = added.find(({ name, startMin }) => name === body.name && startMin === body.startMin);
      if (!made) return false;
      const seated = await standingIn(made.id);
      // Students who neither hold a seat nor wait for one are reported as failed. If three were
      // sent and two stand on the plan, studentErrors has one entry.
      const left = (body.students ?? []).filter((one) =>
        seated.every((seat) => seat.memberId !== one.memberId),
      );
      return {
        id: made.id,
        studentErrors: left.map(({ memberId }) => ({ memberId, message: '报名未成功' })),
      };
    },
  );
