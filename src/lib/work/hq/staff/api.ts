import { sendOnce, watchList } from '@/lib/http/sendOnce';
import { workHttp } from '@/lib/http/workClient';
import { parseNamed, record } from '@/lib/read/fields';

import { getStaff } from '../api';
import {
  parseStaffSaveResult,
  parseStoreGapPreview,
  type StaffAccountBody,
  type StaffPlacement,
} from './types';

export const getStaffRoleOptions = () => workHttp.getAll('/api/staff/role-options', parseNamed);

async function addStaff(body: StaffAccountBody) {
  const findNew = await watchList(getStaff);
  return sendOnce(workHttp.post('/api/staff', body), () => findNew(({ phone }) => phone === body.phone));
}

/** Without an id, a new member of staff. */
export async function configureStaff(id: number | null | undefined, body: StaffAccountBody) {
  return parseStaffSaveResult(
    record(await (id == null ? addStaff(body) : workHttp.patch(`/api/staff/${id}`, body))),
  );
}

export const getStaffStoreGaps = async (id: number, body: StaffPlacement) =>
  parseStoreGapPreview(record(await workHttp.ask(`/api/staff/${id}/workspace-store-gaps`, body)));

export const assignStaffRole = async (id: number, roleId: number | null) =>
  parseStaffSaveResult(record(await workHttp.post(`/api/staff/${id}/role`, { roleId })));
