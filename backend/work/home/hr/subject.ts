import type { Subject } from '../../../http/subject.ts';
import { reaches, requireHr } from '../../hr/access.ts';
import { hiringRequests, isRecruiting } from '../../hr/hiring/records.ts';

export const hrHome: Subject = {
  routes: {
    'GET /api/workbench/hr-today'(call) {
      const { staff } = requireHr(call, 'hiring_requests', 'view');
      const open = hiringRequests.where((request) => reaches(staff, request) && isRecruiting(request));
      return { counts: { hiring: open.length } };
    },
  },
};
