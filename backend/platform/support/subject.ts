import { PEOPLE } from '../../core/cast.ts';
import { staffOf } from '../../core/staff.ts';
import { Table } from '../../core/table.ts';
import { requireStaffAccount } from '../../http/rights.ts';
import type { Subject } from '../../http/subject.ts';

/** A problem that a staff member reported. */
interface Ticket {
  id: number;
  staffId: number;
  title: string;
  hasUnreadReply: boolean;
}

const tickets = new Table<Ticket>('反馈不存在');

export const support: Subject = {
  seed() {
    tickets.add({ staffId: staffOf(PEOPLE.coach).id, title: '点名后课表没有刷新', hasUnreadReply: true });
  },

  routes: {
    'GET /api/support/badge'(call) {
      const { id } = requireStaffAccount(call);
      return { unread: tickets.where((ticket) => ticket.staffId === id && ticket.hasUnreadReply).length };
    },
  },
};
