// Scheduled shifts, what the clock recorded for them, and how HR settles what does not agree.

import { DAY, MINUTE, now } from '../../../core/clock.ts';
import { refuse } from '../../../core/refusal.ts';
import type { Staff } from '../../../core/staff.ts';
import { Table } from '../../../core/table.ts';
import { addEvent, type HistoryEvent } from '../../approvals/events.ts';

/** Null for an end that was not clocked. */
interface Clocking {
  start: number | null;
  end: number | null;
}

/**
 * A shift begins as planned, and clocking makes it normal or an anomaly. Corrections and
 * explanations put it in review, from where approval leads to resolved and rejection back to what
 * the clock says.
 */
export interface Shift {
  id: number;
  staffId: number;
  date: string;
  start: number;
  end: number;
  status: 'cancelled' | 'planned' | 'normal' | 'anomaly' | 'review' | 'resolved';
  clocked: Clocking;
  /** Takes the place of `clocked` once it is approved. */
  correction: Clocking | null;
  resolution: string;
  /**
   * Whoever submitted the entry under review is barred from deciding on it.
   */
  submittedBy: number | null;
  events: HistoryEvent[];
}

export const SHIFT_ACTIONS = {
  observe: '录入或更正考勤',
  resolve: '提交整改 / 外勤说明',
  approve: '复核通过',
  reject: '退回整改',
} as const;

export const shifts = new Table<Shift>('考勤记录不存在', 101);

/**
 * Keyed by year and month, the first seven characters: 2031-05-14 falls under 2031-05.
 */
export const shiftsOfMonth = shifts.index(({ date }) => date.slice(0, 7));

/** Empty when the clock agrees with the shift. */
export function anomalyOf(shift: Shift): string {
  // Without this a shift still to come, whose ends are both null, would count as missing both
  // clockings.
  if (shift.status === 'planned' || shift.status === 'cancelled') return '';
  const { start, end } = shift.clocked;
  // Less than a full minute gives false, which the filter below drops. At 90 seconds late it reads
  // 迟到 1 分钟.
  const off = (word: string, ms: number) => ms >= MINUTE && `${word} ${Math.floor(ms / MINUTE)} 分钟`;
  return [
    start === null ? '上班缺卡' : off('迟到', start - shift.start),
    end === null ? '下班缺卡' : off('早退', shift.end - end),
  ]
    .filter(Boolean)
    .join('；');
}

export function clockShift(shift: Shift, clocked: Clocking): void {
  // The status has to leave `planned` before the check, because anomalyOf answers nothing for a
  // planned shift.
  Object.assign(shift, { clocked, status: 'normal' });
  if (anomalyOf(shift)) shift.status = 'anomaly';
}

function checkClocking(shift: Shift, { start, end }: Clocking): void {
  if (shift.end > now()) refuse('班次结束后才能录入考勤');
  // Compared only when both ends are given; a single end or none is accepted as not clocked.
  if (start !== null && end !== null && end <= start) refuse('下班时间须晚于上班时间');
  for (const moment of [start, end].filter((one) => one !== null)) {
    if (moment > now()) refuse('打卡时间不能晚于当前时间');
    // Half a day of room on either side: a shift from 9:00 to 17:00 takes times from 21:00 the day
    // before to 5:00 the day after.
    if (moment < shift.start - DAY / 2 || moment > shift.end + DAY / 2) refuse('打卡时间与班次日期不符');
  }
}

function review(shift: Shift, by: Staff, approved: boolean): void {
  if (by.id === shift.staffId || by.id === shift.submittedBy) {
    refuse('不能复核本人的考勤或本人提交的记录', 403);
  }
  if (approved) {
    // An explanation comes without a correction, so the clocked times then stay as they are.
    Object.assign(shift, { status: 'resolved', clocked: shift.correction ?? shift.clocked });
  } else {
    // Rejection judges the old times anew, so the shift returns to normal or anomaly.
    clockShift(shift, shift.clocked);
    shift.resolution = '';
  }
  shift.correction = null;
}

export type Handling =
  | { action: 'observe'; note: string; clocking: Clocking }
  | { action: 'resolve' | 'approve' | 'reject'; note: string };

/**
 * Nothing but a decision is accepted during review, so a waiting entry cannot be overwritten. A
 * cancelled shift accepts no action.
 */
const ALLOWED_IN: Record<Handling['action'], Shift['status'][]> = {
  observe: ['planned', 'normal', 'anomaly', 'resolved'],
  resolve: ['anomaly'],
  approve: ['review'],
  reject: ['review'],
};

/** A first entry stands as it is; a correction or an explanation needs a second person. */
export function handleShift(shift: Shift, by: Staff, handling: Handling): void {
  const { action, note } = handling;
  if (!ALLOWED_IN[action].includes(shift.status)) refuse('考勤状态已变化，请刷新后查看');
  // Leaves `clocked` alone, so a rejection can fall back on it.
  const submit = (correction: Clocking | null) =>
    Object.assign(shift, { status: 'review', correction, resolution: note, submittedBy: by.id });

  if (action === 'observe') {
    checkClocking(shift, handling.clocking);
    // Entering one's own first times also goes to review; only another person's entry counts at
    // once.
    if (shift.status === 'planned' && by.id !== shift.staffId) clockShift(shift, handling.clocking);
    else submit(handling.clocking);
  } else if (action === 'resolve') {
    submit(null);
  } else {
    review(shift, by, action === 'approve');
  }
  // Comes last, so a handling that was refused leaves no event.
  addEvent(shift.events, by.id, action, `${by.name}${SHIFT_ACTIONS[action]}：${note}`);
}
