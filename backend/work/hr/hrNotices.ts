/*
 * Lists the notices a staff member still has to answer and takes the answer, either a plain
 * confirmation or a written feedback. Title and text live in the notice, while recipient and
 * answer live in the confirmation; the two share one id. An answered confirmation drops off the
 * list, and each call works only on the caller's own.
 */
import { isoText } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { requireStaffAccount } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { notices } from '../../core/staffNotices.ts';
import { answer, confirmations, type Confirmation } from './confirmations.ts';

const FEEDBACK_MAX = 500;

function toWire({ id, category }: Confirmation) {
  const { title, content, createdAt } = notices.need(id);
  return { id, type: `hr_${category}`, title, content, createdAt: isoText(createdAt) };
}

/**
 * The owner test is part of the lookup, so someone else's id fails just like an unknown one.
 */
function ownConfirmation(call: Call): Confirmation {
  const staff = requireStaffAccount(call);
  return confirmations.need(call.int('id'), ({ staffId }) => staffId === staff.id);
}

/** What a staff member writes to HR. */
export function requireFeedback(call: Call): string {
  // Trimmed before both checks: blanks alone count as empty, and spaces at the ends do not use up
  // the limit. 500 characters pass, 501 are refused.
  const content = call.text('content').trim() || refuse('请填写反馈内容');
  return content.length > FEEDBACK_MAX ? refuse(`反馈内容最多 ${FEEDBACK_MAX} 字`) : content;
}

export const noticeRoutes: Routes = {
  'GET /api/notifications/must-confirm'(call) {
    const staff = requireStaffAccount(call);
    return confirmations.where(({ staffId, answeredAt }) => staffId === staff.id && !answeredAt).map(toWire);
  },
  'POST /api/notifications/:id/confirm': (call) => answer(ownConfirmation(call)),
  'POST /api/notifications/:id/feedback': (call) => answer(ownConfirmation(call), requireFeedback(call)),
};
