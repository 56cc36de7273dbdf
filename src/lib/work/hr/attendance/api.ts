import { workHttp } from '@/lib/http/workClient';
import { seenOn } from '@/lib/work/core/seenOn';

import type { HandlingBody } from './rules';
import { parseAttendanceRow } from './types';

export const attendanceApi = {
  month: (period: string) => workHttp.getAll('/api/hr/attendance', parseAttendanceRow, { period }),
  handle: (id: number, body: HandlingBody) =>
    workHttp.post(`/api/hr/attendance/${id}`, body, { ...seenOn('hr-attendance'), about: body.action }),
};
