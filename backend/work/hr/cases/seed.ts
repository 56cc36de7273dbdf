/*
 * Fills the system with sample employment records and cases in different stages. The cases go
 * through the same functions as real ones, run as of past days, so their histories and tasks arise
 * in the normal way. Employments are recorded before the first case is opened, since recording
 * them later would overwrite what a case has written.
 */
import { BUSINESS, PEOPLE, STORE } from '../../../core/cast.ts';
import { thisMonth, today } from '../../../core/clock.ts';
import { staffMembers, staffOf, type Staff } from '../../../core/staff.ts';
import { COACH } from '../../../services/workSession/cast.ts';
import { payTermsOf } from '../../payroll/templates.ts';
import { HR_CASE } from '../cast.ts';
import { contractTermFrom, recordEmployment } from '../employment.ts';
import { approveAll, on } from '../seedSteps.ts';
import { applyCase, caseFlowOf, completeCase, openCase, type CaseTerms } from './lifecycle.ts';
import type { HrCase } from './records.ts';
import { completeTask } from './tasks.ts';

const hr = () => staffOf(PEOPLE.hr);

/**
 * The newcomer is left out and stays without a record, as their onboarding case is still waiting.
 */
function seedEmployments(): void {
  const newcomer = staffOf(PEOPLE.storeless);
  for (const staff of staffMembers.where((one) => one !== newcomer)) {
    // Spreads the hire dates by id: 506 gives 1000 - 6 * 11 = 934 days ago, made regular 60 days
    // later. At 1000 days or less, the three-year contract is still running.
    const days = 1000 - (staff.id % 100) * 11;
    recordEmployment(staff, {
      hireDate: today(-days),
      regularDate: today(60 - days),
      ...contractTermFrom(today(-days), 3),
    });
  }
  // These calls merge over the loop's records. The coach's one-year contract, begun 340 days ago,
  // has less than a month left.
  const hired = (days: number) => ({ hireDate: today(-days), ...contractTermFrom(today(-days), 1) });
  recordEmployment(staffOf(PEOPLE.coach), { ...hired(340), regularDate: today(-280) });
  recordEmployment(staffOf(PEOPLE.withNotices), { ...hired(126), probationEnd: today(-5), regularDate: '' });
}

const open = (daysAgo: number, employee: Staff, terms: CaseTerms) =>
  on(daysAgo, 10, () => openCase(hr(), employee, terms, caseFlowOf(hr(), employee, terms.change.type).steps));

/**
 * Approval comes two days before the rest, so the case must have been opened by then. The tasks
 * exist only from approval on, and all are done before the case is applied and completed.
 */
function carryOut(daysAgo: number, hrCase: HrCase): void {
  on(daysAgo + 2, 15, () => approveAll(hrCase.chain));
  on(daysAgo, 16, () => {
    // In a leaver's case the items task is refused while a returnable item is still held, which
    // would stop the seeding here.
    for (const { key } of hrCase.tasks) completeTask(hrCase, hr(), key, '已办理，纸质材料存人事部');
    applyCase(hrCase, hr(), '按期生效');
    completeCase(hrCase, hr(), '材料齐全');
  });
}

/** They are seeded as gone; for the time of their case they are back. */
function seedLeaving(): void {
  for (const leaver of staffMembers.where(
    ({ businessId, state }) => businessId === BUSINESS.chenguang && state === 'left',
  )) {
    // Set before the case is opened. Nothing in this loop puts it back; that is left to carrying
    // out the case.
    leaver.state = 'active';
    carryOut(
      45,
      open(52, leaver, {
        change: { type: 'offboarding' },
        effectiveDate: today(-45),
        reason: '因家庭原因回老家发展，本人提出离职。',
      }),
    );
  }
}

export function seedCases(): void {
  seedEmployments();

  const regular = { change: { type: 'regular', regularDate: today(-4) }, effectiveDate: today(-4) } as const;
  carryOut(
    4,
    open(9, staffOf(PEOPLE.withNotices), {
      id: HR_CASE.madeRegular,
      ...regular,
      reason: '试用期内每月均完成业绩目标，客户回访评价良好。',
    }),
  );

  const transfer = open(6, staffOf(COACH.shen), {
    id: HR_CASE.transfer,
    change: { type: 'transfer', storeId: STORE.haidian },
    effectiveDate: today(-1),
    reason: '中关村店新开青少年启蒙班，调入负责带班。',
  });
  // Approved five days ago, its tasks fall due at the later of the effective date, yesterday, and
  // three days after approval, two days ago. Only the handover gets done, so the other task is
  // overdue since yesterday.
  on(5, 14, () => approveAll(transfer.chain));
  on(3, 17, () => completeTask(transfer, hr(), 'handover', '在读学员已交接给韩东'));

  open(1, staffOf(PEOPLE.storeless), {
    id: HR_CASE.onboarding,
    change: { type: 'onboarding', probationEnd: today(58) },
    effectiveDate: today(-2),
    reason: '中关村店驻店顾问，已到店报到。',
  });

  const nextMonth = thisMonth(1);
  // Takes the template from the manager's pay terms for the very month in which the change takes
  // effect.
  open(1, staffOf(PEOPLE.advisor), {
    id: HR_CASE.salary,
    change: {
      type: 'salary',
      templateId: payTermsOf(staffOf(PEOPLE.manager), nextMonth).template.id,
      insured: true,
    },
    effectiveDate: `${nextMonth}-01`,
    reason: '下月起作为储备店长带班，改按店长薪资核算。',
  });

  seedLeaving();
}
