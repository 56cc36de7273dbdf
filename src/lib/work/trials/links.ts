/*
 * Builds the addresses of the trial screens and reads the navigation stack to decide where a
 * booking ends. Trial pages have fixed paths, while the others depend on the portal.
 */
import { portalBase } from '@/lib/work/core/portalPaths';
import { planHref } from '@/lib/work/plans/links';
import type { Portal } from '@/lib/workSession/workspaces';

export const trialHref = (id: number) => `/work/sales/trial-detail?id=${id}`;

export const trialEditHref = (id: number) => `/work/sales/trial-edit?id=${id}`;

export const pickPlanHref = (portal: Portal | null) => `${portalBase(portal)}/schedules?pick=1`;

export const rechargeHref = (portal: Portal | null, memberId: number) =>
  `${portalBase(portal)}/recharge?memberId=${memberId}`;

export interface StackRoute {
  name: string;
  params?: { id?: unknown; phone?: unknown; pick?: unknown };
}

/**
 * Matches the end of the route name, so a leading portal folder does not matter. `String` lets
 * both 1 and '1' count.
 */
export const isPlanPicker = (route: StackRoute | undefined) =>
  !!route?.name.endsWith('schedules') && String(route.params?.pick) === '1';

/** Where a finished booking leads: back when it came from that plan's detail, else to it. */
export function trialBookDoneTarget(
  previous: StackRoute | undefined,
  portal: Portal | null,
  planId: number,
): 'back' | { replace: string } {
  // Route ids may arrive as text, so both sides are compared as strings: '7' matches plan 7.
  const cameFromPlan =
    previous?.name.endsWith('schedule/[id]') && String(previous.params?.id) === String(planId);
  return cameFromPlan ? 'back' : { replace: planHref(portal, planId) };
}
