import { workHttp } from '@/lib/http/workClient';
import { parseNamed, record } from '@/lib/read/fields';

import {
  parseStaffSaveResult,
  parseStoreGapPreview,
  type StaffAccountBody,
  type StaffPlacement,
} from './types';

export const getStaffRoleOptions = () => workHttp.getAll('/api/staff/role-options', parseNamed);

/** Without an id, a new member of staff. */
export async function configureStaff(id: number | null | undefined, body: StaffAccountBody) {
  const request = id == null ? workHttp.post('/api/staff', body) : workHttp.patch(`/api/staff/${id}`, body);
  return parseStaffSaveResult(record(await request));
}

export const getStaffStoreGaps = async (id: number, body: StaffPlacement) =>
  parseStoreGapPreview(record(await workHttp.post(`/api/staff/${id}/workspace-store-gaps`, body)));

export const assignStaffRole = async (id: number, roleId: number | null) =>
  parseStaffSaveResult(record(await workHttp.post(`/api/staff/${id}/role`, { roleId })));
