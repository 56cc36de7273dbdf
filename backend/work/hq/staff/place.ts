// Where somebody stands in the organisation. It follows from their role and home store.

import { isActive, PORTAL_OF, staffMembers, type Role, type Staff } from '../../../core/staff.ts';
import { regions, stores } from '../../../core/stores.ts';

const POSTS: Record<Role, { department: string; title: string; leadTitle?: string }> = {
  owner: { department: '总经办', title: '总经理' },
  manager: { department: '门店管理', title: '店长' },
  finance: { department: '财务部', title: '会计', leadTitle: '财务负责人' },
  operations: { department: '运营部', title: '运营专员', leadTitle: '运营负责人' },
  hr: { department: '人事部', title: '人事专员', leadTitle: '人事负责人' },
  academic: { department: '教务部', title: '教务' },
  front_desk: { department: '教务部', title: '前台' },
  advisor: { department: '销售部', title: '课程顾问', leadTitle: '销售主管' },
  coach: { department: '教学部', title: '教练', leadTitle: '教学主管' },
};

export const worksAtHeadOffice = ({ workspaces: [own] }: Staff) => PORTAL_OF[own] === 'hq';

/** At a store its manager; at head office the lead of the department; above those the owner. */
export function superiorOf(staff: Staff): Staff | undefined {
  const colleague = (test: (other: Staff) => unknown) =>
    staffMembers.find(
      (other) => other.businessId === staff.businessId && other !== staff && isActive(other) && test(other),
    );
  const owner = () => colleague(({ role }) => role === 'owner');
  if (staff.role === 'owner') return undefined;
  if (staff.role === 'manager') return owner();
  if (worksAtHeadOffice(staff)) {
    return (!staff.isLead && colleague(({ role, isLead }) => isLead && role === staff.role)) || owner();
  }
  const homeId = staff.storeIds?.[0];
  if (homeId === undefined) return undefined;
  return colleague(({ role, storeIds }) => role === 'manager' && storeIds?.includes(homeId)) ?? owner();
}

export const regionIdsOf = ({ storeIds }: Staff): number[] => [
  ...new Set(storeIds?.flatMap((id) => stores.need(id).regionId ?? [])),
];

export function placeOf(staff: Staff) {
  const { department, title, leadTitle = title } = POSTS[staff.role];
  const home = worksAtHeadOffice(staff) ? undefined : stores.get(staff.storeIds?.[0] ?? 0);
  return {
    orgArea: worksAtHeadOffice(staff) ? '总部' : home?.city,
    orgCampus: home?.district,
    orgStore: home?.name,
    orgDepartment: department,
    orgTitle: staff.isLead ? leadTitle : title,
    regionNames: regionIdsOf(staff).map((id) => regions.need(id).name),
    superiorName: superiorOf(staff)?.name,
  };
}
