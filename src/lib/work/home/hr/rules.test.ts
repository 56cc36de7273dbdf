import { parseSalaryRecord } from '@/lib/work/payroll/parse';
import type { WorkAccess } from '@/lib/workSession/types';

import { hrHomeRights, payrollTasks } from './rules';

const MENU = (['hr-cases', 'hiring', 'hr-payroll'] as const).map((key) => ({ key, route: '' }));

const configured = (...permissionKeys: string[]) => ({ permissionMode: 'configured', permissionKeys });

test.each<[object, number, string[]]>([
  [{ baseRole: 'hr' }, 3, ['cases', 'hiring', 'hiringCount', 'payroll']],
  [{ baseRole: 'owner', full: true }, 1, ['cases', 'hiringCount']],
  [{ baseRole: 'hr', ...configured('hr_lifecycle.view') }, 3, ['cases', 'hiringCount']],
  [{ baseRole: 'coach', ...configured('hiring_requests.view') }, 3, ['hiring']],
  [{ baseRole: 'manager', ...configured('salary_handoff.view') }, 3, ['hiringCount']],
])('%j with %d menu entries has %j', (access, entries, granted) => {
  const rights = hrHomeRights(access as WorkAccess, MENU.slice(0, entries));
  expect(Object.entries(rights).flatMap(([name, holds]) => (holds ? name : []))).toEqual(granted);
});

test('a payslip is ready for finance unless it is disputed or with them already', () => {
  const records = [
    { status: 1 },
    { status: 6, handoffStatus: 3 },
    { status: 6, handoffStatus: 1 },
    { status: 6, feedbackStatus: 1 },
  ];
  expect(payrollTasks(records.map(parseSalaryRecord), '2024-05')).toMatchObject([
    { value: 1, href: '/work/hr/payroll?period=2024-05&filter=1' },
    { value: 0 },
    { value: 1, urgent: true },
    { value: 1 },
  ]);
});
