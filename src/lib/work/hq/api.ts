import { workHttp } from '@/lib/http/workClient';
import { parseNamed, record } from '@/lib/read/fields';

import { parseStaffRow } from './types';

export const getBusiness = () => workHttp.getOne('/api/business/me', record);

export const getStaff = (query?: { dimension?: 'advisor'; includeLeft?: '1' }) =>
  workHttp.getAll('/api/staff', parseStaffRow, query);

export const getStaffStadiumOptions = () => workHttp.getAll('/api/staff/stadium-options', parseNamed);
