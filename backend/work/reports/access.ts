// Who may read which report, and how much of it.

import { refuse } from '../../core/refusal.ts';
import { hasRight, requireStaff, type Acting } from '../../http/rights.ts';
import { lessonScopeOf, scopeOf } from '../../http/scope.ts';
import type { Call } from '../../http/subject.ts';

const BUSINESS = 'report:business:view';
const PERFORMANCE = 'report:performance:view';
const COURSE = 'report:course:view';

/** The keys of configured roles; the codes of finance and operations; the codes of the others, within one store. */
// prettier-ignore
const RULES = {
  card: [['report_advisor.view', 'report_members.view'], [PERFORMANCE, BUSINESS], ['report:member:view', BUSINESS]],
  advisor: [['report_advisor.view'], [PERFORMANCE], []],
  coach: [['report_coach.view'], [COURSE], [COURSE]],
  edu: [['report_edu.view'], [COURSE], [COURSE]],
  space: [['report_space.view'], [BUSINESS], ['report:space:view', BUSINESS]],
  play: [['report_play.view'], [BUSINESS], ['report:play:view', BUSINESS]],
  general: [['report_general.view'], [BUSINESS], []],
  pending: [['report_pending.view'], [BUSINESS], []],
} satisfies Record<string, [string[], string[], string[]]>;

type ReportKind = keyof typeof RULES;

function codesFor({ role, portal }: Acting, kind: ReportKind): string[] {
  const [, ofHeadOffice, ofStore] = RULES[kind];
  if (role === 'finance' || role === 'operations') return ofHeadOffice;
  if (portal === 'sales' && kind === 'card') return ['report:card:self'];
  return portal === 'store' ? ofStore : [];
}

function mayRead(acting: Acting, kind: ReportKind): boolean {
  if (kind === 'coach' && acting.portal === 'coach') return true;
  return RULES[kind][0].some((key) => hasRight(acting, key, ...codesFor(acting, kind)));
}

/** Whose figures are asked for; 0 for everybody's. Advisors and coaches get their own, whatever they ask. */
export function peopleAsked({ portal, staff }: Acting, call: Call) {
  return {
    advisorId: portal === 'sales' ? staff.id : call.int('advisorId'),
    coachId: portal === 'coach' ? staff.id : call.int('coachId'),
  };
}

export function requireReport(call: Call, kind: ReportKind) {
  const acting = requireStaff(call);
  if (!mayRead(acting, kind)) refuse('没有操作权限', 403);
  const span = kind === 'coach' ? lessonScopeOf(call) : scopeOf(call);
  return { span, ...peopleAsked(acting, call) };
}

export const isAsked = (asked: number, ...ids: (number | null | undefined)[]) =>
  !asked || ids.includes(asked);
