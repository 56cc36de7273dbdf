/*
 * Serves the complaints to staff and lets handlers reply to them, mark them and correct replies.
 * Each request first establishes the acting post, and `reaches` then narrows the complaints to
 * that post's stores and, for coaches and advisors, to those about themselves. Replies pass
 * through `replyIn` before anything is stored, and `addStep` writes the step and the status
 * together. The member is notified of a new reply or a changed text, but not of a bare marking.
 */
import { isoText } from '../../core/clock.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { refuse } from '../../core/refusal.ts';
import { staffMembers, storeIdsOf } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { requireRight, requireStaff, type Acting } from '../../http/rights.ts';
import type { Call, Subject } from '../../http/subject.ts';
import {
  complaints,
  complaintsAbout,
  complaintSteps,
  stepsOf,
  type Complaint,
} from '../../platform/support/complaints.ts';
import { authorToWire, isByWhomAsked, writtenScopeOf } from '../coaching/authors.ts';
import { addStep, STATUS_NAMES } from './handling.ts';
import { seed } from './seed.ts';

const LONGEST_REPLY = 1000;
const MOST_PICTURES = 5;

/** Coaches and advisors read what is about themselves, without a right. */
function requireReader(call: Call): Acting {
  // The coach and sales portals skip the right check here, so `reaches` has to do the narrowing
  // for them.
  const acting = requireStaff(call);
  return acting.portal === 'coach' || acting.portal === 'sales'
    ? acting
    : requireRight(call, '/crm-ops', 'crm:customer:view');
}

const requireHandler = (call: Call) => requireRight(call, 'complaints.edit', 'crm:complaint:edit');

/**
 * The store must match in every case. After that a coach needs `coachId` to be their own, sales
 * needs the same of `advisorId`, and other portals see all complaints of their stores.
 */
function reaches({ portal, staff }: Acting, { storeId, coachId, advisorId }: Complaint): boolean {
  if (!storeIdsOf(staff).includes(storeId)) return false;
  return portal === 'coach' ? coachId === staff.id : portal !== 'sales' || advisorId === staff.id;
}

/**
 * The condition is part of the lookup, so a complaint out of reach is refused just like one that
 * does not exist.
 */
const requireComplaint = (acting: Acting, call: Call) =>
  complaints.need(call.int('id'), (complaint) => reaches(acting, complaint));

/**
 * A null or missing id is looked up as 0; if no one is found the name is undefined.
 */
const nameOf = (staffId?: number | null) => staffMembers.get(staffId ?? 0)?.name;

/**
 * The handler shown is whoever took the latest step, and is undefined while there are no steps.
 */
const complaintToWire = (acting: Acting, complaint: Complaint, inDetail = false) => ({
  id: complaint.id,
  type: complaint.about,
  stadiumId: complaint.storeId,
  stadiumName: stores.need(complaint.storeId).name,
  coachId: complaint.coachId,
  coachName: nameOf(complaint.coachId),
  advisorId: complaint.advisorId,
  advisorName: nameOf(complaint.advisorId),
  ...authorToWire(acting, complaint, inDetail),
  content: complaint.content,
  imgs: complaint.images,
  status: complaint.status,
  handlerName: nameOf(stepsOf(complaint.id).at(-1)?.staffId),
  createdAt: isoText(complaint.createdAt),
});

function replyIn(call: Call) {
  // Trimmed first, so spaces alone count as empty and do not add to the length.
  const content = call.text('content').trim();
  const images = call.list('imgs').map(String);
  if (!content) refuse('请填写回复内容');
  // Exactly 1000 characters still pass; 1001 are refused.
  if (content.length > LONGEST_REPLY) refuse(`回复不能超过 ${LONGEST_REPLY} 字`);
  if (images.length > MOST_PICTURES) refuse(`最多上传 ${MOST_PICTURES} 张图片`);
  return { content, images };
}

export const workComplaints: Subject = {
  seed,
  routes: {
    'GET /api/crm/complaints'(call) {
      const acting = requireReader(call);
      const { storeIds, covers } = writtenScopeOf(call);
      return storeIds
        .flatMap(complaintsAbout)
        .filter((complaint) => covers(complaint.storeId, complaint.createdAt) && reaches(acting, complaint))
        .filter((complaint) =>
          isByWhomAsked(acting, complaint, call.text('phone') || call.text('memberName')),
        )
        .sort((a, b) => b.createdAt - a.createdAt)
        .map((complaint) => complaintToWire(acting, complaint));
    },

    'GET /api/crm/complaints/:id'(call) {
      const acting = requireReader(call);
      const complaint = requireComplaint(acting, call);
      return {
        ...complaintToWire(acting, complaint, true),
        processes: stepsOf(complaint.id).map(({ id, staffId, action, content, images, createdAt }) => ({
          id,
          userName: nameOf(staffId),
          action,
          content,
          imgs: images,
          createdAt: isoText(createdAt),
        })),
      };
    },

    'POST /api/crm/complaints/:id/process'(call) {
      const acting = requireHandler(call);
      const complaint = requireComplaint(acting, call);
      // The name table doubles as the list of valid statuses: 1 to 4 pass, 0 or 5 finds no name
      // and is refused.
      const status = STATUS_NAMES[call.int('status')] ? call.int('status') : refuse('状态不正确');
      // Any other action counts as a marking, and content sent with it is ignored.
      const reply = call.text('action') === '回复' ? replyIn(call) : undefined;
      // Marking the current status again leaves no step. A reply is stored even when the status
      // stays the same.
      if (!reply && status === complaint.status) return;
      addStep(complaint, acting.staff.id, status, reply);
      if (reply) notifyMember(complaint.memberId, { title: '你的投诉建议有了回复', content: reply.content });
    },

    'PATCH /api/crm/complaints/:id/processes/:stepId'(call) {
      const complaint = requireComplaint(requireHandler(call), call);
      // The step must belong to this complaint and have content, which keeps markings from being
      // turned into replies.
      const step = complaintSteps.need(
        call.int('stepId'),
        ({ complaintId, content }) => complaintId === complaint.id && !!content,
      );
      const { content, images } = replyIn(call);
      // Compared before the update, which overwrites the old text. A change of pictures alone
      // sends no notice.
      if (content !== step.content) {
        notifyMember(complaint.memberId, { title: '门店修改了给你的回复', content });
      }
      // `imgs` left out keeps the stored pictures, while an empty list clears them.
      complaintSteps.update(step, { content, ...(call.has('imgs') && { images }) });
    },
  },
};
