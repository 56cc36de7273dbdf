/*
 * Decides what can be done with the dated tasks of a class and puts their state and outcome into
 * words. The sets of status codes gate the buttons, and `TASK_OPENABLE` also steers the choice of
 * the next day to open, so a change to it moves both. Days are compared as `YYYY-MM-DD` texts,
 * which sort in calendar order, against a `today` or `now` that the caller supplies. Nothing is
 * stored here, and the lists passed in are left as they were.
 */
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { chinaMoment, timeSpanText } from '@/lib/format/time';
import { toggleOption } from '@/lib/work/kit/options';

import { CLASS_STATUS, openModeText, TASK_STATUS, TASK_STATUS_FILTERS, weekText } from './labels';
import { isEnabled, type TaskRights } from './rules';
import type { ClassTask, FixedClass, TaskOrderResult } from './types';

const { wait, created, cancelled, error, warning } = TASK_STATUS;

/**
 * A cancelled day has its place here for the button that reopens it by hand; `nextOpenTask`
 * filters such days out before it consults this set.
 */
export const TASK_OPENABLE: ReadonlySet<number> = new Set([wait, cancelled, error]);
export const TASK_ORDERABLE: ReadonlySet<number> = new Set([created, warning]);
/**
 * A task in `created` can be both ordered and cancelled, while one in `warning` can be ordered but
 * no longer cancelled.
 */
export const TASK_CANCELABLE: ReadonlySet<number> = new Set([wait, created]);

export const isAlarm = ({ status }: ClassTask) => status === error || status === warning;

export const classIsDeleted = ({ classStatus }: ClassTask) => classStatus === CLASS_STATUS.deleted;

/** The titles of the buttons that a task offers; false for the others. */
export function taskButtons(task: ClassTask, may: TaskRights) {
  const { status } = task;
  // Each chain of `&&` ends in a title, so a failed test leaves false. With all rights, a task in
  // `wait` that has no plan and whose class still exists gets '手动开课' and '取消本次', while `order` and
  // `plan` are false.
  return {
    open:
      may.open &&
      TASK_OPENABLE.has(status) &&
      !classIsDeleted(task) &&
      (status === error ? '重试开课' : '手动开课'),
    order: may.order && TASK_ORDERABLE.has(status) && (status === warning ? '重试生成订单' : '生成订单'),
    plan: task.scheduleId > 0 && status !== cancelled && '教学计划',
    cancel: may.cancel && TASK_CANCELABLE.has(status) && '取消本次',
  };
}

export function classStateText(task: ClassTask): string {
  if (classIsDeleted(task)) return '班级已删除';
  return task.classStatus === CLASS_STATUS.stopped ? '班级已停用' : `${openModeText(task.openMode)}排课`;
}

/** Read at noon, so that no time zone moves it to another day. */
export const dayWeekText = (day: string) => weekText(new Date(`${day.slice(0, 10)}T12:00:00`).getDay() || 7);

/** "2025-03-03（星期一）09:30-11:00" */
export function slotText(day: string, { startMin, endMin }: Pick<ClassTask, 'startMin' | 'endMin'>): string {
  // Tested against null because 0 is a real start time, midnight. With either end missing, the
  // text stops after the weekday.
  const times = startMin === null || endMin === null ? '' : timeSpanText(startMin, endMin);
  return `${day}（${dayWeekText(day)}）${times}`;
}

/**
 * Splitting an empty text leaves one empty piece, and `Number('')` is 0. Without the filter,
 * "every status" would turn into a choice of status 0.
 */
export const statusCodes = (commaList: string) => commaList.split(',').filter(Boolean).map(Number);

/** The empty text stands for every status. */
export function toggleTaskStatus(commaList: string, code: number): string {
  const chosen = toggleOption(statusCodes(commaList), code);
  // Rebuilt in the order of the filters, so the same choice gives the same text whatever the order
  // of the taps. A code that has no filter drops out.
  return TASK_STATUS_FILTERS.flatMap(({ value }) => (chosen.includes(value) ? value : [])).join(',');
}

