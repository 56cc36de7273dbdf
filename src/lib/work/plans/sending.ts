// Changes whose reply may get lost: what the plan shows afterwards tells whether they were made.
import { sendOnce } from '@/lib/http/sendOnce';
import * as coachApi from '@/lib/work/facades/coachApi';
import * as scheduleCreateApi from '@/lib/work/facades/scheduleCreateApi';

import type { EnrollBody, EnrollResult, NewPlanBody } from './api';
import { isActive, isWaiting } from './detailRules';
import { isUnpaid } from './enrollmentRules';
import { PLAN_STATUS, type TeachingPlan } from './types';

const standingIn = async (planId: number) =>
  (await coachApi.enrollments(planId)).filter((enrollment) => isActive(enrollment) || isWaiting(enrollment));

const hasStatus = (planId: number, status: number) => async () =>
  (await coachApi.schedule(planId)).status === status;

export const sendEnrollment = (planId: number, body: EnrollBody): Promise<EnrollResult> =>
  sendOnce(coachApi.enroll(planId, body), async () => {
    const made = (await standingIn(planId)).find(
      (found) =>
        found.memberId === body.memberId &&
        (isWaiting(found) || (body.cardId ? found.cardId === body.cardId : isUnpaid(found))),
    );
    return (
      made && {
        waitlist: isWaiting(made),
        waitlistDeadline: made.waitlistDeadline,
        paid: made.cardId !== null,
        orderId: isUnpaid(made) ? made.orderId : null,
      }
    );
  });

export const sendEnrollmentCancel = (planId: number, id: number, reason?: string) =>
  sendOnce(coachApi.cancelEnrollment(id, reason), async () =>
    (await standingIn(planId)).every((other) => other.id !== id),
  );

export const sendPlanStatus = (planId: number, action: 'start' | 'complete') =>
  sendOnce(
    coachApi.setStatus(planId, action),
    hasStatus(planId, action === 'start' ? PLAN_STATUS.inClass : PLAN_STATUS.completed),
  );

export const sendPlanCancel = (planId: number, remark: string) =>
  sendOnce(scheduleCreateApi.cancel(planId, remark), hasStatus(planId, PLAN_STATUS.cancelled));

export const sendPlanCopy = ({ id, name, stadiumId, startMin }: TeachingPlan, dates: string[]) =>
  sendOnce(scheduleCreateApi.copy(id, dates), async () => {
    const days = await Promise.all(
      dates.map((date) => scheduleCreateApi.week({ stadiumId, date, status: '1' })),
    );
    return days.every((plans) => plans.some((plan) => plan.name === name && plan.startMin === startMin));
  });

async function findCreated({ stadiumId, courseId, date, students = [], ...body }: NewPlanBody) {
  const plans = await scheduleCreateApi.week({ stadiumId, courseId: String(courseId), date, status: '1' });
  const made = plans.findLast(
    ({ name, startMin, endMin, coachIds }) =>
      name === body.name &&
      startMin === body.startMin &&
      endMin === body.endMin &&
      (body.coachIds ?? []).every((id) => coachIds.includes(id)),
  );
  if (!made) return false;
  const seated = await standingIn(made.id);
  const left = students.filter(({ memberId }) => seated.every((seat) => seat.memberId !== memberId));
  return { id: made.id, studentErrors: left.map(({ memberId }) => ({ memberId, message: '报名未成功' })) };
}

export const sendNewPlan = (body: NewPlanBody) =>
  sendOnce(scheduleCreateApi.create(body), () => findCreated(body));
