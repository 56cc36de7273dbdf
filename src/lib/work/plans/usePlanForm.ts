/*
 * Drives the form that creates or edits a lesson. The draft feeds everything else: its stadium
 * loads the courts, its period asks for coach advice, and the advice supplies names and fatigue
 * warnings for the chosen coaches. Saving validates the draft, makes sure the lists it needs are
 * there, and then either creates a lesson or updates the given plan. An update sends what the user
 * changed on top of the plan as it stands at that moment, so edits made elsewhere in the meantime
 * survive.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { showAlert, type AlertButton } from '@/lib/dialog/alerts';
import { forThisPlace } from '@/lib/http/workSender';
import { useAction } from '@/lib/load/useAction';
import { useChangedFields } from '@/lib/load/useChangedFields';
import { useLoad } from '@/lib/load/useLoad';
import { useLeadOn } from '@/lib/navigation/useLeadOn';
import type { FixedClass } from '@/lib/work/classes/types';
import * as businessApi from '@/lib/work/facades/businessApi';
import * as coachApi from '@/lib/work/facades/coachApi';
import * as scheduleCreateApi from '@/lib/work/facades/scheduleCreateApi';
import { useWorkStore } from '@/lib/workSession/workStore';

import { plansChanged, type PlanPatch } from './api';
import { coachNames, fatiguedAmong } from './coachChoice';
import {
  createdText,
  draftOfPlan,
  newPlanBody,
  periodOf,
  planPatch,
  savedText,
  sendsCourts,
  validatePlan,
  type FormSetting,
  type PlanDraft,
} from './form';
import { planEditHref, planHref } from './links';
import type { TeachingPlan } from './types';
import { useCoachRecommendation } from './useCoachRecommendation';

export type PlanForm = ReturnType<typeof usePlanForm>;

/**
 * A plan makes the form an editor; without one it creates a lesson, and then `fixed` may tie that
 * lesson to a class.
 */
export interface PlanSource {
  /**
   * Only read at the start, so that nothing that loads later changes what was typed. Its day is shown until another is
   * chosen: the form may stay open over midnight.
   */
  first: PlanDraft;
  /** The plan that is edited, or the class that the lesson belongs to. */
  plan?: TeachingPlan;
  fixed?: FixedClass;
  /** Whether the details are folded at first. */
  quick?: boolean;
}

/**
 * Groups whose fields belong together. A start time means little without its day and end, and
 * coachName is derived from coachIds, so sending one without the other could leave the plan
 * contradicting itself.
 */
const BOUND: (keyof PlanPatch)[][] = [
  ['date', 'startMin', 'endMin'],
  ['coachIds', 'coachName'],
  ['spaceInfo', 'spaceName'],
];

const inService = <Row extends { status: number }>(rows: Row[]) => rows.filter(({ status }) => status === 1);

