// The one form that creates a record of any section. Every field is text until the body is built.
import { formatNumber } from '@/lib/format/number';
import { localDay } from '@/lib/format/time';
import type { flowPayload } from '@/lib/work/approvals/hrFlow';
import { hrOptions, type LabeledOption } from '@/lib/work/kit/options';
import { ROLE_LABEL } from '@/lib/workSession/workspaces';

import { codeText, HR_ROLES } from './labels';
import type { HrSection } from './sections';
import { typedNumber } from './typedNumber';
import type { HiringCapacity, HiringOption } from './types';

export type CreationDraft = ReturnType<typeof newCreationDraft>;

export const newCreationDraft = (now: Date) => ({
  stadiumId: '',
  reason: '',
  name: '',

  role: 'coach',
  headcount: '1',
  priority: 'normal',
  overCapacityReason: '',
  deadline: '',
  duties: '',

  hiringRequestId: '',
  phone: '',
  position: '',
  source: '',
  referralCode: '',
  resume: '',

  category: 'uniform',
  specification: '',
  unit: '件',
  returnable: 'true',
  minimum: '0',

  staffId: '',
  type: 'onboarding',
  effectiveDate: localDay(now),
  probationEnd: '',
  regularDate: localDay(now),
  contractStart: '',
  contractEnd: '',
  targetStadiumId: '',
  targetRole: '',
  salaryTemplateId: '',
  /** The backend does not tell the employee's current setting, so the user has to choose one. */
  enableTax: '',
});

export type CreationScope = ReturnType<typeof creationScope>;

/** The choices that decide what else the form reads and shows. */
export const creationScope = ({ stadiumId, role, category, type, staffId }: CreationDraft) => ({
  stadiumId,
  role,
  category,
  type,
  staffId,
});

export const TRANSFER_ROLES = hrOptions({ ...HR_ROLES, ...ROLE_LABEL }).filter(
  ({ value }) => value !== 'other' && value !== 'owner',
);

export const hiringLinkOptions = (requests: readonly HiringOption[], stadiumId: string): LabeledOption[] => [
  { value: '', label: '不关联' },
  ...requests
    .filter((request) => String(request.stadiumId) === stadiumId)
    .map(({ id, stadiumName, role, remaining }) => ({
      value: String(id),
      label: `${stadiumName} · ${codeText(HR_ROLES, role)} · 缺 ${formatNumber(remaining)} 人`,
    })),
];

export const capacityLine = ({ capacity, occupied, reserved, remaining }: HiringCapacity) =>
  `岗位编制 ${capacity ?? '未配置'} · 在职 ${occupied} · 招聘占用 ${reserved} · 剩余 ${remaining ?? '未限制'}`;

export type CapacityBody = ReturnType<typeof capacityBody>;

export function capacityBody({ stadiumId, role }: CreationScope, count: string, note: string) {
  if (!/^\d+$/.test(count.trim())) throw new Error('岗位编制人数应为 0 或正整数');
  return { stadiumId: Number(stadiumId), role, capacity: Number(count), note };
}

type Steps = ReturnType<typeof flowPayload>;

function hiringBody(draft: CreationDraft, steps: Steps) {
  // Without a store there is no chain, and so nobody to approve it.
  if (!draft.stadiumId) throw new Error('请选择门店');
  return {
    stadiumId: Number(draft.stadiumId),
    role: draft.role,
    headcount: typedNumber(draft.headcount, '招聘人数'),
    reason: draft.reason,
    priority: draft.priority,
    overCapacityReason: draft.overCapacityReason || undefined,
    deadline: draft.deadline || undefined,
    duties: draft.duties,
    steps,
  };
}

function candidateBody(draft: CreationDraft, now: Date) {
  if (!draft.position.trim()) throw new Error('请选择应聘岗位');
  const referralCode = draft.referralCode.trim().toUpperCase() || undefined;
  return {
    stadiumId: Number(draft.stadiumId),
    name: draft.name,
    phone: draft.phone,
    position: draft.position,
    source: referralCode ? '员工内推' : draft.source,
    referralCode,
    resume: draft.resume,
    appliedAt: now.toISOString(),
    hiringRequestId: Number(draft.hiringRequestId) || undefined,
  };
}

const itemBody = (draft: CreationDraft) => ({
  stadiumId: Number(draft.stadiumId),
  category: draft.category,
  name: draft.name,
  specification: draft.specification,
  unit: draft.unit,
  returnable: draft.category === 'seal' || draft.returnable === 'true',
  minimum: typedNumber(draft.minimum, '库存预警数量'),
});

function caseChanges(draft: CreationDraft) {
  switch (draft.type) {
    case 'regular':
      return { regularDate: draft.regularDate };
    case 'renewal':
      return { contractStart: draft.contractStart, contractEnd: draft.contractEnd };
    case 'transfer':
      return {
        defaultStadiumId: Number(draft.targetStadiumId) || undefined,
        role: draft.targetRole || undefined,
      };
    case 'salary':
      if (!draft.enableTax) throw new Error('请选择五险一金');
      return { salaryTemplateId: Number(draft.salaryTemplateId), enableTax: draft.enableTax === 'true' };
    default:
      return {};
  }
}

const caseBody = (draft: CreationDraft, steps: Steps) => ({
  staffId: Number(draft.staffId),
  type: draft.type,
  effectiveDate: draft.effectiveDate,
  reason: draft.reason,
  changes: caseChanges(draft),
  steps,
  probationEnd: (draft.type === 'onboarding' && draft.probationEnd) || undefined,
});

export type CreationBody = ReturnType<typeof creationBody>;

/** Throws words for the user. */
export function creationBody(section: HrSection, draft: CreationDraft, steps: Steps, now: Date) {
  switch (section) {
    case 'hiring':
      return hiringBody(draft, steps);
    case 'candidates':
      return candidateBody(draft, now);
    case 'cases':
      return caseBody(draft, steps);
    case 'items':
      return itemBody(draft);
  }
}
