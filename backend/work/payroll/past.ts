// Payslips of the seeded months. They rest on those months' sales and lessons, and so are made after them.

import { readFileSync } from 'node:fs';

import { BUSINESS, PEOPLE } from '../../core/cast.ts';
import { backdated, DAY, HOUR, momentOf, now, thisMonth, today } from '../../core/clock.ts';
import { PAYROLL_RECEIPT, pictureFile } from '../../core/pictures.ts';
import { scatter } from '../../core/scatter.ts';
import { isActive, staffMembers, staffOf, type Staff } from '../../core/staff.ts';
import { withoutStaffNotices } from '../../core/staffNotices.ts';
import { COACH } from '../../services/workSession/cast.ts';
import { answerObjection, confirmPayslip, objectToPayslip, openPayslip, passAudit } from './audit.ts';
import { PAYSLIP } from './cast.ts';
import { schedulePrompt } from './confirming.ts';
import { acceptInFinance, partsOf, registerPayout, submitToFinance } from './handoff.ts';
import { payslipOf, payslips, STATUS, type Payslip } from './payslips.ts';
import { payTermsOf } from './templates.ts';

/**
 * Read once, when the module loads, and attached to each payout that payNext registers.
 */
const receipt = `data:image/webp;base64,${readFileSync(pictureFile(PAYROLL_RECEIPT), 'base64')}`;

/**
 * HR's part is played by the member of the payslip's own business, so the log names someone who
 * works there.
 */
const hrOf = ({ businessId }: Payslip) =>
  staffOf(businessId === BUSINESS.chenguang ? PEOPLE.hr : PEOPLE.twoBusinesses, businessId);

const audit = (payslip: Payslip) => passAudit(payslip, hrOf(payslip));

/**
 * Nobody opens a seeded payslip, so it is marked as seen here before it is confirmed.
 */
const confirm = (payslip: Payslip) => confirmPayslip(payslips.update(payslip, { seen: true }));

/**
 * Pays one part per call. Pay that is not split has no parts, so its first payout carries no part
 * and settles it, and the second payNext of the road returns at once.
 */
function payNext(payslip: Payslip): void {
  if (payslip.status === STATUS.settled) return;
  const part = partsOf(payslip)?.find(({ status }) => status !== 'paid')?.part;
  // The history grows with each handoff, so the two parts get different references. With two
  // entries so far, payslip 7001 of 2024-05 gives DF20240570012.
  const bankReference = `DF${payslip.period.replace('-', '')}${payslip.id}${payslip.handoffHistory.length}`;
  const payout = { part, reason: '银行代发，已核对', requestId: bankReference };
  registerPayout(payslip, payout, { paidAt: now(), bankReference, receipt });
}

/** A payslip's road, in hours from the start of the next month. */
const ROAD: [hours: number, step: (payslip: Payslip) => void][] = [
  [34.2, audit],
  [61.5, confirm],
  [106.4, audit],
  [140.7, confirm],
  [153.6, submitToFinance],
  [182.3, acceptInFinance],
  [202.1, payNext],
  [207.4, payNext],
];

/**
 * 216 hours, which leaves room after the last step at 207.4 hours and its scatter.
 */
const ROAD_TIME = 9 * DAY;

/**
 * Null where the template has no performance pay. Otherwise a scatter of 0.5 gives 78 + 10 = 88,
 * which is a B with coefficient 1.
 */
function assessmentOf(staff: Staff, ago: number): Payslip['assessment'] {
  if (payTermsOf(staff, thisMonth(-ago)).template.performancePay === 0) return null;
  const totalScore = 78 + Math.floor(scatter(staff.id * 7 + ago) * 20);
  if (totalScore >= 92) return { totalScore, coefficient: 1.2, grade: 'A' };
  return totalScore >= 82
    ? { totalScore, coefficient: 1, grade: 'B' }
    : { totalScore, coefficient: 0.8, grade: 'C' };
}

