/*
 * Turns the log of a play or an order into readable lines and digs staff remarks out of it. For a
 * line, the action code picks the title and decides which fields of the untyped `detail` make up
 * the note; parts that come out false or empty are left out when joined. The remark finders search
 * the same entries, and `playRemarkError` checks a remark before it is sent.
 */
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { trimmedText, type Raw } from '@/lib/read/fields';
import { centsWithUnit } from '@/lib/work/kit/money';

import type { PlayLogEntry } from './types';

export const PLAY_LOG_ACTION_TEXT: Partial<Record<string, string>> = {
  'play.create': '新建计划',
  'play.update': '修改计划',
  'play.start': '开始',
  'play.finish': '结束',
  'play.cancel': '取消计划',
  'play.enroll': '添加报名',
  'play.sign': '签到',
  'play.transfer': '发布转让',
  'play.transfer_cancel': '取消转让',
  'play.waitlist_cancel': '取消候补',
  'play.discount': '人工优惠',
  'play.coupon': '优惠券',
  'payment.cash_submitted': '登记线下收款',
};

export interface PlayLogLine {
  title: string;
  note: string;
}

/**
 * The entry may be undefined because callers pass the result of `find` straight in.
 */
const remarkOf = (entry?: PlayLogEntry) => trimmedText(entry?.detail.remark);

/**
 * An absent amount becomes NaN and yields false, which drops the part. With 500000 cents and the
 * prefix '应收 ' it gives '应收 5,000.00元'.
 */
const amountPart = (before: string, cents: unknown) =>
  Number.isFinite(Number(cents)) && `${before}${centsWithUnit(Math.round(Number(cents)))}`;

function noteParts(action: string, detail: Raw): (string | false)[] {
  const remark = trimmedText(detail.remark) && `备注：${trimmedText(detail.remark)}`;
  const due = amountPart('应收 ', detail.cashAmount);
  const pendingRefunds = Number(detail.pendingRefunds);
  switch (action) {
    case 'play.cancel':
      return [
        remark,
        pendingRefunds > 0 && `${formatNumber(pendingRefunds)} 笔退款待处理`,
        !!detail.incomplete && '部分报名的取消 / 退款没有完成，需要重试',
      ];
    case 'play.enroll':
      return [detail.waitlist ? '名额已满，进入候补' : detail.paid ? '会员卡支付' : '待支付'];
    case 'play.sign':
      return [trimmedText(detail.text)];
    case 'play.discount':
      // An `after` of 0 means the discount was taken away, so it gets its own words instead of an
      // amount of zero.
      return [Number(detail.after) > 0 ? amountPart('优惠 ', detail.after) : '取消人工优惠', due];
    case 'play.coupon':
      return [detail.after ? '使用优惠券' : '取消优惠券', due];
    case 'payment.cash_submitted':
      return [amountPart('', detail.amount), remark];
    default:
      return [remark];
  }
}

export const playLogText = ({ action, detail }: PlayLogEntry): PlayLogLine => ({
  title: action === 'play.sign' && detail.batch ? '批量签到' : (PLAY_LOG_ACTION_TEXT[action] ?? action),
  note: joined(noteParts(action, detail), '；'),
});

/**
 * Entries without a remark are passed over, so a cancellation logged without one does not hide
 * another that has it.
 */
export const playCancelRemark = (log: readonly PlayLogEntry[]) =>
  remarkOf(log.find((entry) => entry.action === 'play.cancel' && remarkOf(entry)));

/** What the backend writes by itself when staff leave no remark. */
const SYSTEM_REMARK = /^后台(确认.*收款|取消候补)$/;

/**
 * The order of the two actions is their priority. For each, the first matching entry is read, and
 * a remark that the backend wrote itself counts as none: '后台取消候补' on the wait followed by '代付' on
 * the cash entry answers '代付'.
 */
export const playOrderRemark = (log: readonly PlayLogEntry[]) =>
  ['play.waitlist_cancel', 'payment.cash_submitted']
    .map((action) => remarkOf(log.find((entry) => entry.action === action)))
    .find((remark) => remark && !SYSTEM_REMARK.test(remark)) ?? '';

export const LONGEST_REMARK = 255;

/**
 * An empty answer means the remark is fine. Blanks around it don't count, and exactly `max`
 * characters still pass: 255 is accepted, 256 is not.
 */
export function playRemarkError(remark: string, max = LONGEST_REMARK): string {
  const { length } = remark.trim();
  if (length === 0) return '请输入备注';
  return length > max ? `备注最多 ${formatNumber(max)} 个字` : '';
}
