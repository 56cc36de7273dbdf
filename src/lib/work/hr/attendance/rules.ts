import type { MaybeAccess } from '@/lib/work/core/permissions';
import { chinaDateTime, localInput } from '@/lib/work/core/workflow';
import { humanDateTime } from '@/lib/work/kit/dates';

import { officeCan } from '../officeRights';
import { isViewer } from '../rules';
import type { AttendanceRecord, AttendanceRow } from './types';

export const ATTENDANCE_STATUS_TEXT = {
  cancelled: '已取消',
  planned: '已排班',
  normal: '正常',
  anomaly: '异常待处理',
  review: '待复核',
  resolved: '整改已复核',
};

export const ATTENDANCE_ACTION_TEXT = {
  observe: '录入或更正考勤',
  resolve: '提交整改 / 外勤说明',
  approve: '复核通过',
  reject: '退回整改',
};

export type AttendanceAction = keyof typeof ATTENDANCE_ACTION_TEXT;

export const needsHandling = ({ record }: AttendanceRow) => ['anomaly', 'review'].includes(record.status);

export const shiftTone = ({ status }: AttendanceRecord) => (status === 'anomaly' ? 'orange' : 'blue');

/** The clocked times. A missing end is only called missing once the shift should have ended. */
export function clockedLine(record: AttendanceRecord, now: number): string {
  const { status, actualStart, actualEnd, expectedStart, expectedEnd } = record;
  const hasBegun = status !== 'cancelled' && Date.parse(expectedStart) <= now;
  if (!actualStart && !actualEnd && !hasBegun) return '';
  const clockIn = actualStart ? humanDateTime(actualStart) : '缺上班记录';
  const missing = Date.parse(expectedEnd) <= now ? '缺下班记录' : '未到下班时间';
  return `实际 ${clockIn} — ${actualEnd ? humanDateTime(actualEnd) : missing}`;
}

export function shiftActions(access: MaybeAccess, record: AttendanceRecord, now: number): AttendanceAction[] {
  const { status, staffId, submittedBy, expectedEnd } = record;
  if (!officeCan(access, 'items', 'edit')) return [];
  if (status === 'review') {
    return isViewer(access, submittedBy) || isViewer(access, staffId) ? [] : ['approve', 'reject'];
  }
  if (!['planned', 'normal', 'resolved', 'anomaly'].includes(status)) return [];
  const actions: AttendanceAction[] = Date.parse(expectedEnd) <= now ? ['observe'] : [];
  return status === 'anomaly' ? [...actions, 'resolve'] : actions;
}

/** The times are China's wall clock; empty for an end that was not clocked. */
interface HandlingDraft {
  actualStart: string;
  actualEnd: string;
  note: string;
}

export const handlingDraft = ({ actualStart, actualEnd }: AttendanceRecord): HandlingDraft => ({
  actualStart: localInput(actualStart),
  actualEnd: localInput(actualEnd),
  note: '',
});

export type HandlingBody = ReturnType<typeof handlingBody>;

const instantOrNull = (typed: string) => (typed ? chinaDateTime(typed) : null);

/** Throws words for the user. */
export const handlingBody = (action: AttendanceAction, { actualStart, actualEnd, note }: HandlingDraft) => ({
  action,
  note,
  ...(action === 'observe' && {
    actualStart: instantOrNull(actualStart),
    actualEnd: instantOrNull(actualEnd),
  }),
});