/** Takes a past month's payslip the first `steps` of its road. */
function walk(staff: Staff, ago: number, steps: number, given: Parameters<typeof openPayslip>[2] = {}) {
  // The month after the period begins here: one month ago gives the first of this month.
  const monthEnd = momentOf(`${thisMonth(1 - ago)}-01`);
  // Early in a month these steps follow on each other faster, so that none lies in the future.
  const pace = Math.min(1, (now() - monthEnd) / ROAD_TIME);
  // Three days into the month the pace is 3 / 9, so the step at 207.4 hours falls at about 69,
  // still before now.
  const period = thisMonth(-ago);
  const assessment = assessmentOf(staff, ago);
  const payslip = backdated(monthEnd + 9 * HOUR * pace, () =>
    openPayslip(staff, period, { assessment, ...given }),
  );
  // The scatter depends on the payslip and the step, so payslips do not all move at the same
  // minute. With zero steps the payslip is only opened.
  for (const [hours, step] of ROAD.slice(0, steps)) {
    backdated(monthEnd + (hours + scatter(payslip.id + hours)) * HOUR * pace, () => step(payslip));
  }
  return payslip;
}

/**
 * Leaves last month's payslips at different points of the road, under ids that can be referred to.
 * The step count decides who is waited for: 1 the owner, 2 HR's second audit, 4 the submission, 5
 * finance's acceptance, 6 the payout.
 */
function seedWaiting(): Payslip {
  const leave = (id: number, person: { phone: string }, steps: number) =>
    walk(staffOf(person), 1, steps, { id });
  leave(PAYSLIP.toAudit, PEOPLE.coach, 0);
  const overdue = leave(PAYSLIP.overdue, COACH.lu, 1);
  // A deadline still ahead is pulled back to now, and a missing one becomes now. One already past
  // is kept.
  overdue.deadline = Math.min(overdue.deadline ?? Infinity, now());
  const disputed = leave(PAYSLIP.disputed, COACH.su, 1);
  // Halfway between the push and the deadline, or now if that comes first, so the objection is
  // neither before the push nor in the future.
  backdated(((disputed.pushedAt ?? 0) + Math.min(disputed.deadline ?? 0, now())) / 2, () =>
    objectToPayslip(disputed, '月中替方教练代过两节课，课时里好像没有算上，麻烦核对一下。'),
  );
  leave(PAYSLIP.toAuditAfterTax, PEOPLE.academic, 2);
  const toConfirm = leave(PAYSLIP.toConfirm, PEOPLE.withPayslip, 2);
  leave(PAYSLIP.toSubmit, PEOPLE.advisor, 4);
  leave(PAYSLIP.toAccept, COACH.gu, 5);
  leave(PAYSLIP.toPay, PEOPLE.withNotices, 6);
  return toConfirm;
}

/** A late objection, which the next month makes good. */
function seedCorrection(): void {
  // Six steps stop at finance's acceptance, so the objection and its answer come before any money
  // is paid.
  const coach = staffOf(PEOPLE.coach);
  const payslip = walk(coach, 3, 6);
  const lateOn = (payslip.deadline ?? 0) + 4 * HOUR;
  backdated(lateOn, () => objectToPayslip(payslip, '周末带队比赛的两次补贴没有算进来。'));
  backdated(lateOn + HOUR, () =>
    answerObjection(payslip, hrOf(payslip), '已核实，共 400 元，随下月工资补发。'),
  );
  // Twice, because a coach's template pays in two parts.
  for (const hours of [19, 24]) backdated(lateOn + hours * HOUR, () => payNext(payslip));
  // 40,000 cents are the 400 yuan promised in the reply. Being above zero, they count as a reward.
  const adjustments = [{ sourcePeriod: payslip.period, reason: '带队比赛补贴', amount: 40_000 }];
  walk(coach, 2, ROAD.length, { adjustments });
}

/**
 * The special cases go first, since the loop skips a month for which the person already has a
 * payslip. Head office staff, whose storeIds are null, are paid too; only an empty list leaves
 * someone out.
 */
export function pastMonths(): void {
  const paid = staffMembers.where(
    (staff) => isActive(staff) && staff.name && staff.role !== 'owner' && staff.storeIds?.length !== 0,
  );
  const toConfirm = withoutStaffNotices(() => {
    const waiting = seedWaiting();
    seedCorrection();
    for (const staff of paid) {
      for (const ago of [3, 2, 1]) {
        if (!payslipOf(staff.id, thisMonth(-ago))) walk(staff, ago, ROAD.length);
      }
      openPayslip(staff, thisMonth());
    }
    return waiting;
  });
  // Done outside withoutStaffNotices, unlike the rest. The second audit falls at ten yesterday
  // morning, or at the payslip's last update if that was later, and so never precedes its earlier
  // steps.
  backdated(Math.max(toConfirm.updatedAt, momentOf(today(-1), 10 * 60)), () => {
    audit(toConfirm);
    schedulePrompt(toConfirm, now());
  });
}
