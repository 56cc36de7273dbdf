/*
 * Prepares, checks and sends the record of one follow-up. The defaults come from the lead,
 * `validateFollow` names the first gap, and `followBody` then builds one of two bodies: a closing
 * one with a reason, or a normal one with the next time.
 */
import { firstChars } from '@/lib/format/text';
import { localDay } from '@/lib/format/time';

import { dayText, followTimestamp } from './dates';
import type { Customer } from './types';

const LONGEST_REASON = 255;

export const NO_FOLLOW_CONFIRM = {
  title: '不再跟进这条客资？',
  message:
    '没有选下次跟进时间就是「不跟进」：确定后客资会退回公海，其他销售可以认领，上面填的咨询内容会记为原因。还要继续跟进就点「取消」，再选一个日期。',
};

export interface FollowForm {
  content: string;
  category: number | null;
  intention: number | null;
  nextDate: string;
  /** The lead is given up and goes back to the public pool. */
  noFollow: boolean;
  followType: number;
}

/** A day that has come is not proposed again: the lead would stay overdue although it was followed up. */
export function followFormDefaults(lead: Customer | null | undefined, today: Date): FollowForm {
  const planned = dayText(lead?.nextFollowAt);
  // Days compare as text, year first, so '2024-05-04' > '2024-05-03' holds. A lead without a next
  // time starts as given up; no lead at all does not.
  return {
    content: lead?.lastFollowContent.trim() ?? '',
    category: lead?.category ?? null,
    intention: lead?.intention ?? null,
    nextDate: planned > localDay(today) ? planned : '',
    noFollow: lead?.nextFollowAt === null,
    followType: 1,
  };
}

export function validateFollow(form: FollowForm): string | undefined {
  if (!form.content.trim()) return '请填写咨询内容';
  if (!form.category) return '请选择客资类别';
  if (!form.intention) return '请选择客资意向度';
  // A day is needed only while the lead is kept.
  return form.noFollow || form.nextDate ? undefined : '请选择下次跟进';
}

export function followBody(form: FollowForm) {
  const { category, intention, followType } = form;
  const content = form.content.trim();
  // The closing body carries neither `followType` nor a next time.
  return form.noFollow
    ? { close: true, closeReason: firstChars(content, LONGEST_REASON), category, intention }
    : { content, followType, nextFollowAt: followTimestamp(form.nextDate), category, intention };
}

export type FollowBody = ReturnType<typeof followBody>;
