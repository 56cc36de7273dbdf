/*
 * Words for sent notices and for the picker of recipients. Whether a notice must be confirmed
 * decides between the words for confirmed and read, and readWord keeps that choice the same in the
 * title and in each person's state. Optional parts are passed to joined as false or empty text.
 */
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { humanDateTime } from '@/lib/work/kit/dates';

import { codeText, NOTICE_CATEGORY_TEXT } from '../labels';
import type { NoticeGroup } from './recipients';
import type { HrNotice, NoticeRecipient } from './types';

/**
 * The number of stores is shown from two up.
 */
export const noticeSubtitle = ({ category, stadiumIds, createdAt }: HrNotice) =>
  joined([
    codeText(NOTICE_CATEGORY_TEXT, category, '通知'),
    stadiumIds.length > 1 && `${formatNumber(stadiumIds.length)} 家门店`,
    humanDateTime(createdAt),
  ]);

const readWord = ({ mustConfirm }: HrNotice) => (mustConfirm ? '已确认' : '已读');

/**
 * Feedback is counted separately from reading, so one person can be in both numbers: 3 read of 5
 * and 1 answer gives '3 / 5' and '反馈 1'.
 */
export function receiptTitle(notice: HrNotice): string {
  const { recipients } = notice;
  const answers = recipients.filter(({ feedback }) => feedback).length;
  const read = recipients.filter(({ isRead }) => isRead).length;
  return joined([`${readWord(notice)} ${read} / ${recipients.length}`, answers > 0 && `反馈 ${answers}`]);
}

/**
 * An empty time stays empty and is not formatted as a date.
 */
const timeText = (instant: string) => instant && humanDateTime(instant);

/**
 * Feedback is tested first, so it is shown even for someone who has also read the notice.
 */
export function recipientState(notice: HrNotice, { isRead, readAt, feedback, feedbackAt }: NoticeRecipient) {
  if (feedback) return `已反馈 ${timeText(feedbackAt)}：${feedback}`;
  if (isRead) return `${readWord(notice)} ${timeText(readAt)}`;
  return notice.mustConfirm ? '未确认' : '未读';
}

/**
 * Title and message, in that order. Nothing sent is reported as already reminded today, with the
 * number still pending.
 */
export const reminderAlert = ({ sent, pending }: { sent: number; pending: number }): [string, string] =>
  sent > 0
    ? ['已再次提醒', `给还没读的 ${formatNumber(sent)} 人各发了一条提醒。`]
    : ['今天已经提醒过了', `还有 ${formatNumber(pending)} 人没读；同一个人每天最多提醒一次。`];

/**
 * A store without people gets its own sentence instead of '0 / 0'. The names follow the order of
 * `people`, not that of the ids.
 */
export function groupSubtitle({ people, picked }: NoticeGroup, recipientIds: readonly number[]): string {
  if (people.length === 0) return '这家门店暂无在职员工';
  const names = people.filter(({ id }) => recipientIds.includes(id)).map(({ name }) => name);
  return joined([`已选 ${picked} / ${formatNumber(people.length)} 人`, names.join('、')], '：');
}
