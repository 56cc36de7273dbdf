import { PEOPLE } from '../../core/cast.ts';
import { isoText } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { staffOf } from '../../core/staff.ts';
import { requireStaffAccount } from '../../http/rights.ts';
import type { Call, Levers, Routes } from '../../http/subject.ts';
import { notices } from '../../core/staffNotices.ts';
import { answer, confirmations, type Confirmation } from './confirmations.ts';
import { codeIn } from './input.ts';
import { NOTICE_CATEGORIES, publishNotice } from './notices/publishing.ts';

const FEEDBACK_MAX = 500;

function toWire({ id, category }: Confirmation) {
  const { title, content, createdAt } = notices.need(id);
  return { id, type: `hr_${category}`, title, content, createdAt: isoText(createdAt) };
}

function ownConfirmation(call: Call): Confirmation {
  const staff = requireStaffAccount(call);
  return confirmations.need(call.int('id'), ({ staffId }) => staffId === staff.id);
}

/** What a staff member writes to HR. */
export function requireFeedback(call: Call): string {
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

export const noticeLevers: Levers = {
  'hr-sends-notice': {
    about: 'HR sends the staff member with this `phone` a notice that they must confirm.',
    example: {
      phone: PEOPLE.coach.phone,
      category: 'temporary',
      title: '本周六提前开馆',
      content: '因承办青少年比赛，本周六 7:00 开馆，请提前到岗。',
    },
    pull(input) {
      const staff = staffOf({ phone: input.text('phone') });
      const publication = {
        businessId: staff.businessId,
        category: input.has('category')
          ? codeIn(input, 'category', '通知类型', NOTICE_CATEGORIES)
          : 'business',
        title: input.text('title'),
        content: input.text('content'),
        mustConfirm: true,
        storeIds: [],
      };
      return { id: publishNotice(publication, [staff]).id };
    },
  },
};
