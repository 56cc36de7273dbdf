import { PEOPLE } from '../../core/cast.ts';
import { daysAgo } from '../../core/clock.ts';
import { staffOf } from '../../core/staff.ts';
import { requireStaffAccount } from '../../http/rights.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Subject } from '../../http/subject.ts';
import { answerTicket, hasNews, openTicket, ticketsOf, type Report, type Reporter } from './tickets.ts';

const STALE_TIMETABLE: Report = {
  title: '点名后课表没有刷新',
  description: '给晚上的进阶班点完名，回到课表还是显示未点到，重新进入才会更新。',
  expected: '点名后课表立即显示已签到的人数。',
  steps: '打开教学计划，进入一节课点名，再返回课表。',
  category: 'bug',
  severity: 1,
  attachments: [],
  pagePath: '/work/coach',
  platform: 'android',
  appVersion: '1.0.0',
};

const badgeOf = (reporter: Reporter) => ({ unread: ticketsOf(reporter).filter(hasNews).length });

export const support: Subject = {
  seed() {
    const ticket = daysAgo(3, () =>
      openTicket({ side: 'staff', id: staffOf(PEOPLE.coach).id }, STALE_TIMETABLE),
    );
    daysAgo(1, () =>
      answerTicket(ticket, '客服小乐', '已经复现，会在下个版本修复。在此之前下拉课表即可刷新。'),
    );
  },

  // One service with two faces, so the staff's routes stand here too.
  routes: {
    'GET /v1/platform/support/unread': (call) => badgeOf({ side: 'member', id: requireMember(call).id }),
    'GET /api/support/badge': (call) => badgeOf({ side: 'staff', id: requireStaffAccount(call).id }),
  },
};
