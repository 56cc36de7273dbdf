// The appraisal of advisors and coaches, across all stores of their business. Each learns only their own place.

import { isActive, staffMembers, type Staff, type Workspace } from '../../core/staff.ts';
import { sumOf, totalOf } from '../../core/sums.ts';
import { requireStaff } from '../../http/rights.ts';
import type { Scope } from '../../http/scope.ts';
import type { Call } from '../../http/subject.ts';
import { isStanding, trialsAtStore } from '../../platform/trial/trials.ts';
import { qualityOf, rateOrNull } from '../coaching/quality.ts';
import { teachingsIn } from '../reports/coaching.ts';
import { buyerCountOf, dealsOf, sellingScopeOf } from './advisor/results.ts';

interface Part {
  key: string;
  label: string;
  weight: number;
  /** The value that earns the whole weight. Without one, the best colleague's does. */
  full?: number;
}

/**
 * Null means that there is nothing to measure, such as a rate of no trials. It earns no points,
 * like zero, but is still reported as null.
 */
type Values = Record<string, number | null>;

interface Appraisal {
  role: 'sales' | 'coach';
  workspace: Workspace;
  parts: Part[];
  /**
   * Called once for a scope, it returns the function that measures one person. `standingOf` takes
   * it off its object, so it must not use `this`.
   */
  measureIn(scope: Scope): (staffId: number) => Values;
}

const APPRAISALS: Appraisal[] = [
  {
    role: 'sales',
    workspace: 'advisor',
    parts: [
      { key: 'netSales', label: '净销售业绩', weight: 50 },
      { key: 'memberCount', label: '成交会员', weight: 30 },
      { key: 'trialConversionRate', label: '预约成单率', weight: 20, full: 100 },
    ],
    // The trials are collected once, outside the returned function, and then filtered anew for
    // each colleague. A trial belongs to the range by the start of its session.
    measureIn(scope) {
      const trials = scope.storeIds
        .flatMap(trialsAtStore)
        .filter(
          (trial) =>
            isStanding(trial) && scope.covers(trial.seat.session.storeId, trial.seat.session.startsAt),
        );
      return (staffId) => {
        const deals = dealsOf(staffId, scope);
        const own = trials.filter(({ advisorId }) => advisorId === staffId);
        return {
          netSales: totalOf(deals),
          memberCount: buyerCountOf(deals),
          trialConversionRate: rateOrNull(own.filter(({ sale }) => sale).length, own.length),
        };
      };
    },
  },
  {
    role: 'coach',
    workspace: 'coach',
    parts: [
      { key: 'revenue', label: '课消金额', weight: 40 },
      { key: 'sessions', label: '授课节数', weight: 20 },
      { key: 'rating', label: '学员评分', weight: 20, full: 5 },
      { key: 'teachingFeedbackRate', label: '反馈完成率', weight: 20, full: 100 },
    ],
    // Grouped by coach beforehand, so measuring a colleague is a lookup. A coach who taught
    // nothing gets an empty list, hence zero sessions and revenue.
    measureIn(scope) {
      const teachings = Map.groupBy(teachingsIn(scope), ({ coachId }) => coachId);
      return (staffId) => {
        const own = teachings.get(staffId) ?? [];
        const { averageRating: rating, teachingFeedbackRate } = qualityOf(staffId, scope);
        return {
          revenue: sumOf(own, ({ revenue }) => revenue),
          sessions: own.length,
          rating,
          teachingFeedbackRate,
        };
      };
    },
  },
];

const toTenths = (value: number) => Math.round(value * 10) / 10;

/**
 * Each part earns its weight in proportion to the best value: with weight 50, 300 against a best
 * of 400 gives 37.5 points. Points are rounded before they are added, so the score matches the
 * parts shown.
 */
function scoreOf(values: Values, parts: Part[], field: Values[]) {
  const scored = parts.map(({ full, ...part }) => {
    const value = values[part.key] ?? null;
    // Nulls count as 0 here. If all are 0 so is `best`, but the test for a positive value below
    // then prevents a division by zero. Negative net sales earn 0 as well.
    const best = full ?? Math.max(...field.map((other) => other[part.key] ?? 0));
    return { ...part, value, points: value && value > 0 ? toTenths((part.weight * value) / best) : 0 };
  });
  return { score: toTenths(sumOf(scored, ({ points }) => points)), parts: scored };
}

/**
 * Measures every active colleague with the same workspace, the person included, since the best
 * values depend on the whole field.
 */
function standingOf(staff: Staff, { role, workspace, parts, measureIn }: Appraisal, scope: Scope) {
  const measure = measureIn(scope);
  const field = staffMembers
    .where(
      (other) =>
        other.businessId === staff.businessId && isActive(other) && other.workspaces.includes(workspace),
    )
    .map(({ id }) => measure(id));
  const own = scoreOf(measure(staff.id), parts, field);
  // Counts only strictly higher scores, so equals share a place: 80, 80 and 70 rank 1, 1 and 3.
  const ahead = field.filter((values) => scoreOf(values, parts, field).score > own.score);
  // Without any points nobody is first.
  return { role, ...own, rank: own.score > 0 ? ahead.length + 1 : field.length, total: field.length };
}

/**
 * Somebody with both workspaces gets two standings, somebody with neither an empty list.
 * Colleagues' values are used for the comparison but are not returned.
 */
export function performanceRanking(call: Call) {
  const { staff } = requireStaff(call);
  const scope = sellingScopeOf(call);
  const appraisals = APPRAISALS.filter(({ workspace }) => staff.workspaces.includes(workspace));
  return { mine: { roles: appraisals.map((appraisal) => standingOf(staff, appraisal, scope)) } };
}
