/*
 * Loads the caller's own staff profile and parses the reply.
 */
import { workHttp } from '@/lib/http/workClient';

import { parseStaffProfile } from './types';

export const staffMe = async () => parseStaffProfile(await workHttp.get('/api/staff/me'));
