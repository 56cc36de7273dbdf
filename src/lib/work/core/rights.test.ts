import { parseAccess, type WorkAccess } from '@/lib/workSession/types';
import type { Portal } from '@/lib/workSession/workspaces';

import { canFinance, canViewReport, cardReportSource } from './financeRights';
import { approvalTypes, canReviewPayment, canWorkAction, spaceActions, workCan } from './permissions';
import { mayOpen } from './screenRights';

type Grants = Partial<WorkAccess>;

const KEYS = ['payments.view', 'report_space.view'];
const CODES = ['finance:payment:view', 'report:business:view'];
const configured = { permissionMode: 'configured' };

// Each check is asked for a right that these keys and codes name, at the head office.
it.each<[string, Grants | null, string[]]>([
  ['no record', null, []],
  ['full', { full: true, ...configured }, ['action', 'work', 'finance', 'report']],
  [
    'configured with the keys',
    { ...configured, permissionKeys: KEYS },
    ['action', 'work', 'finance', 'report'],
  ],
  ['configured with codes only', { ...configured, apiCodes: [...CODES, 'payments:access'] }, []],
  ['a default role with keys only', { permissionKeys: KEYS }, []],
  ['a manager with the codes', { effectiveRole: 'manager', apiCodes: CODES }, ['action', 'work', 'finance']],
  [
    'finance with the codes',
    { effectiveRole: 'finance', apiCodes: CODES },
    ['action', 'work', 'finance', 'report'],
  ],
  ['the domain of the code', { apiCodes: ['finance:access'] }, ['action', 'work', 'finance']],
  [
    'the area of the key',
    { effectiveRole: 'finance', apiCodes: ['payments:access', 'report_space:access'] },
    ['work'],
  ],
  ['a near miss', { apiCodes: ['Finance:payment:view', 'finance:payment'] }, []],
])('the four checks differ: %s', (_, grants, passing) => {
  const access = grants && parseAccess(grants);
  const answers = {
    action: canWorkAction(access, 'payments.view', ['finance:payment:view']),
    work: workCan(access, 'payments.view', ['finance:payment:view']),
    finance: canFinance(access, 'payments'),
    report: canViewReport(access, 'space', 'hq'),
  };
  expect(Object.entries(answers).flatMap(([name, passes]) => (passes ? name : []))).toEqual(passing);
});

const BOTH_SOURCES = ['report:performance:view', 'report:member:view'];

it.each<[Grants, Portal | undefined, string | null]>([
  [{ apiCodes: ['report:card:self'] }, 'sales', 'sales'],
  [{ apiCodes: ['report:card:self', 'report:member:view'] }, 'store', null],
  [{ effectiveRole: 'operations', apiCodes: BOTH_SOURCES }, 'store', 'summary'],
  [{ effectiveRole: 'operations', apiCodes: BOTH_SOURCES }, 'hq', 'sales'],
  [{ effectiveRole: 'manager', apiCodes: BOTH_SOURCES }, 'store', 'summary'],
  [{ effectiveRole: 'manager', apiCodes: BOTH_SOURCES }, 'hq', null],
  [
    { ...configured, permissionKeys: ['report_members.view'], apiCodes: ['report:card:self'] },
    'sales',
    'summary',
  ],
  [{ ...configured, permissionKeys: ['report_advisor.view'] }, 'store', 'sales'],
  [{ full: true }, 'store', 'sales'],
])('the card report of %j in %s is read from %s', (grants, scope, source) => {
  expect(cardReportSource(parseAccess(grants), scope)).toBe(source);
});

it('ties paying on arrival to cancelling for default roles only', () => {
  expect(spaceActions(parseAccess({ apiCodes: ['space:cancel'] }))).toMatchObject({
    arrival: true,
    book: false,
  });
  const cancels = parseAccess({ ...configured, permissionKeys: ['space_orders.space_cancel'] });
  expect(spaceActions(cancels)).toMatchObject({ arrival: false, cancel: true });
});

it('goes by the base role where money is approved, even with a full access', () => {
  const as = (baseRole: string) => parseAccess({ full: true, baseRole, staffId: 7 });
  const waiting = { status: 2, reviewStatus: 1 };
  expect(canReviewPayment(as('finance'), waiting)).toBe(true);
  expect(canReviewPayment(as('finance'), { ...waiting, reviewStaffIds: [7, 8] })).toBe(true);
  expect(canReviewPayment(as('finance'), { ...waiting, reviewStaffIds: [8] })).toBe(false);
  expect(canReviewPayment(as('finance'), { ...waiting, reviewStatus: 2 })).toBe(false);
  expect(canReviewPayment(as('hr'), waiting)).toBe(false);
  expect(approvalTypes(as('hr'))).toContain('payment');
  expect(approvalTypes(as('hr'), 'coach')).toEqual(['leave', 'other']);
});

it('judges an address by its screen and its parameters', () => {
  const coach = parseAccess({ baseRole: 'coach' });
  const post = { portal: 'coach', workspace: 'coach' } as const;
  const addresses = [
    '/work/coach/schedule/12',
    '/work/hr/cases?id=7',
    '/work/store/reports?kind=coach',
    '/work/store/reports?kind=customers',
    '/support?scope=staff',
  ];
  expect(addresses.filter((address) => !mayOpen(address, coach, post))).toEqual(['/work/hr/cases?id=7']);
});
