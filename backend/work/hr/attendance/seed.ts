/*
 * Builds five weeks of sample attendance for three people, plus two shifts of a fourth. Shifts are
 * first scheduled, then clocked, and a few are handled, always through the functions of shifts.ts
 * so that status and history fit together. The special cases of yesterday have fixed ids and are
 * clocked after the loop that creates them.
 */
import { PEOPLE, type Person } from '../../../core/cast.ts';
import { backdated, MINUTE, momentOf, today } from '../../../core/clock.ts';
import { scatter } from '../../../core/scatter.ts';
import { staffOf } from '../../../core/staff.ts';
import { SHIFT } from '../cast.ts';
import { on } from '../seedSteps.ts';
import { clockShift, handleShift, shifts, type Shift } from './shifts.ts';

const SHIFT_MINUTES = 8 * 60;
const DAYS_BACK = 35;

/** Who works from what hour, and the id of their shift of yesterday. */
const ROTA: [Person, hour: number, id: number][] = [
  [PEOPLE.academic, 9, SHIFT.noClockOut],
  [PEOPLE.configured, 8, SHIFT.late],
  [PEOPLE.advisor, 12, SHIFT.inReview],
];

function schedule(staffId: number, date: string, hour: number, id?: number): Shift {
  return shifts.add({
    id,
    staffId,
    date,
    start: momentOf(date, hour * 60),
    end: momentOf(date, hour * 60 + SHIFT_MINUTES),
    status: 'planned',
    clocked: { start: null, end: null },
    correction: null,
    resolution: '',
    submittedBy: null,
    events: [],
  });
}

/** By how many minutes each end was clocked after the shift's; null for not at all. */
const clockOff = (shift: Shift, start: number, end: number | null) =>
  clockShift(shift, { start: shift.start + start * MINUTE, end: end && shift.end + end * MINUTE });

export function seedShifts(): void {
  const hr = staffOf(PEOPLE.hr);
  const owner = staffOf(PEOPLE.owner);
  for (const [person, hour, id] of ROTA) {
    const staffId = staffOf(person).id;
    // Yesterday's shift takes the fixed id, which is why the loop below passes over day 1.
    schedule(staffId, today(-1), hour, id);
    // The id shifts the pattern, so people can be off on different days: remainders 5 and 6 of 7
    // are free.
    for (let daysAgo = DAYS_BACK; daysAgo >= 0; daysAgo--) {
      // Two days off a week.
      if (daysAgo === 1 || (daysAgo + id) % 7 > 4) continue;
      const shift = schedule(staffId, today(-daysAgo), hour);
      // With scatter at 0.5 the slack is 9: in 9 minutes early, out 9 minutes after the end.
      // Today's shift is not clocked and stays planned.
      const slack = 2 + Math.floor(scatter(shift.id) * 14);
      if (daysAgo > 0) clockOff(shift, -slack, 18 - slack);
    }
  }

  // A missing clock-out and an arrival 25 minutes late leave these two as open anomalies.
  clockOff(shifts.need(SHIFT.noClockOut), -8, null);
  clockOff(shifts.need(SHIFT.late), 25, 6);
  const fieldWork = shifts.need(SHIFT.inReview);
  // Leaving 150 minutes early makes this an anomaly, the only status from which `resolve` is
  // accepted.
  clockOff(fieldWork, -5, -150);
  backdated(fieldWork.end + 20 * MINUTE, () =>
    handleShift(fieldWork, hr, { action: 'resolve', note: '傍晚外出拜访企业客户，店长已确认' }),
  );

  const staffId = staffOf(PEOPLE.withNotices).id;
  schedule(staffId, today(-3), 12).status = 'cancelled';
  const settled = schedule(staffId, today(-4), 12);
  // Being 40 minutes late opens the way to `resolve`. The owner then approves, since HR submitted
  // the explanation and may not review it.
  clockOff(settled, 40, 12);
  on(3, 10, () => handleShift(settled, hr, { action: 'resolve', note: '地铁故障，已提供延误证明' }));
  on(3, 15, () => handleShift(settled, owner, { action: 'approve', note: '情况属实' }));
}
