// A lesson's log is its own lines and those of its enrollments.

import { isoText } from '../../core/clock.ts';
import { logOf, type LogLine } from '../../core/log.ts';
import { staffName } from '../../core/staff.ts';
import type { Lesson } from '../../platform/course/records.ts';
import { enrollmentsOf, type Enrollment } from '../../platform/signup/records.ts';
import { attendeeNameOf } from './wire.ts';

/**
 * Lesson lines carry the `lesson.` prefix and enrollment lines a bare word, so one table serves
 * both. An action not listed here reads as 其他操作.
 */
const ACTION_TEXT: Record<string, string> = {
  'lesson.create': '创建教学计划',
  'lesson.edit': '修改教学计划',
  'lesson.copy': '复制教学计划',
  'lesson.confirm': '确认开课',
  'lesson.start': '开始上课',
  'lesson.complete': '完成课程',
  'lesson.cancel': '取消课程',
  enroll: '报名',
  cancel: '取消报名',
  promote: '候补转正',
  sign: '点到',
  transfer: '挂出转让',
  transferCancel: '撤回转让',
  cancelRequest: '申请取消报名',
};

/**
 * An answer that is not a key here, a missing one included, is shown as 撤销.
 */
const ANSWER_TEXT: Record<string, string> = { present: '已签到', absent: '未到', excused: '请假' };

/**
 * `seat` is given for enrollment lines only. A summary stored in the line wins; otherwise name and
 * answer are joined, so a `sign` with `present` gives the attendee's name, then 已签到. A lesson line
 * without a summary ends up empty.
 */
function lineToWire({ id, at, action, staffId, detail }: LogLine, seat?: Enrollment) {
  const who = seat ? attendeeNameOf(seat) : '';
  const answer = action === 'sign' ? (ANSWER_TEXT[String(detail.answer)] ?? '撤销') : '';
  // Matters only when no staff name is found: enrolling and signing are then put down to the
  // member, anything else, such as `promote`, to the system.
  const byMember = seat && (action === 'enroll' || action === 'sign');
  return {
    id,
    createdAt: isoText(at),
    staffName: staffName(staffId) || (byMember ? '会员自助' : '系统'),
    actionText: detail.waitlist ? '加入候补' : (ACTION_TEXT[action] ?? '其他操作'),
    summary: detail.summary ?? [who, answer].filter(Boolean).join('，'),
    remark: detail.remark ?? '',
  };
}

/** The oldest first. */
export const lessonLogToWire = (lesson: Lesson) =>
  [
    ...logOf('lesson', lesson.id).map((line) => ({ line, seat: undefined })),
    ...enrollmentsOf(lesson).flatMap((seat) => logOf('enrollment', seat.id).map((line) => ({ line, seat }))),
  ]
    .sort((a, b) => a.line.at - b.line.at || a.line.id - b.line.id)
    .map(({ line, seat }) => lineToWire(line, seat));
