// A month of recruiting, computed from the candidates' events.

import { DAY, dayOf } from '../../../core/clock.ts';
import { yuanWithUnit } from '../../../core/money.ts';
import { refuse } from '../../../core/refusal.ts';
import { staffMembers, type Staff } from '../../../core/staff.ts';
import { sumOf } from '../../../core/sums.ts';
import type { Call, Routes } from '../../../http/subject.ts';
import { isHrStaff, mayHr, reaches, requireHr, type HrAction } from '../access.ts';
import { employmentOf } from '../employment.ts';
import { capacities, occupiedOf } from '../hiring/capacity.ts';
import { candidates, STAGE_NAMES, type Candidate, type Stage } from './records.ts';

/**
 * The order matters, because reportOf measures each stage against the one before it. Rejected and
 * withdrawn are exits rather than steps, so they have no place here.
 */
const FUNNEL = ['applied', 'screening', 'interview', 'offer', 'accepted', 'hired'] as const;

type Month = ReturnType<typeof monthOf>;

/**
 * Each route here begins with this: it checks the right first, then reads the range and narrows
 * the candidates to those the caller reaches. The helpers below work on the resulting Month and do
 * not filter candidates by reach again.
 */
function monthOf(call: Call, action: HrAction) {
  const { staff, template } = requireHr(call, 'hr_recruitment', action);
  // Export asks for more than viewing: without a template from requireHr, the caller must count as
  // HR staff.
  if (action === 'export' && !template && !isHrStaff(staff)) refuse('没有操作权限', 403);
  const start = Date.parse(call.text('start'));
  const end = Date.parse(call.text('end'));
  // Date.parse gives NaN for an unreadable date and comparisons with NaN are false, so the negated
  // test refuses bad dates as well as an empty or reversed range.
  if (!(start < end)) refuse('请选择统计月份');
  return {
    staff,
    title: dayOf(start).slice(0, 7),
    candidates: candidates.where((candidate) => reaches(staff, candidate)),
    // The range is half open, so a moment equal to end falls into the next month and is not
    // counted twice. NaN fails the test too, which keeps undated interviews out.
    holds: (moment: number) => start <= moment && moment < end,
  };
}

/**
 * When two events of a candidate share scheduledAt, the later one wins: with events 2 and 5 at the
 * same time, only 5 is listed, with the attendance and score it carries.
 */
const interviewsOf = (month: Month) =>
  month.candidates
    .flatMap(({ id: candidateId, name, position, events }) =>
      events.flatMap(({ recruitment }, eventIndex) => {
        // Other events are dropped, yet eventIndex still counts them, so it remains a position in
        // the candidate's events.
        if (recruitment?.kind !== 'interview') return [];
        const { scheduledAt = '', attended, score, result } = recruitment;
        return [{ candidateId, eventIndex, name, position, scheduledAt, attended, score, result }];
      }),
    )
    // An appointment and its evaluation are two events of one interview.
    .filter((entry, index, all) =>
      all
        .slice(index + 1)
        .every((later) => later.candidateId !== entry.candidateId || later.scheduledAt !== entry.scheduledAt),
    )
    .filter(({ scheduledAt }) => month.holds(Date.parse(scheduledAt)))
    .sort((a, b) => a.scheduledAt.localeCompare(b.scheduledAt));

const offersOf = (month: Month) =>
  month.candidates
    .flatMap(({ id: candidateId, name, stage, events }) => {
      // The newest offer is picked before the month is tested. With offers sent on 28 March and 2
      // April, the candidate is listed in April and no longer in March.
      const offer = events.findLast(({ recruitment }) => recruitment?.offer)?.recruitment?.offer;
      return offer && month.holds(Date.parse(offer.sentAt)) ? [{ ...offer, candidateId, name, stage }] : [];
    })
    .sort((a, b) => b.sentAt.localeCompare(a.sentAt));

/**
 * Counts stages once reached, not the present stage, so someone rejected after an interview still
 * counts as interviewed.
 */
const reaching = (cohort: Candidate[], stage: Stage) => cohort.filter(({ reached }) => reached[stage]).length;

const countsOf = (cohort: Candidate[]) =>
  Object.fromEntries(FUNNEL.map((stage) => [stage, reaching(cohort, stage)]));

/**
 * Rounds to one decimal, and gives null when there is nothing to divide by. For a percentage the
 * caller passes 100 times the part: 1 of 3 becomes 33.33, then 333 / 10, so 33.3.
 */
