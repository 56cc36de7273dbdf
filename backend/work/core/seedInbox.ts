import { backdated, momentOf, today } from '../../core/clock.ts';
import { isActive, staffMembers, type Role } from '../../core/staff.ts';
import { markRead, notifyStaff, type NoticeText } from '../../core/staffNotices.ts';

// prettier-ignore
const FOR_EVERYONE: NoticeText[] = [
  { title: '你的请假申请已通过', content: '你提交的 1 天年假申请已审批通过，请提前做好工作交接。', path: '/approvals?tab=mine' },
  { title: '场馆消防演练安排', content: '下周三 14:00 各门店进行消防演练，预计 40 分钟。演练期间场地照常开放，请当班同事提前告知到店会员，并确认疏散通道没有堆放器材。' },
];

// prettier-ignore
const FOR_ROLE: Partial<Record<Role, NoticeText>> = {
  owner: { title: '付款申请待审批', content: '有一笔场地灯光改造尾款 ¥18,600.00 等待你审批。', path: '/approvals' },
  manager: { title: '会员卡延期待审核', content: '有会员因伤申请将次卡延期 30 天，请及时审核。', path: '/card-ops' },
  finance: { title: '退款申请待审核', content: '门店已确认一笔订场退款，请核对后处理。', path: '/finance?tab=refund' },
  hr: { title: '新的招聘需求', content: '门店申请增补 1 名青少年网球教练，希望下月到岗。', path: '/hiring-requests' },
};

const DAYS_OF_HISTORY = 24;

/** Everyone has some unread notices of yesterday, and more than a page of read ones. */
export function seedInbox(): void {
  for (const staff of staffMembers.where(isActive)) {
    for (let daysAgo = DAYS_OF_HISTORY; daysAgo > 1; daysAgo -= 1) {
      const [, month, day] = today(-daysAgo).split('-').map(Number);
      const text = {
        title: `${month}月${day}日工作提醒`,
        content: '下班前请确认今天的待办都已处理，未完成的事项请交接给下一班同事。',
      };
      backdated(momentOf(today(-daysAgo), 18 * 60), () => markRead(notifyStaff(staff, text)));
    }
    [...FOR_EVERYONE, FOR_ROLE[staff.role]].forEach((text, index) => {
      if (text) backdated(momentOf(today(-1), 9 * 60 + 20 + index * 205), () => notifyStaff(staff, text));
    });
  }
}