const byDay = (a: ClassTask, b: ClassTask) => a.scheduleDate.localeCompare(b.scheduleDate);

/**
 * Today counts as coming. `filter` makes a new array, so sorting it leaves the caller's list
 * alone.
 */
const comingTasks = (tasks: readonly ClassTask[], today: string) =>
  tasks.filter(({ scheduleDate }) => scheduleDate >= today).sort(byDay);

/** Coming days first, the nearest on top; then past ones, the latest on top. */
export const orderTasks = (tasks: readonly ClassTask[], today: string) => [
  ...comingTasks(tasks, today),
  ...tasks.filter(({ scheduleDate }) => scheduleDate < today).sort((a, b) => byDay(b, a)),
];

/**
 * Goes by the moment and not the day: a lesson that began earlier today is no longer ahead.
 * Without a start time, minute 0 of the day is used.
 */
const isOpenedAhead = ({ scheduleId, status, scheduleDate, startMin }: ClassTask, now: number) =>
  scheduleId > 0 && status !== cancelled && chinaMoment(scheduleDate, startMin ?? 0) > now;

/** Told after a change that lessons take over from their class only when they are opened. */
export function openedAheadText(tasks: readonly ClassTask[], now: number): string {
  const opened = tasks.filter((task) => isOpenedAhead(task, now)).length;
  return opened > 0
    ? `已经开好的 ${formatNumber(opened)} 节课，时间、地点、教练和已报名学员都没有变，要改请到「开课记录」里逐节调整。`
    : '';
}

export type NextTask = { kind: 'open' | 'opened'; task: ClassTask } | { kind: 'none' };

/** A cancelled day is opened again only by hand. */
export function nextOpenTask(tasks: readonly ClassTask[], today: string): NextTask {
  // Say today is 2025-03-03, with a `created` task on the 4th and a `wait` task on the 6th: the
  // 6th is answered as `open`. Without that second task, the 4th is answered as `opened`.
  const coming = comingTasks(tasks, today).filter(({ status }) => status !== cancelled);
  const unopened = coming.find(({ status }) => TASK_OPENABLE.has(status));
  if (unopened) return { kind: 'open', task: unopened };
  return coming[0] ? { kind: 'opened', task: coming[0] } : { kind: 'none' };
}

export function nothingToOpenText(row: FixedClass, today: string): string {
  // Comes before the dates, as new dates would not help a class that is stopped.
  if (!isEnabled(row)) return '班级已停用，不会再排课。请先启用班级。';
  return row.endDate < today
    ? `开课日期到 ${row.endDate} 已结束，请先修改开课日期。`
    : '今天之后没有待开课的上课日，可以在「排课任务」里查看。';
}

const enrolledText = (count: number) => `已为 ${formatNumber(count)} 位学员报名`;

const pendingTexts = ({ pendingConfirm, pendingPayment }: TaskOrderResult) => [
  pendingConfirm > 0 && `${formatNumber(pendingConfirm)} 位待确认`,
  pendingPayment > 0 && `${formatNumber(pendingPayment)} 位待支付`,
];

/**
 * The title depends on the errors alone; students still pending do not change it. The enrolled
 * count is shown even when it is 0, where `orderReport` leaves it out.
 */
export const orderOutcome = (result: TaskOrderResult) => ({
  title: result.errors.length > 0 ? '部分学员没报上' : '已生成订单',
  message: joined([enrolledText(result.enrolled), ...pendingTexts(result), ...result.errors], '\n'),
});

/** Who was enrolled and who was not, for the message that a day was opened. */
export function orderReport(result: TaskOrderResult): string {
  const { enrolled, errors } = result;
  const counts = joined([enrolled > 0 && enrolledText(enrolled), ...pendingTexts(result)], '，');
  return joined([counts, errors.length > 0 && '没报上的：', ...errors], '\n');
}
