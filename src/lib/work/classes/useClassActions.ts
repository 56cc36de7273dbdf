/*
 * Opens, stops, enables or deletes one class and tells the user how it went. Opening picks a day
 * with `nextOpenTask`, then either leads to the plan form or asks and opens that day directly,
 * with enrolment as a second step whose failure does not undo the first. The three actions share
 * one `useAction`, so `busy` and `running` speak for the class as a whole. Rights are applied when
 * the handlers are handed out, so a caller must test each for false before using it.
 */
import { router } from 'expo-router';

import { showAlert, type AlertButton } from '@/lib/dialog/alerts';
import { Unconfirmed } from '@/lib/http/refusal';
import { serverDate } from '@/lib/http/serverClock';
import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import type { Load } from '@/lib/load/useLoad';
import { goBack } from '@/lib/navigation/goBack';
import * as classesApi from '@/lib/work/facades/classesApi';
import { ymd } from '@/lib/work/kit/dates';
import { planHref } from '@/lib/work/plans/links';
import { useWorkStore } from '@/lib/workSession/workStore';

import { tasksChanged } from './api';
import { CLASS_STATUS } from './labels';
import { planFormHref } from './links';
import { canUsePlanForm, catalogCan, isEnabled, taskRights } from './rules';
import { nextOpenTask, nothingToOpenText, orderReport, slotText } from './tasks';
import type { ClassTask, FixedClass } from './types';

const seePlan = (id: number): AlertButton => ({
  text: '查看教学计划',
  onPress: () => router.push(planHref('store', id)),
});

/** The day stays open when its students cannot be enrolled. */
async function openAndOrder({ id }: ClassTask, enrols: boolean) {
  // Not caught here: if the opening fails, the whole call rejects and enrolment is never tried.
  const { scheduleId } = await classesApi.openTask(id);
  if (!enrols) return { scheduleId, report: '' };
  // The second handler turns a failed enrolment into a report, so the promise still resolves with
  // the plan's id. If it rejected, the user would read '开课失败' about a day that is already open.
  const report = await classesApi.orderTask(id).then(orderReport, (error: unknown) => {
    // `Unconfirmed` gets its own wording because the students may have been enrolled after all.
    const reason = errorText(error, '请稍后重试');
    const outcome = error instanceof Unconfirmed ? '给固定学员报名的结果待确认' : '但给固定学员报名没成功';
    return `课已经开好，${outcome}：${reason}\n可在「排课任务」里点「生成订单」重试。`;
  });
  return { scheduleId, report };
}

/** What is done to a class as a whole, one thing at a time. An action that the user may not take is false. */
export function useClassActions(row: FixedClass, tasks: Load<ClassTask[]>, reloadClass: () => Promise<void>) {
  const access = useWorkStore((s) => s.access);
  const portal = useWorkStore((s) => s.portal);
  const { busy, running, run } = useAction();
  const may = taskRights(access);
  const byPlanForm = canUsePlanForm(access, portal);

  function openNow() {
    // Taken from the server's clock, since a wrong date on the device would change which days
    // count as coming.
    const today = ymd(serverDate());
    const next = nextOpenTask(tasks.data ?? [], today);
    // Stands before the check of `tasks.data`, so the plan form can be reached without the task
    // list; `next` is then `none`.
    if (byPlanForm) return router.push(planFormHref(row.id, next));
    if (!tasks.data) return showAlert('排课任务没加载出来', tasks.error);
    if (next.kind === 'none') return showAlert('没有可开的上课日', nothingToOpenText(row, today));

    const { task } = next;
    // The date comes from the task but the hours from the class, as the hours of a task may be
    // null.
    const slot = slotText(task.scheduleDate, row);
    if (next.kind === 'opened') {
      return showAlert('已经开过课了', `最近一次 ${slot} 已经开课，后面没有待开的上课日。`, [
        { text: '知道了', style: 'cancel' },
        ...(task.scheduleId ? [seePlan(task.scheduleId)] : []),
      ]);
    }
    return run({
      name: 'open',
      confirm: {
        title: '立即开课',
        message: `将按班级设置创建 ${slot} 的教学计划${may.order ? '，并为固定学员报名' : ''}。`,
        confirmText: '开课',
      },
      // The question above promises enrolment under the same `may.order`, so the two must change
      // together.
      request: () => openAndOrder(task, may.order),
      announces: tasksChanged,
      onMade({ scheduleId, report }) {
        const stay: AlertButton = { text: '留在本页', style: 'cancel' };
        // `trim` removes the line break that is left over when the report is empty, as it is for a
        // user who may not order.
        void showAlert('已开课', `${slot}\n${report}`.trim(), [stay, seePlan(scheduleId)]);
      },
      onDone: tasks.reload,
      onError: '开课失败',
    });
  }

  function switchStatus() {
    // Settled once per press: the wording, the status sent and the failure text all follow this
    // value and cannot disagree.
    const stops = isEnabled(row);
    const verb = stops ? '停用' : '启用';
    const message = stops
      ? '停用后不再生成新的排课任务，还没开课的任务会清掉；已经开出来的教学计划不受影响。'
      : '启用后按开课日期和每周上课日重新生成排课任务。';
    return run({
      name: 'status',
      confirm: { title: `${verb}班级`, message, confirmText: verb },
      request: () =>
        classesApi.updateClass(row.id, { status: stops ? CLASS_STATUS.stopped : CLASS_STATUS.enabled }),
      // The tasks are reloaded too, because stopping clears the unopened ones and enabling builds
      // them anew.
      onDone: () => Promise.all([reloadClass(), tasks.reload()]),
      onError: stops ? '停用失败' : '启用失败',
    });
  }

  const remove = () =>
    run({
      name: 'delete',
      confirm: {
        title: '提示',
        message: '确定删除？\n删除后还没开课的排课任务会一并取消。',
        confirmText: '删除',
        destructive: true,
      },
      request: () => classesApi.removeClass(row.id),
      // Hands the alert's promise back to `run`, where opening drops it with `void`.
      onMade: () => showAlert('操作成功', '', [{ text: '好' }]),
      onDone: goBack,
      onError: '删除失败',
    });

  return {
    busy,
    running,
    openNow: (byPlanForm || may.open) && openNow,
    switchStatus: catalogCan(access, 'classes.edit') && switchStatus,
    remove: catalogCan(access, 'classes.delete') && remove,
  };
}
