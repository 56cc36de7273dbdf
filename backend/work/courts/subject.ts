import { requireStaff } from '../../http/rights.ts';
import type { Subject } from '../../http/subject.ts';
import { storeIdsOf } from '../../core/staff.ts';
import { courtsOf } from '../../platform/booking/records.ts';

export const workCourts: Subject = {
  routes: {
    'GET /api/spaces'(call) {
      const { staff, storeIds } = requireStaff(call);
      return (call.has('stadiumId') ? storeIds : storeIdsOf(staff)).flatMap((storeId) =>
        courtsOf(storeId).map(({ id, name }, index) => ({
          id,
          name,
          status: 1,
          sequence: index + 1,
          stadiumId: storeId,
        })),
      );
    },
  },
};
