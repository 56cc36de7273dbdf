import { PEOPLE } from '../../core/cast.ts';
import { DAY, isoText, now } from '../../core/clock.ts';
import { staffOf } from '../../core/staff.ts';
import { Table } from '../../core/table.ts';
import { requireStaffAccount } from '../../http/rights.ts';
import type { Subject } from '../../http/subject.ts';
import { noticeLevers, noticeRoutes } from './hrNotices.ts';
import { seedConfirmations } from './seedConfirmations.ts';

const UNSIGNED = 1;
const SIGNED = 2;

interface StaffContract {
  id: number;
  staffId: number;
  title: string;
  createdAt: number;
  signedAt: number | null;
}

const staffContracts = new Table<StaffContract>('合同不存在');

export const hr: Subject = {
  seed() {
    seedConfirmations();
    const staffId = staffOf(PEOPLE.coach).id;
    const hiredAt = now() - 340 * DAY;
    staffContracts.add({ staffId, title: '劳动合同', createdAt: hiredAt, signedAt: hiredAt + DAY });
    staffContracts.add({ staffId, title: '劳动合同续签协议', createdAt: now() - 2 * DAY, signedAt: null });
  },

  levers: noticeLevers,

  routes: {
    ...noticeRoutes,
    'GET /api/esign/mine'(call) {
      const staff = requireStaffAccount(call);
      return staffContracts
        .where(({ staffId }) => staffId === staff.id)
        .map(({ id, title, createdAt, signedAt }) => ({
          id,
          title,
          status: signedAt ? SIGNED : UNSIGNED,
          createdAt: isoText(createdAt),
        }));
    },
  },
};
