/*
 * Fills support with four sample tickets and one complaint, going through the same functions as
 * the routes, so their checks apply here too. Steps on one ticket run from oldest to newest,
 * because entries are appended and the last one counts as its latest activity.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import { daysAgo } from '../../core/clock.ts';
import { venuePicture } from '../../core/pictures.ts';
import { staffOf } from '../../core/staff.ts';
import { fileComplaint } from './complaints.ts';
import { markSeen, moveTicket, openTicket, writeInTicket, type Report } from './tickets.ts';

const HANDLER = '客服小乐';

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

/**
 * The given fields are spread last, so they win; category, severity, platform and version
 * otherwise come from the coach's report.
 */
const memberReport = (report: Pick<Report, 'title' | 'description'> & Partial<Report>) =>
  openTicket(
    { side: 'member', id: PEOPLE.regular.id },
    { ...STALE_TIMETABLE, expected: '', steps: '', pagePath: '', ...report },
  );

/**
 * The tickets are opened in the order of the numbers in TICKET, so a new one belongs after the
 * fourth.
 */
export function seedSupport(): void {
  const timetable = daysAgo(3, () =>
    openTicket({ side: 'staff', id: staffOf(PEOPLE.coach).id }, STALE_TIMETABLE),
  );
  daysAgo(1, () =>
    writeInTicket(timetable, 'support', HANDLER, '已经复现，会在下个版本修复。在此之前下拉课表即可刷新。'),
  );

  const cover = daysAgo(4.2, () =>
    memberReport({
      title: '场馆相册里有一张图片方向不对',
      description: '场馆详情的相册里，第二张图片在我的手机上是横着的，点开大图也一样。',
      expected: '图片按正常方向显示。',
      steps: '1. 打开首页\n2. 进入场馆详情\n3. 把相册滑到第二张',
      attachments: [venuePicture(1, 0), venuePicture(1, 2)],
    }),
  );
  daysAgo(4.1, () => writeInTicket(cover, 'support', HANDLER, '收到，请问是每次打开都这样吗？'));
  daysAgo(3.2, () => writeInTicket(cover, 'reporter', PEOPLE.regular.name, '每次都是，重装以后也一样。'));
  // Ends with four entries, of which the reporter has seen two, so the resolved ticket still shows
  // him news.
  daysAgo(1.1, () => {
    writeInTicket(cover, 'support', HANDLER, '原图带了旋转信息，我们已经重新处理，麻烦再看一下。');
    moveTicket(cover, 'support', 'resolved');
  });

  daysAgo(2, () =>
    memberReport({
      title: '希望订场后能加到手机日历',
      description: '经常提前一周订场，到了那天容易忘，想让它出现在手机日历里。',
      category: 'feature',
    }),
  );

  const code = daysAgo(20, () =>
    memberReport({ title: '验证码来得很慢', description: '晚上登录时，等了两分钟才收到短信。', severity: 2 }),
  );
  // The reply must precede the closing, as a closed ticket takes no more. Marking it seen leaves
  // neither side with news.
  daysAgo(19, () => {
    writeInTicket(code, 'support', HANDLER, '当晚短信通道拥堵，现在已经恢复，抱歉让你久等。');
    moveTicket(code, 'reporter', 'closed');
    markSeen(code, 'support');
  });

  daysAgo(2, () =>
    fileComplaint({
      memberId: PEOPLE.rival.id,
      storeId: STORE.chaoyang,
      about: 'stadium',
      coachId: null,
      anonymous: false,
      content: '3 号场靠里的一盏灯一直在闪，晚上打球很晃眼，希望尽快修一下。',
      images: [],
    }),
  );
}
