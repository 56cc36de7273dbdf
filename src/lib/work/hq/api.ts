import { workHttp } from '@/lib/http/workClient';
import { parseNamed, record } from '@/lib/read/fields';

import { parseStaffRow } from './types';

export const businessMe = () => workHttp.getOne('/api/business/me', record);

export const staff = (query?: { dimension?: 'advisor'; includeLeft?: '1' }) =>
  workHttp.getAll('/api/staff', parseStaffRow, query);

export const staffStadiumOptions = () => workHttp.getAll('/api/staff/stadium-options', parseNamed);