export function usePlanForm({ first, plan, fixed, quick }: PlanSource) {
  const asCoach = useWorkStore((s) => s.portal === 'coach');
  // The date starts empty to mark that none was chosen. The next line fills in the one from
  // `first` on each render.
  const [typed, setDraft] = useState({ ...first, date: '' });
  const draft = { ...typed, date: typed.date || first.date };
  const [detailsOpen, setDetailsOpen] = useState(!quick);
  const { busy, run } = useAction();
  const leadOn = useLeadOn();
  const changedIn = useChangedFields<PlanPatch>(BOUND);
  const { stadiumId, courseId } = draft;
  const period = periodOf(draft);

  const courses = useLoad(() => scheduleCreateApi.activeCourses().then(inService), []);
  const courts = useLoad(() => businessApi.spaces(stadiumId).then(inService), [stadiumId], {
    enabled: !!stadiumId,
  });
  // A null question switches the advice off: for coaches, and while the draft has no complete
  // period. The edited plan is excluded by its id, so that it is not weighed against itself.
  const advice = useCoachRecommendation(
    period && !asCoach ? { ...period, courseId: courseId ?? undefined, excludeScheduleId: plan?.id } : null,
  );

  const course = courses.data?.find(({ id }) => id === courseId);
  const coachName = coachNames(draft.coachIds, advice.known, plan);
  const setting: FormSetting = { plan, asCoach, courts: courts.data ?? [], coachName };
  // Builds on the latest state, not on this render's draft, so several calls in a row all take
  // effect.
  const change = (fields: Partial<PlanDraft>) => setDraft((before) => ({ ...before, ...fields }));

  // Saving waits for these lists. Without them the plan would lose its courts, or its course would look deleted.
  const lacksCourts = !courts.data && draft.courtIds.length > 0 && sendsCourts(draft, plan);
  // Courts come first if both are lacking. The course list matters only for a new lesson, since
  // the update below does not use it.
  const lacking = lacksCourts ? courts : !plan && !courses.data ? courses : null;

  /** Every button leaves the form or empties it, so that the same plan cannot be created twice. */
  async function leaveCreated(id: number, message: string) {
    // The buttons are held in constants because the answer is compared with them by identity.
    const another: AlertButton = { text: '继续新建' };
    const see: AlertButton = { text: '查看详情' };
    const buttons = [...(fixed ? [] : [another]), see, { text: '继续修改' }];
    const chosen = await showAlert('操作成功', message, buttons);
    // The rest of the draft is kept for the next lesson; only coaches and students are cleared.
    if (chosen === another) return change({ coachIds: [], students: [] });
    // Any outcome other than the details button leads to editing. Replacing the route keeps the
    // filled form from being returned to.
    leadOn(chosen === see ? planHref(asCoach ? 'coach' : 'store', id) : planEditHref(id), router.replace);
  }

  function save() {
    const fault = validatePlan(draft, setting);
    if (fault) {
      // The field at fault may be among the folded details, so they are opened before the alert.
      setDetailsOpen(true);
      return showAlert(fault);
    }
    if (lacking) {
      // Starts the loading again without waiting for it; the user has to press save once more.
      void lacking.reload();
      return showAlert(`${lacksCourts ? '场地' : '课程'}还没加载出来`, '请稍后再点「确定」。');
    }

    // An empty list means no confirmation is asked for, and the request starts directly.
    const tired = fatiguedAmong(advice.known, draft.coachIds).map(({ name }) => name);
    const warning = {
      title: '疲劳预警',
      message: `${tired.join('、')} 本月课时已达预警线，仍要排课吗？`,
      cancelText: '再看看',
      confirmText: '仍然保存',
    };
    const saving = { confirm: tired.length > 0 ? warning : undefined, announces: plansChanged };
    if (plan) {
      // Both patches are built with the same setting, so a difference can only come from what was
      // changed in the form.
      const changes = changedIn(planPatch(draft, setting), planPatch(first, setting));
      return run({
        ...saving,
        async request() {
          // The plan is read anew just before the update, with the copy the form was opened with
          // as the fallback.
          const now = (await forThisPlace(coachApi.schedule(plan.id))) ?? plan;
          const coaches = coachNames(now.coachIds, advice.known, now);
          const held = planPatch(draftOfPlan(now), { ...setting, plan: now, coachName: coaches });
          // The user's changes are spread last and win. If the user moved the start from 600 to
          // 660 while a colleague changed the coaches, the update carries 660 and the colleague's
          // coaches.
          const sent = { ...held, ...changes };
          await scheduleCreateApi.updateSchedule(plan.id, sent);
          return sent;
        },
        onMade: (sent) => void showAlert('操作成功', savedText(sent)),
        onError: '保存失败',
      });
    }
    // Only courses in service are listed, so a course that was stopped or deleted is not found and
    // cannot be used for a new lesson.
    if (!course) {
      return showAlert('课程不可用', '这门课程已停用或删除，不能用它开课。请先到「课程管理」启用课程。');
    }
    const body = newPlanBody(draft, setting, course, fixed);
    return run({
      ...saving,
      request: () => scheduleCreateApi.createSchedule(body),
      // The lesson may exist although some students could not be enrolled, so their errors go into
      // the success message.
      onMade: ({ id, studentErrors }) => leaveCreated(id, createdText(body, draft.students, studentErrors)),
      onError: '创建失败',
    });
  }

  return {
    draft,
    setDraft,
    change,
    setting,
    fixed,
    course,
    courses,
    courts,
    advice,
    detailsOpen,
    setDetailsOpen,
    saving: busy,
    waiting: !!lacking?.loading,
    save,
  };
}
