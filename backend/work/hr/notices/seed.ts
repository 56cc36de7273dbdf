/*
 * Plants two past notices for one store: a salary notice to one person and a welfare notice to
 * three, two of whom confirm it. Both go through publishNotice and answer, so inbox entries and
 * confirmations arise as they do in use.
 */
import { BUSINESS, PEOPLE, STORE } from '../../../core/cast.ts';
import { backdated, momentOf, today } from '../../../core/clock.ts';
import { staffOf } from '../../../core/staff.ts';
import { COACH } from '../../../services/workSession/cast.ts';
import { HR_NOTICE } from '../cast.ts';
import { answer, confirmations } from '../confirmations.ts';
import { publishNotice } from './publishing.ts';

/**
 * Matched to recipients by position; whoever comes after the end of the list stays unconfirmed.
 */
const ANSWERS = ['', '下周二上午有课，想改到周四。'];

export function seedNotices(): void {
  const staff = staffOf(PEOPLE.withNotices);
  const toWangjing = { businessId: BUSINESS.chenguang, storeIds: [STORE.wangjing], mustConfirm: true };
  // The time is given in minutes of the day: 10 * 60 + 30 is 10:30.
  backdated(momentOf(today(-2), 10 * 60 + 30), () =>
    publishNotice(
      {
        ...toWangjing,
        id: HR_NOTICE.salary,
        category: 'salary',
        title: '转正后薪资调整确认',
        content: [
          '你已通过试用期考核，自下月 1 日起按正式销售顾问定薪：',
          '1. 底薪由 4,500 元调整为 5,200 元；',
          '2. 会员卡销售提成由 3% 调整为 4%；',
          '3. 社保和公积金按新的基数缴纳。',
          '请核对以上内容，如有疑问可直接反馈给人事。',
        ].join('\n'),
      },
      [staff],
    ),
  );
  const { recipients } = backdated(momentOf(today(-1), 16 * 60 + 5), () =>
    publishNotice(
      {
        ...toWangjing,
        id: HR_NOTICE.checkUp,
        category: 'welfare',
        title: '年度体检安排',
        content:
          '今年的员工体检安排在下周二至周四上午，费用由公司承担。请空腹前往并带好身份证，当天排班由店长统一调整。',
      },
      [staffOf(COACH.su), staffOf(COACH.fang), staff],
    ),
  );
  recipients.slice(0, ANSWERS.length).forEach(({ inboxId }, index) => {
    // The answers fall at 17:00 and 17:42, after the notice went out at 16:05.
    backdated(momentOf(today(-1), 17 * 60 + index * 42), () =>
      answer(confirmations.need(inboxId), ANSWERS[index]),
    );
  });
}
