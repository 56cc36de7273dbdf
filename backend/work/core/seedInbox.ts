/*
 * Gives every active staff member an inbox with history: read daily reminders from earlier days
 * and unread notices from yesterday. Both kinds go through `notifyStaff` under a backdated clock,
 * and the older ones are marked read at once.
 */
import { PEOPLE, type Person } from '../../core/cast.ts';
import { backdated, momentOf, today } from '../../core/clock.ts';
import { isActive, staffMembers } from '../../core/staff.ts';
import { markRead, notifyStaff, type NoticeText } from '../../core/staffNotices.ts';

const { owner, manager, finance, operations, hr, academic, advisor, coach, configured } = PEOPLE;

// prettier-ignore
const OF_YESTERDAY: (NoticeText & { to?: Person[] })[] = [
  { title: '下月排班意向征集', content: '请在本周五前把下月不能上班的日期告诉直属上级，逾期按默认班次安排。' },
  { title: '场馆消防演练安排', content: '下周三 14:00 各门店进行消防演练，预计 40 分钟。演练期间场地照常开放，请当班同事提前告知到店会员，并确认疏散通道没有堆放器材。' },
  // These lead to a record, so they go only to those who find it there.
  { to: [operations, academic, advisor, coach, configured], title: '你的请假申请已通过', content: '你提交的 1 天年假申请已审批通过，请提前做好工作交接。', path: '/approvals?tab=mine' },
  { to: [owner], title: '付款申请待审批', content: '有一笔场地灯光改造尾款 ¥18,600.00 等待你审批。', path: '/approvals' },
  { to: [manager], title: '会员卡延期待审核', content: '有会员因出差申请将次卡延期 60 天，请及时审核。', path: '/card-ops' },
  { to: [finance], title: '退款申请待审核', content: '门店已确认一笔订场退款，请核对后处理。', path: '/finance?tab=refund' },
  { to: [hr], title: '新的招聘需求', content: '朝阳公园店申请增补 1 名教务，请及时审核。', path: '/hiring-requests' },
];

const DAYS_OF_HISTORY = 24;

/** Everyone has some unread notices of yesterday, and more than a page of read ones. */
export function seedInbox(): void {
  for (const staff of staffMembers.where(isActive)) {
    // Runs from 24 days ago down to 2, oldest first, which makes 23 reminders; yesterday is left
    // to the unread ones.
    for (let daysAgo = DAYS_OF_HISTORY; daysAgo > 1; daysAgo -= 1) {
      // Turning the parts into numbers drops leading zeros, so a date ending in 03-05 reads 3月5日.
      const [, month, day] = today(-daysAgo).split('-').map(Number);
      const text = {
        title: `${month}月${day}日工作提醒`,
        content: '下班前请确认今天的待办都已处理，未完成的事项请交接给下一班同事。',
      };
      // Sent and read inside the same backdated call, so the read time is not today's.
      backdated(momentOf(today(-daysAgo), 18 * 60), () => markRead(notifyStaff(staff, text)));
    }
    // The filter runs first, so `index` counts just the notices this person gets: 09:20, then
    // 12:45, then 16:10. Matching by phone reaches each active post of that person.
    OF_YESTERDAY.filter(({ to }) => !to || to.some(({ phone }) => phone === staff.phone)).forEach(
      ({ to, ...text }, index) => {
        backdated(momentOf(today(-1), 9 * 60 + 20 + index * 205), () => notifyStaff(staff, text));
      },
    );
  }
}
