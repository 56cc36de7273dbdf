/*
 * Lets staff page through their notices, count the unread ones and mark them read, and offers a
 * lever that sends a notice by phone number. Every route resolves the account first and works from
 * that post's notices, so the request never names whose inbox is meant.
 */
import { isoText } from '../../core/clock.ts';
import { staffOf } from '../../core/staff.ts';
import { listPage } from '../../http/paging.ts';
import { requireStaffAccount } from '../../http/rights.ts';
import type { Levers, Routes } from '../../http/subject.ts';
import { inboxOf, markRead, notices, notifyStaff, unreadOf, type Notice } from '../../core/staffNotices.ts';

/**
 * `staffId` is taken out so that it is not sent. An unread notice has a null `readAt`, which is
 * passed on as null instead of being formatted.
 */
const noticeRow = ({ staffId, createdAt, readAt, ...text }: Notice) => ({
  ...text,
  createdAt: isoText(createdAt),
  readAt: readAt && isoText(readAt),
  isRead: readAt !== null,
});

export const inboxRoutes: Routes = {
  'GET /api/notifications/inbox'(call) {
    const staff = requireStaffAccount(call);
    // Any value other than `unread`, or none, gives the whole inbox.
    const all = call.text('readStatus') === 'unread' ? unreadOf(staff) : inboxOf(staff);
    return listPage(call, all, noticeRow);
  },

  'GET /api/notifications/unread-count': (call) => ({ unread: unreadOf(requireStaffAccount(call)).length }),

  'POST /api/notifications/read-all': (call) => unreadOf(requireStaffAccount(call)).forEach(markRead),

  'POST /api/notifications/:id/read'(call) {
    const staff = requireStaffAccount(call);
    // The owner is part of the lookup, so another post's notice gives a 404.
    markRead(notices.need(call.int('id'), ({ staffId }) => staffId === staff.id));
  },
};

export const inboxLevers: Levers = {
  'staff-is-notified': {
    about: 'The staff member with this `phone` gets a notice in their work inbox.',
    example: { phone: '13800000012', title: '晚班交接', content: '3 号场的灯管已报修。', path: '' },
    pull: (input) =>
      notifyStaff(staffOf({ phone: input.text('phone') }), {
        title: input.text('title'),
        content: input.text('content'),
        path: input.text('path'),
      }),
  },
};
