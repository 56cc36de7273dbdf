import { usePerKey } from '@/lib/load/usePerKey';
import { useReload } from '@/lib/load/useReload';
import { tasksChanged } from '@/lib/work/classes/api';
import * as coachApi from '@/lib/work/facades/coachApi';
import * as scheduleCreateApi from '@/lib/work/facades/scheduleCreateApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { isActive, isWaiting } from './detailRules';
import type { PlanEnrollment } from './types';

export type PlanDetail = ReturnType<typeof usePlanDetail>;

/** A record that has not changed stays the same object after a reload, so that one roll call redraws only one card. */
function keepUnchanged(
  fresh: readonly PlanEnrollment[],
  before: readonly PlanEnrollment[],
): PlanEnrollment[] {
  const known = new Map(before.map((enrollment) => [JSON.stringify(enrollment), enrollment]));
  return fresh.map((enrollment) => known.get(JSON.stringify(enrollment)) ?? enrollment);
}

/** The screen can do without it. */
const logOf = (id: number) => scheduleCreateApi.scheduleLogs(id).catch(() => []);

export function usePlanDetail(id: number) {
  const plan = useWorkQuery(coachApi.schedule, [id], { cached: true });
  const enrollments = useWorkQuery(coachApi.enrollments, [id], { cached: true });
  const log = useWorkQuery(logOf, [id], { cached: true });
  const all = usePerKey<PlanEnrollment[]>([enrollments.data], (before = []) =>
    keepUnchanged(enrollments.data ?? [], before),
  );

  const reloadAll = () => Promise.all([plan.reload(), enrollments.reload(), log.reload()]);
  // In a pane, the list beside it has the class task that enrols its students or cancels it.
  useReload(reloadAll, { reloadOn: tasksChanged });

  return {
    id,
    plan,
    enrollments,
    log,
    active: all.filter(isActive),
    waiting: all.filter(isWaiting),
    refresh: () => Promise.all([plan.refresh(), enrollments.refresh(), log.reload()]),
    reloadAll,
  };
}
