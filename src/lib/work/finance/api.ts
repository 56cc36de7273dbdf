import { workHttp } from '@/lib/http/workClient';

import { parseStaffOptions } from './types';

export const financeReportsApi = {
  staffOptions: async () => parseStaffOptions(await workHttp.get('/api/finance/staff-options')),
};