const ratio = (part: number, whole: number) => (whole > 0 ? Math.round((part / whole) * 10) / 10 : null);

/**
 * Adds up cents over the whole history of these candidates, including costs recorded after the
 * month ended.
 */
const costOf = (cohort: Candidate[]) =>
  sumOf(
    cohort.flatMap(({ events }) => events),
    ({ recruitment }) => recruitment?.cost ?? 0,
  );

function standingOf(staff: Staff) {
  const { hireDate, regularDate } = employmentOf(staff);
  // Leaving is tested first, because a leaver may still have a hire date and a regular date.
  if (staff.state === 'left') return 'left';
  if (regularDate) return 'regular';
  return hireDate ? 'probation' : 'unknown';
}

/**
 * Hires are judged by their standing today, so the same month can give other figures later. The
 * headcount does not depend on the month, only on the posts the viewer reaches.
 */
function qualityOf(viewer: Staff, hires: Candidate[]) {
  const standings = { regular: 0, probation: 0, left: 0, unknown: 0 };
  for (const { staffId } of hires) standings[standingOf(staffMembers.need(staffId ?? 0))]++;
  const posts = capacities.where((post) => reaches(viewer, post));
  return {
    ...standings,
    basis: '按本月投递且已入职员工的当前状态统计；入职流程尚未生效的计为资料待补。编制只含已配置的门店岗位。',
    headcount: {
      occupied: sumOf(posts, (post) => occupiedOf(post)),
      capacity: sumOf(posts, ({ places }) => places),
    },
  };
}

function reportOf(month: Month) {
  // The application date alone decides who belongs to the month. Someone who applied in March and
  // was hired in May raises the hired count of March.
  const cohort = month.candidates.filter(({ appliedAt }) => month.holds(appliedAt));
  const hires = cohort.filter(({ stage }) => stage === 'hired');
  // Days stay fractional until ratio rounds the average: hires after 10.5 and 12 days give 11.3.
  const days = sumOf(hires, ({ appliedAt, reached }) => ((reached.hired ?? 0) - appliedAt) / DAY);
  return {
    counts: countsOf(cohort),
    offerAcceptanceRate: ratio(100 * reaching(cohort, 'accepted'), reaching(cohort, 'offer')),
    averageDaysToHire: ratio(days, hires.length),
    basis: '按本月投递的候选人统计，到达过的环节各计一次。',
    conversions: FUNNEL.slice(1).map((to, index) => {
      // slice(1) shifts the list by one, so the same index in FUNNEL is the stage before: index 0
      // pairs applied with screening.
      const from = FUNNEL[index] ?? 'applied';
      const converted = reaching(cohort, to);
      const total = reaching(cohort, from);
      return { from, to, converted, total, rate: ratio(100 * converted, total) };
    }),
    quality: mayHr(month.staff, 'hr_lifecycle', 'view') ? qualityOf(month.staff, hires) : null,
    channels: [...Map.groupBy(cohort, ({ source }) => source)]
      .sort(([, a], [, b]) => b.length - a.length)
      .map(([source, applicants]) => ({ source, cost: costOf(applicants), counts: countsOf(applicants) })),
  };
}

const offersText = (month: Month) => [
  `Offer 台账 ${month.title}`,
  ...offersOf(month).map(
    ({ name, position, stage, monthlySalary, expectedStart }) =>
      `${name} · ${position} · ${STAGE_NAMES[stage]} · 税前月薪 ${yuanWithUnit(monthlySalary)} · 预计入职 ${expectedStart}`,
  ),
];

const channelsText = (month: Month) => [
  `渠道分析 ${month.title}`,
  ...reportOf(month).channels.map(
    ({ source, cost, counts }) =>
      `${source || '未填写渠道'} · 投递 ${counts.applied} · 面试 ${counts.interview} · Offer ${counts.offer} · 到岗 ${counts.hired} · 费用 ${yuanWithUnit(cost)}`,
  ),
];

export const boardRoutes: Routes = {
  'GET /api/hr/interviews': (call) => interviewsOf(monthOf(call, 'view')),
  'GET /api/hr/offers': (call) => offersOf(monthOf(call, 'view')),
  'GET /api/hr/recruitment-report': (call) => reportOf(monthOf(call, 'view')),
  'GET /api/hr/recruitment-report/export'(call) {
    // A kind other than 'offers' gets the channel text.
    const linesOf = call.text('kind') === 'offers' ? offersText : channelsText;
    return { text: linesOf(monthOf(call, 'export')).join('\n') };
  },
};
