/*
 * Serves the candidates over HTTP: listing, detail, registration, follow-ups, profile changes,
 * offer letters and attachments. Each handler written out here checks the recruitment right first,
 * and those for a single candidate do so through candidateOf, which also tests reach. Input is
 * read and checked here, while the rules for registering and moving a candidate live in
 * registerCandidate and followUp.
 */
import { isoText } from '../../../core/clock.ts';
import { yuanWithUnit } from '../../../core/money.ts';
import { refuse } from '../../../core/refusal.ts';
import { businesses, stores } from '../../../core/stores.ts';
import type { Call, Routes } from '../../../http/subject.ts';
import { addEvent, eventWire } from '../../approvals/events.ts';
import { reaches, requireHr, type HrAction } from '../access.ts';
import { attachmentRoutes } from '../attachments.ts';
import { codeIn, hasKeyword, hasStatus, hrPage, noteIn, storeIn, textIn } from '../input.ts';
import { followUp, registerCandidate } from './following.ts';
import { candidates, SOURCES, STAGE_NAMES, type Candidate, type Offer } from './records.ts';
import { recruitmentIn } from './recruitmentInput.ts';

const candidateRow = ({ id, storeId, name, stage, position, source, appliedAt }: Candidate) => ({
  id,
  stadiumId: storeId,
  name,
  stage,
  position,
  source,
  appliedAt: isoText(appliedAt),
});

/**
 * Hands the reach test to the lookup, so knowing an id is not enough to open a candidate of a
 * store outside the caller's reach.
 */
function candidateOf(call: Call, action: HrAction) {
  const { staff } = requireHr(call, 'hr_recruitment', action);
  return { staff, candidate: candidates.need(call.int('id'), (candidate) => reaches(staff, candidate)) };
}

/**
 * Passes on the candidate's own arrays, not copies, so whatever is added to them lands on the
 * candidate.
 */
function filesOf(call: Call, action: HrAction) {
  const { staff, candidate } = candidateOf(call, action);
  return { staff, files: candidate.files, events: candidate.events };
}

function isAskedFor(
  call: Call,
  { storeId, name, phone, position, source, stage, profile }: Candidate,
): boolean {
  // A filter that was not sent lets everyone through. Values within one filter are alternatives,
  // while the filters together must all match. Numbers are compared as text, so store 12 matches
  // '12'.
  const among = (key: string, value: string | number) =>
    !call.has(key) || call.list(key).includes(String(value));
  // Without the archive filter, archived and active candidates are listed together.
  return (
    hasStatus(call, stage) &&
    among('position', position) &&
    among('source', source) &&
    among('stadiumId', storeId) &&
    among('archive', profile.archived ? 'archived' : 'active') &&
    hasKeyword(call, name, phone, position, source, ...profile.tags)
  );
}

/**
 * The filter drops the line for terms when the offer has none, so no blank line is left in the
 * letter.
 */
const offerLetter = ({ name, businessId, storeId }: Candidate, offer: Offer) =>
  [
    `${businesses.need(businessId).name} 录用通知`,
    `${name}，你好：`,
    `很高兴邀请你加入${stores.need(storeId).name}，担任${offer.position}。`,
    `税前月薪：${yuanWithUnit(offer.monthlySalary)}`,
    `预计入职：${offer.expectedStart}`,
    offer.terms && `补充条款：${offer.terms}`,
    `发出日期：${offer.sentAt.slice(0, 10)}`,
  ]
    .filter(Boolean)
    .join('\n');

export const candidateRoutes: Routes = {
  'GET /api/hr/recruit-sources'(call) {
    requireHr(call, 'hr_recruitment', 'view');
    return SOURCES;
  },

  'GET /api/hr/candidates/page'(call) {
    const { staff } = requireHr(call, 'hr_recruitment', 'view');
    // Reach applies before any filter, so filters can only narrow what the caller may see.
    const found = candidates.where((candidate) => reaches(staff, candidate) && isAskedFor(call, candidate));
    return hrPage(
      call,
      found.toSorted((a, b) => b.appliedAt - a.appliedAt),
      candidateRow,
    );
  },

  'GET /api/hr/candidates/:id/detail'(call) {
    const { candidate } = candidateOf(call, 'view');
    // businessId, reached and files are left out of the answer, and the referral is split into its
    // code and the referrer's id.
    const { phone, resume, referral, profile, hiringRequestId, staffId, events } = candidate;
    return {
      ...candidateRow(candidate),
      phone,
      resume,
      profile,
      hiringRequestId,
      staffId,
      referralCode: referral?.code,
      referrerId: referral?.staffId,
      events: events.map(eventWire),
    };
  },

  'POST /api/hr/candidates'(call) {
    const post = requireHr(call, 'hr_recruitment', 'create');
    // The business comes from the caller's post, never from the request. A hiringRequestId of 0
    // becomes null, which checkVacancy takes as not linked.
    const candidate = registerCandidate(post.staff, {
      businessId: post.business.id,
      storeId: storeIn(call, post).id,
      name: textIn(call, 'name', '姓名'),
      phone: call.text('phone').trim(),
      position: textIn(call, 'position', '应聘岗位'),
      source: call.text('source').trim(),
      resume: call.text('resume').trim(),
      hiringRequestId: call.int('hiringRequestId') || null,
      referralCode: call.text('referralCode'),
    });
    return { id: candidate.id };
  },

  'POST /api/hr/candidates/:id/events'(call) {
    const { staff, candidate } = candidateOf(call, 'edit');
    // The arguments are read before followUp starts, so invalid input is refused before anything
    // changes. staffId is passed on for any stage, but followUp uses it only for a hire.
    followUp(candidate, staff, {
      note: noteIn(call),
      stage: call.has('stage') ? codeIn(call, 'stage', '跟进阶段', STAGE_NAMES) : undefined,
      staffId: call.int('staffId'),
      recruitment: call.has('recruitment') ? recruitmentIn(call.record('recruitment'), staff) : undefined,
    });
  },

  'PATCH /api/hr/candidates/:id/profile'(call) {
    const { staff, candidate } = candidateOf(call, 'edit');
    // Read before the profile is touched, so a refused reason leaves it unchanged.
    const note = textIn(call, 'note', '修改原因');
    const profile = call.record('profile');
    // Replaces the whole profile rather than merging, so nothing of the old one carries over.
    candidate.profile = {
      education: profile.text('education').trim(),
      experience: profile.text('experience').trim(),
      tags: profile.list('tags').map(String),
      archived: profile.flag('archived'),
    };
    addEvent(candidate.events, staff.id, 'profile', `修改人才档案：${note}`);
  },

  'GET /api/hr/candidates/:id/offer-document'(call) {
    const { candidate } = candidateOf(call, 'export');
    // The version is a position among all events, not a count of offers: an offer stored as event
    // 6 is version 6. Without a version the index is -1, which finds nothing and ends in 404, as
    // does the position of an event without an offer.
    const offer =
      candidate.events[call.int('version', -1)]?.recruitment?.offer ?? refuse('Offer 记录不存在', 404);
    return { text: offerLetter(candidate, offer) };
  },

  ...attachmentRoutes(
    '/api/hr/candidates',
    (call) => filesOf(call, 'view'),
    (call) => filesOf(call, 'edit'),
  ),
};
