import { workHttp } from '@/lib/http/workClient';
import { parseNamed, record } from '@/lib/read/fields';

import {
  parseStaffSaveResult,
  parseStoreGapPreview,
  type StaffAccountBody,
  type StaffPlacement,
} from './types';

export const staffRoleOptions = () => workHttp.getAll('/api/staff/role-options', parseNamed);

/** A new account may need the owner's approval, and is listed nowhere until then. So the advice is to send it again. */
const addStaff = (body: StaffAccountBody) =>
  workHttp.post('/api/staff', body, {
    repeatable: true,
    advice: '可以再提交一次，同一手机号不会重复开通。',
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
