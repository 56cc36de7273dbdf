import { workHttp } from '@/lib/http/workClient';
import { record } from '@/lib/read/fields';
import { parseNamed } from '@/lib/work/core/types';

import { parseStaffRow, type StaffBody, type StaffPlacement } from './types';

export const getBusiness = () => workHttp.getOne('/api/business/me', record);

export const getStaff = (query?: { dimension?: 'advisor'; includeLeft?: '1' }) =>
  workHttp.getAll('/api/staff', parseStaffRow, query);

export const getStaffStadiumOptions = () => workHttp.getAll('/api/staff/stadium-options', parseNamed);

export const getStaffRoleOptions = () => workHttp.get('/api/staff/role-options');

/** Without an id, a new member of staff. */
export const configureStaff = (id: number | null | undefined, body: StaffBody) =>
  id == null ? workHttp.post('/api/staff', body) : workHttp.patch(`/api/staff/${id}`, body);

export const getStaffStoreGaps = (id: number, body: StaffPlacement) =>
  workHttp.post(`/api/staff/${id}/workspace-store-gaps`, body);

export const assignStaffRole = (id: number, roleId: number | null) =>
  workHttp.post(`/api/staff/${id}/role`, { roleId });
