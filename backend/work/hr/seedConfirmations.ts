/*
 * Puts two requests to confirm before one staff member, a salary change dated two days ago at
 * 10:30 and a check-up dated yesterday at 16:05. The time of day is given in minutes, so 10:30 is
 * 10 * 60 + 30 = 630.
 */
import { PEOPLE } from '../../core/cast.ts';
import { backdated, momentOf, today } from '../../core/clock.ts';
import { staffOf } from '../../core/staff.ts';
import { askToConfirm } from './confirmations.ts';

export function seedConfirmations(): void {
  const staff = staffOf(PEOPLE.withNotices);
  backdated(momentOf(today(-2), 10 * 60 + 30), () =>
    askToConfirm(staff, 'salary', {
      title: '转正后薪资调整确认',
      content: [
        '你已通过试用期考核，自下月 1 日起按正式销售顾问定薪：',
        '1. 底薪由 4,500 元调整为 5,200 元；',
        '2. 会员卡销售提成由 3% 调整为 4%；',
        '3. 社保和公积金按新的基数缴纳。',
        '请核对以上内容，如有疑问可直接反馈给人事。',
      ].join('\n'),
    }),
  );
  backdated(momentOf(today(-1), 16 * 60 + 5), () =>
    askToConfirm(staff, 'welfare', {
      title: '年度体检安排',
      content:
        '今年的员工体检安排在下周二至周四上午，费用由公司承担。请空腹前往并带好身份证，当天排班由店长统一调整。',
    }),
  );
}
