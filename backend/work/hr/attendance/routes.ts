/*
 * Lists a month's shifts and passes HR's handling of one of them on to the rules in shifts.ts.
 * Both routes first ask for a right over staff, then narrow the shifts to people within the
 * viewer's reach. The input becomes a Handling here, while the checks on status and times stay
 * with handleShift.
 */
import { isoText } from '../../../core/clock.ts';
import { refuse } from '../../../core/refusal.ts';
import { staffMembers, staffName, type Staff } from '../../../core/staff.ts';
import type { Call, Routes } from '../../../http/subject.ts';
import { eventWire } from '../../approvals/events.ts';
import { reachesPerson, requireStaffRight } from '../access.ts';
import { codeIn, monthIn, noteIn } from '../input.ts';
import {
  anomalyOf,
  handleShift,
  SHIFT_ACTIONS,
  shifts,
  shiftsOfMonth,
  type Handling,
  type Shift,
} from './shifts.ts';

/**
 * Serves as a filter for the list and as a condition for a single shift, so one out of reach is
 * refused like an unknown id.
 */
const within = (viewer: Staff) => (shift: Shift) => reachesPerson(viewer, staffMembers.need(shift.staffId));

function shiftRow(shift: Shift) {
  const { id, staffId, date, status, resolution, submittedBy } = shift;
  // A correction that awaits review is already shown in place of the clocked times.
  const actual = shift.correction ?? shift.clocked;
  // Judged by the clocked times even while a correction waits, hence the prefix 原记录 on it below.
  const anomaly = anomalyOf(shift);
  const record = {
    id,
    staffId,
    date,
    status,
    expectedStart: isoText(shift.start),
    expectedEnd: isoText(shift.end),
    actualStart: actual.start && isoText(actual.start),
    actualEnd: actual.end && isoText(actual.end),
    anomaly: anomaly && shift.correction ? `原记录：${anomaly}` : anomaly,
    resolution,
    submittedBy,
    events: shift.events.map(eventWire),
  };
  return { name: staffName(staffId), record };
}

function handlingIn(call: Call): Handling {
  const action = codeIn(call, 'action', '处理方式', SHIFT_ACTIONS);
  const note = noteIn(call);
  // Times are read for `observe` alone; the other actions ignore them.
  if (action !== 'observe') return { action, note };
  // An empty time means that end was not clocked and gives null. One that cannot be parsed gives
  // NaN, which is falsy and refused.
  const moment = (name: string) =>
    call.text(name) ? Date.parse(call.text(name)) || refuse('日期时间无效') : null;
  return { action, note, clocking: { start: moment('actualStart'), end: moment('actualEnd') } };
}

export const attendanceRoutes: Routes = {
  'GET /api/hr/attendance'(call) {
    const { staff } = requireStaffRight(call, 'hr_items', 'view');
    return shiftsOfMonth(monthIn(call, 'period'))
      .filter(within(staff))
      .sort((a, b) => b.start - a.start)
      .map(shiftRow);
  },

  'POST /api/hr/attendance/:id'(call) {
    const { staff } = requireStaffRight(call, 'hr_items', 'edit');
    handleShift(shifts.need(call.int('id'), within(staff)), staff, handlingIn(call));
  },
};
