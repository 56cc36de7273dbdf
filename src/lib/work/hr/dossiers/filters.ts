// The employee list is loaded whole and filtered on the device.
import { joined } from '@/lib/format/text';
import type { NamedOption } from '@/lib/work/kit/options';
import { ROLE_LABEL, roleLabel } from '@/lib/workSession/workspaces';

import { codeText } from '../labels';
import type { HrEmployee } from '../types';

export const NO_REGION = '未划片区';

export const EMPLOYMENT_STATE_TEXT = { active: '在职', disabled: '已停用', left: '已离职', all: '全部员工' };

/** Empty for what is not chosen. */
export interface EmployeeFilters {
  state: string;
  store: string;
  region: string;
  role: string;
}

export const DEFAULT_FILTERS: EmployeeFilters = { state: 'active', store: '', region: '', role: '' };

export function employmentState({ leftAt, enabled }: HrEmployee) {
  if (leftAt) return 'left';
  return enabled ? 'active' : 'disabled';
}

const regionOf = ({ regionName }: HrEmployee) => regionName || NO_REGION;

export const regionsOf = (employees: readonly HrEmployee[]) =>
  [...new Set(employees.map(regionOf))].sort(
    (a, b) => Number(a === NO_REGION) - Number(b === NO_REGION) || a.localeCompare(b, 'zh-CN'),
  );

/** `counted` ignores the role filter, so that each role's chip can show how many people it would list. */
export function filterEmployees(employees: readonly HrEmployee[], filters: EmployeeFilters, keyword: string) {
  const { state, store, region, role } = filters;
  const counted = employees.filter(
    (row) =>
      [row.name, row.phone, row.employeeNo, ...row.tags].join(' ').includes(keyword.trim()) &&
      (state === 'all' || state === employmentState(row)) &&
      (!store || store === String(row.stadiumId)) &&
      (!region || region === regionOf(row)),
  );
  return { counted, shown: counted.filter((row) => !role || row.role === role) };
}

export const roleCounts = (employees: readonly HrEmployee[]) =>
  [...new Set([...Object.keys(ROLE_LABEL), ...employees.map(({ role }) => role)])]
    .map((role) => ({
      role,
      label: roleLabel(role) || '未设岗位',
      known: Object.hasOwn(ROLE_LABEL, role),
      count: employees.filter((row) => row.role === role).length,
    }))
    .filter(({ count }) => count > 0);

export const activeFilterCount = ({ state, store, region, role }: EmployeeFilters) =>
  [state !== 'active', store, region, role].filter(Boolean).length;

export const filterSummary = (filters: EmployeeFilters, keyword: string, stores: readonly NamedOption[]) =>
  joined([
    codeText(EMPLOYMENT_STATE_TEXT, filters.state),
    filters.region,
    filters.store && (stores.find(({ id }) => String(id) === filters.store)?.name ?? '所选门店'),
    roleLabel(filters.role),
    keyword.trim() && `搜索「${keyword.trim()}」`,
  ]);
