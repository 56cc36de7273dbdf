import { workHttp } from '@/lib/http/workClient';
import { parseNamed, record } from '@/lib/read/fields';

import {
  parseStaffSaveResult,
  parseStoreGapPreview,
  type StaffAccountBody,
  type StaffPlacement,
} from './types';

export const staffRoleOptions = () => workHttp.getAll('/api/staff/role-options', parseNamed);

/** What needs the owner's approval waits there, and does not show among the staff until then. */
const SEEN_AS_STAFF = { seenIn: '成员管理或工作审批' };

/** Without an id, a new member of staff. */
export async function configureStaff(id: number | null | undefined, body: StaffAccountBody) {
  return parseStaffSaveResult(
    record(
      await (id == null
        ? workHttp.post('/api/staff', body, SEEN_AS_STAFF)
        : workHttp.patch(`/api/staff/${id}`, body)),
    ),
  );
}

export const staffStoreGaps = async (id: number, body: StaffPlacement) =>
  parseStoreGapPreview(record(await workHttp.ask(`/api/staff/${id}/workspace-store-gaps`, body)));

export const assignStaffRole = async (id: number, roleId: number | null) =>
  parseStaffSaveResult(record(await workHttp.post(`/api/staff/${id}/role`, { roleId }, SEEN_AS_STAFF)));
