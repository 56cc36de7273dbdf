// Notices from HR that a staff member has to confirm, or answer, before they go on working.
import { formatNumber } from '@/lib/format/number';
import { num, text, type Raw } from '@/lib/read/fields';

import { NOTICE_CATEGORY_TEXT } from './labels';

export const MUST_CONFIRM_SECONDS = 5;
export const MUST_CONFIRM_FEEDBACK_MAX = 500;

export interface MustConfirmItem {
  id: number;
  type: string;
  title: string;
  content: string;
  createdAt: string;
}

export const parseMustConfirmItem = (raw: Raw): MustConfirmItem => ({
  id: num(raw.id),
  type: text(raw.type),
  title: text(raw.title),
  content: text(raw.content),
  createdAt: text(raw.createdAt),
});

/**
 * Notice types carry the prefix hr_ before the category, so 'hr_salary' finds the label of salary.
 */
const TYPE_LABELS = new Map(Object.entries(NOTICE_CATEGORY_TEXT).map(([key, label]) => [`hr_${key}`, label]));

/**
 * A missing or unlisted type gets the general word for a notice.
 */
export const mustConfirmTypeLabel = (type = '') => TYPE_LABELS.get(type) ?? '通知';

/** `index` counts from 1, and is 0 once nothing is left. */
export function mustConfirmQueue(rows: readonly MustConfirmItem[], handledIds: readonly number[]) {
  // The order of the rows is kept, so the first one not yet handled is next. Handled ids that are
  // not among the rows change nothing.
  const open = rows.filter(({ id }) => !handledIds.includes(id));
  const current = open[0] ?? null;
  // With 3 rows and 1 handled, 2 are open and the index is 3 - 2 + 1 = 2. The total keeps counting
  // the handled rows.
  return { current, index: current ? rows.length - open.length + 1 : 0, total: rows.length };
}

/**
 * A single notice needs no position, so it gives an empty text.
 */
export const mustConfirmQueueLabel = (index: number, total: number) =>
  total > 1 && index > 0 ? `第 ${index} / ${formatNumber(total)} 条` : '';

/**
 * Both times are in milliseconds. Rounding up keeps the button waiting for the full time: 4200 ms
 * after showing, 0.8 s counts as 1, and 0 comes at 5000 ms.
 */
export const mustConfirmSecondsLeft = (shownAt: number, now: number, seconds = MUST_CONFIRM_SECONDS) =>
  Math.max(0, Math.ceil((shownAt + seconds * 1000 - now) / 1000));

export const mustConfirmButtonLabel = (secondsLeft: number) =>
  secondsLeft > 0 ? `请先阅读（${secondsLeft} 秒）` : '我已阅读并确认无误';

export function mustConfirmFeedbackError(feedback: string): string {
  // Spaces at the ends do not count. 500 characters pass and 501 do not; an empty result means
  // that the feedback can be sent.
  const { length } = feedback.trim();
  if (length === 0) return '请写下你的问题';
  return length > MUST_CONFIRM_FEEDBACK_MAX ? `最多 ${MUST_CONFIRM_FEEDBACK_MAX} 字，现在 ${length} 字` : '';
}
