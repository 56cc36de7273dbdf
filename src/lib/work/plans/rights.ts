/*
 * Decides what a person may do with teaching plans, from the portal, the access codes and the
 * state of the plan. planRights first reduces the plan to a few flags and then combines them into
 * one named right each; the other exports answer questions that need no plan.
 */
import { canWorkAction, type MaybeAccess } from '@/lib/work/core/permissions';
import type { Portal } from '@/lib/workSession/workspaces';

import { canInviteTo, isUpcoming } from './rules';
import { PLAN_STATUS, type TeachingPlan } from './types';

export type PlanRights = ReturnType<typeof planRights>;

export const runsStore = (portal: Portal | null) => portal === 'store' || portal === 'hq';

/**
 * Managers pass without a code; anyone else needs one of the two spellings built here.
 */
const allowed = (access: MaybeAccess, area: string, subject: string, deed: string) =>
  !!access?.isManager || canWorkAction(access, `${area}.edu_${subject}_${deed}`, [`edu:${subject}:${deed}`]);

export const mayCreatePlans = (access: MaybeAccess, portal: Portal | null) =>
  runsStore(portal) && allowed(access, 'schedules', 'schedule', 'create');

export const mayOpenPlanForm = (access: MaybeAccess, deed: 'create' | 'edit') =>
  allowed(access, 'schedules', 'schedule', deed);

/**
 * Being listed as a coach is not enough: the coach must also have created the plan or been allowed
 * to manage it.
 */
const isCoachsOwn = ({ coachIds, createdBy, coachCanManage }: TeachingPlan, staffId = 0) =>
  coachIds.includes(staffId) && (createdBy === staffId || coachCanManage);

export function planRights(
  plan: TeachingPlan | null,
  access: MaybeAccess,
  portal: Portal | null,
  now: number,
) {
  // A missing plan counts as cancelled, which turns off every right that needs a standing plan.
  const status = plan?.status ?? PLAN_STATUS.cancelled;
  const stands = status !== PLAN_STATUS.cancelled;
  const isOpen = status === PLAN_STATUS.open;
  const atDesk = portal !== 'coach';
  const manageable =
    !!plan && portal !== 'sales' && isUpcoming(status) && (atDesk || isCoachsOwn(plan, access?.staffId));
  const manages = (deed: string) => manageable && allowed(access, 'schedules', 'schedule', deed);
  // Asks canWorkAction directly, so being a manager does not replace this code. Sales needs none.
  const booksTrials =
    portal === 'sales' || canWorkAction(access, 'trials.edu_trial_create', ['edu:trial:create']);
  const rollCall = stands && portal !== 'sales';
  return {
    edit: manages('edit'),
    copy: manages('create'),
    cancel: manages('delete'),
    feedbackList: runsStore(portal) && stands && allowed(access, 'growth', 'growth', 'create'),
    share: !!plan && canInviteTo(plan, now),
    bookTrial: booksTrials && (runsStore(portal) ? stands : isOpen),
    enroll: atDesk && stands,
    collect: atDesk && stands,
    cancelWaiter: atDesk && stands,
    changeEnrollments: atDesk && stands && status !== PLAN_STATUS.completed,
    rollCall,
    start: rollCall && isOpen && atDesk,
    complete: rollCall && isUpcoming(status),
  };
}
