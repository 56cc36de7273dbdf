import { isRefusal } from '@/lib/http/refusal';
import { workHttp } from '@/lib/http/workClient';
import { parseNamed, record } from '@/lib/read/fields';

import { parseStaffRow, type StaffRow } from './types';

export const businessMe = () => workHttp.getOne('/api/business/me', record);

export const staff = (query?: { dimension?: 'advisor'; includeLeft?: '1' }) =>
  workHttp.getAll('/api/staff', parseStaffRow, query);

/** Those in service at a post. */
export const staffInService = (baseRole: 'advisor' | 'coach') =>
  workHttp.getAll('/api/rbac/staff/by-role', parseNamed, { baseRole });

const stateMark = ({ state, enabled }: StaffRow) =>
  state === 'left' ? '（已离职）' : state === 'disabled' || !enabled ? '（已停用）' : '';

/** With those who have left, marked as such: what is still theirs has to be found. Not every post may list the staff. */
export async function allAdvisors() {
  try {
    const everybody = await staff({ dimension: 'advisor', includeLeft: '1' });
    return everybody.map((one) => ({ id: one.id, name: `${one.name || one.phone}${stateMark(one)}` }));
  } catch (error) {
    if (isRefusal(error)) return staffInService('advisor');
    throw error;
  }
}

export const staffStadiumOptions = () => workHttp.getAll('/api/staff/stadium-options', parseNamed);
