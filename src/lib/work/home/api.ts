import { workHttp } from '@/lib/http/workClient';

import { parseStaffProfile } from './types';

export const getStaffMe = async () => parseStaffProfile(await workHttp.get('/api/staff/me'));
