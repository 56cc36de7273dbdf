import { orgPlaceText } from '@/lib/work/hq/staff/texts';

import type { HrEmployee } from '../types';
import { NO_REGION } from './filters';
import type { EmployeeDossier } from './types';

export const dayText = (day: string) => day || '未登记';

/** Empty when there is none. */
export const superiorText = ({ superiorName, superiorLabel }: HrEmployee) =>
  superiorName && superiorLabel ? `${superiorName}（${superiorLabel}）` : superiorName;

export const profileLines = ({ profile }: EmployeeDossier) => [
  `手机号 ${profile.phone}`,
  `区域 / 校区 / 门店 ${orgPlaceText(profile) || '未挂进组织架构'}`,
  `部门 ${profile.orgDepartment || '—'} · 职务 ${profile.orgTitle || '—'}`,
  `片区 ${profile.regionName || NO_REGION} · 直属上级 ${superiorText(profile) || '未设置'}`,
  `入职 ${dayText(profile.hireDate)} · 转正 ${dayText(profile.regularDate)}`,
  `合同 ${dayText(profile.contractStart)} — ${dayText(profile.contractEnd)}`,
];

/** The newest first, also among those of one second. */
export const timelineOf = ({ profile, cases, candidates }: EmployeeDossier) =>
  [...profile.profileEvents, ...[...cases, ...candidates].flatMap(({ events }) => events)]
    .reverse()
    .sort((a, b) => Date.parse(b.at) - Date.parse(a.at));
