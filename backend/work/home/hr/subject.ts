/*
 * Tells the HR home how many unclosed hiring requests are within the person's reach, once their
 * right to view such requests is established.
 */
import type { Subject } from '../../../http/subject.ts';
import { reaches, requireHr } from '../../hr/access.ts';
import { hiringRequests } from '../../hr/hiring/records.ts';

export const hrHome: Subject = {
  routes: {
    'GET /api/workbench/hr-today'(call) {
      const { staff } = requireHr(call, 'hiring_requests', 'view');
      const open = hiringRequests.where((request) => reaches(staff, request) && !request.closed);
      return { counts: { hiring: open.length } };
    },
  },
};
