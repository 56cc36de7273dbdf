import { workHttp } from '@/lib/http/workClient';
import { parseNamed, record } from '@/lib/read/fields';
import { seenOn } from '@/lib/work/core/seenOn';

import {
  parseStaffSaveResult,
  parseStoreGapPreview,
  type StaffAccountBody,
  type StaffPlacement,
} from './types';

export const staffRoleOptions = () => workHttp.getAll('/api/staff/role-options', parseNamed);

/** A new account may need the owner's approval, and is not among the staff until then. */
const addStaff = (body: StaffAccountBody) =>
  workHttp.post('/api/staff', body, {
    ...seenOn('staff'),
    advice: '请先看看「成员管理」和「工作审批」里有没有此人，再决定是否重新提交。',
  });

/** Without an id, a new member of staff. */
export async function configureStaff(id: number | null | undefined, body: StaffAccountBody) {
  return parseStaffSaveResult(
    record(await (id == null ? addStaff(body) : workHttp.patch(`/api/staff/${id}`, body))),
  );
}

export const staffStoreGaps = async (id: number, body: StaffPlacement) =>
  parseStoreGapPreview(record(await workHttp.ask(`/api/staff/${id}/workspace-store-gaps`, body)));

export const assignStaffRole = async (id: number, roleId: number | null) =>
  parseStaffSaveResult(
    record(await workHttp.post(`/api/staff/${id}/role`, { roleId }, { repeatable: true })),
  );
