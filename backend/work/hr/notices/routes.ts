/*
 * Serves HR notices: picking stores and recipients, publishing, listing with read state,
 * reminding, and drafting the text. The list needs the view right, while publishing, its pickers,
 * reminders and drafts pass requirePublisher. What a viewer gets is cut down by recipientsFor, so
 * the list and the reminder work on the same people. Publishing settles the audience and reads the
 * whole text before publishNotice delivers, so a refusal on the way leaves no notice behind.
 */
import { isoText } from '../../../core/clock.ts';
import { refuse } from '../../../core/refusal.ts';
import { once } from '../../../core/requestKeys.ts';
import { isActive, staffMembers, storeIdsOf, type Staff } from '../../../core/staff.ts';
import { stores } from '../../../core/stores.ts';
import { hasRight, requirePost, requireStore, type Post } from '../../../http/rights.ts';
import type { Call, Routes } from '../../../http/subject.ts';
import { isHrStaff, reaches, requireStaffRight } from '../access.ts';
import { confirmations } from '../confirmations.ts';
import { codeIn, textIn } from '../input.ts';
import { draftNotice } from './draft.ts';
import {
  hrNotices,
  NOTICE_CATEGORIES,
  publishNotice,
  readAtOf,
  remind,
  type HrNotice,
  type Recipient,
} from './publishing.ts';

/**
 * Exactly 2,000 picked people pass and 2,001 are refused. The refusal text spells the number out,
 * so both must change together.
 */
const MOST_RECIPIENTS = 2000;

const requirePublisher = (call: Call) => requireStaffRight(call, 'hr_items', 'create');

/** The recipients within the viewer's stores. For notices about pay, HR alone sees them. */
const recipientsFor = (viewer: Staff, { businessId, category, recipients }: HrNotice) =>
  category === 'salary' && !isHrStaff(viewer)
    ? []
    : recipients.filter(({ storeId }) => reaches(viewer, { businessId, storeId }));

/**
 * A notice none of whose recipients the viewer reaches is hidden altogether, not shown with an
 * empty list.
 */
const isVisibleTo = (viewer: Staff) => (notice: HrNotice) => recipientsFor(viewer, notice).length > 0;

/**
 * Feedback is fetched with get, not need, since a notice that asks for no confirmation may have no
 * such record.
 */
function recipientRow(notice: HrNotice, recipient: Recipient) {
  const moment = readAtOf(notice, recipient);
  const readAt = moment && isoText(moment);
  const feedback = confirmations.get(recipient.inboxId)?.feedback ?? '';
  const { staffId, name } = recipient;
  // Without feedback, feedbackAt is empty like it; with some, it repeats readAt.
  return { id: staffId, name, isRead: !!readAt, readAt, feedback, feedbackAt: feedback && readAt };
}

/**
 * Staff whose storeIds is null, which stands for all stores, turn up under no single store; only a
 * notice to everyone finds them.
 */
const staffAt = (storeId: number) =>
  staffMembers.where((staff) => isActive(staff) && staff.storeIds?.includes(storeId));

/**
 * Each id has to pass requireStore, and the Set drops repeats: [3, 3, 5] gives [3, 5], so no
 * store's staff are listed twice.
 */
const storeIdsIn = (call: Call, post: Post) => [
  ...new Set(call.ints('stadiumIds').map((id) => requireStore(post, id).id)),
];

/**
 * Both conditions must hold: HR staff tied to some stores are refused, and so is someone with all
 * stores who is not HR.
 */
function everyoneFor({ staff, business }: Post): Staff[] {
  if (staff.storeIds !== null || !isHrStaff(staff)) {
    refuse('全员通知需由负责全部门店的人事或企业管理员发布', 403);
  }
  return staffMembers.where((other) => other.businessId === business.id && isActive(other));
}

/**
 * With allStaff, the store and staff ids in the call are ignored and the notice keeps an empty
 * storeIds. Otherwise everyone picked must still be active at a chosen store, as the picker may
 * have been open for a while.
 */
function audienceIn(call: Call, post: Post): { storeIds: number[]; people: Staff[] } {
  if (call.flag('allStaff')) return { storeIds: [], people: everyoneFor(post) };
  const storeIds = storeIdsIn(call, post);
  const offered = storeIds.flatMap(staffAt);
  // Someone who works at two chosen stores is in offered twice, but going by distinct ids yields
  // them once, so nobody receives two copies.
  const people = [...new Set(call.ints('staffIds'))].map(
    (id) => offered.find((staff) => staff.id === id) ?? refuse('有收件人已不在所选门店，请重新选择'),
  );
  if (people.length === 0) refuse('请选择收件人');
  if (people.length > MOST_RECIPIENTS) refuse('一次最多发给 2,000 人，请分几次发布。');
  return { storeIds, people };
}

const headingIn = (call: Call) => ({
  category: codeIn(call, 'category', '通知类型', NOTICE_CATEGORIES),
  title: textIn(call, 'title', '标题'),
});

export const publishingRoutes: Routes = {
  'GET /api/hr/campuses'(call) {
    const post = requirePost(call);
    const keys = ['hr_items.view', 'hr_lifecycle.view'];
    if (!keys.some((key) => hasRight(post, key, 'staff:staff:view'))) refuse('没有操作权限', 403);
    return storeIdsOf(post.staff).map((id) => ({ id, name: stores.need(id).name }));
  },

  'GET /api/hr/notices'(call) {
    const { staff } = requireStaffRight(call, 'hr_items', 'view');
    return hrNotices
      .where(isVisibleTo(staff))
      .sort((a, b) => b.createdAt - a.createdAt)
      .map((notice) => ({
        id: notice.id,
        category: notice.category,
        title: notice.title,
        content: notice.content,
        mustConfirm: notice.mustConfirm,
        stadiumIds: notice.storeIds,
        createdAt: isoText(notice.createdAt),
        recipients: recipientsFor(staff, notice).map((recipient) => recipientRow(notice, recipient)),
      }));
  },

  'GET /api/hr/notices/recipients': (call) =>
    storeIdsIn(call, requirePublisher(call)).flatMap((stadiumId) =>
      staffAt(stadiumId).map(({ id, name }) => ({ id, name, stadiumId })),
    ),

  'GET /api/hr/notices/everyone': (call) => ({ count: everyoneFor(requirePublisher(call)).length }),

  'POST /api/hr/notices'(call) {
    const post = requirePublisher(call);
    // The publisher's id is part of the key, so equal request keys from two people do not collide.
    return once(['notice', post.staff.id], call.text('requestKey'), () => {
      const { storeIds, people } = audienceIn(call, post);
      const publication = {
        ...headingIn(call),
        businessId: post.business.id,
        content: textIn(call, 'content', '内容'),
        mustConfirm: call.flag('mustConfirm'),
        storeIds,
      };
      return { id: publishNotice(publication, people).id };
    });
  },

  'POST /api/hr/notices/:id/remind'(call) {
    const { staff } = requirePublisher(call);
    // Visibility is part of the lookup, so a notice out of the viewer's reach is treated like an
    // unknown id.
    const notice = hrNotices.need(call.int('id'), isVisibleTo(staff));
    return remind(notice, recipientsFor(staff, notice));
  },

  'POST /api/hr/notices/draft'(call) {
    // Blank points are fine, as draftNotice then writes lines to be filled in. Nothing is stored.
    requirePublisher(call);
    const { category, title } = headingIn(call);
    return { text: draftNotice(category, title, call.text('points')) };
  },
};
