/*
 * Turns member files and what hangs on them into the plain objects that are sent to the staff's
 * screens. One small identity is spread into both the picker's option and the list row, and the
 * row in turn into the detail, so a field added low down shows up in all that build on it. Nothing
 * is written here: names, card standing, points and wallet state are looked up at each call.
 */
import { isoText } from '../../core/clock.ts';
import { logOf } from '../../core/log.ts';
import { memberFiles, type MemberFile } from '../../core/memberFiles.ts';
import { members } from '../../core/people.ts';
import { staffName } from '../../core/staff.ts';
import { stores, storesOf } from '../../core/stores.ts';
import { sumOf } from '../../core/sums.ts';
import type { Acting } from '../../http/rights.ts';
import { pointsOf } from '../../platform/points/changes.ts';
import { holdsMoney } from '../../platform/wallet/rules.ts';
import { followUpsOfLead, leadsOf, type FollowUp } from '../leads/records.ts';
import { isAmong, isOthers } from './finding.ts';
import { phoneOf, profileOf, STATUS, type PhoneChange } from './records.ts';
import { BUSINESS_TYPE, memberTypeOf } from './standing.ts';

export const PHONE_CHANGE_STATUS = { pending: 1, approved: 2, refused: 3 } as const;

/**
 * The id is that of the file, not of the member behind it, and the file's name goes out as the
 * nickname.
 */
const identityOf = (file: MemberFile) => ({
  id: file.id,
  phone: phoneOf(file),
  nickname: file.name,
  realName: profileOf(file).realName,
  status: STATUS[file.state],
  stadiumId: file.storeId,
});

/**
 * An advisor may link a member who is out of their ownership and has no advisor yet. For a coach
 * looking at somebody else's member the advisorName key is left out altogether, not sent empty.
 */
export function memberOption(acting: Acting, file: MemberFile) {
  const outOfOwnership = isOthers(acting, file);
  const isAdvisor = acting.portal === 'sales';
  return {
    ...identityOf(file),
    outOfScope: !isAmong(acting.storeIds, file),
    outOfOwnership,
    canLinkCustomer: isAdvisor && outOfOwnership && file.advisorId === null,
    // Coaches are not told who looks after somebody else's member.
    ...((isAdvisor || !outOfOwnership) && { advisorName: staffName(file.advisorId) }),
  };
}

export const memberRow = (file: MemberFile) => ({
  ...identityOf(file),
  createdAt: isoText(file.createdAt),
  eduMemberType: memberTypeOf(file, BUSINESS_TYPE.edu),
  spaceMemberType: memberTypeOf(file, BUSINESS_TYPE.space),
  playMemberType: memberTypeOf(file, BUSINESS_TYPE.play),
  commonMemberType: memberTypeOf(file, BUSINESS_TYPE.common),
});

export function memberDetail(file: MemberFile) {
  // Tags and the give-up times are taken out so that the spread below does not send them. The row
  // is spread after the profile and wins where both have a key, such as realName.
  const { tagIds: _tags, givenUpAt: _givenUp, ...profile } = profileOf(file);
  const { memberId, businessId, channelId, advisorId, coachId, remark } = file;
  // Of several leads tied to this file the last in the list counts. Without one, lead is null;
  // with one that has no follow-ups, its content is undefined.
  const lead = leadsOf(businessId).findLast(({ fileId }) => fileId === file.id);
  return {
    ...profile,
    ...memberRow(file),
    avatar: members.need(memberId).avatar,
    channelId,
    advisorId,
    coachId,
    remark,
    hasWalletMoney: holdsMoney(memberId),
    integral: sumOf(storesOf(businessId), (store) => pointsOf(memberId, store.id)),
    lead: lead
      ? {
          category: lead.category,
          intention: lead.intention,
          content: followUpsOfLead(lead.id).at(0)?.content,
        }
      : null,
  };
}

/**
 * The closing entry is not in the log: it is made from the file's own creation time, so even an
 * untouched file has one line. Its id is 0 and it names no staff.
 */
export const memberLog = (file: MemberFile) => [
  ...logOf('memberFile', file.id).map(({ id, at, staffId, detail }) => ({
    id,
    createdAt: isoText(at),
    staffName: staffName(staffId),
    action: detail.text,
  })),
  { id: 0, createdAt: isoText(file.createdAt), staffName: '', action: '建立会员档案' },
];

export const memberFollow = ({ id, staffId, at, content, followType, nextFollowAt }: FollowUp) => ({
  id,
  userName: staffName(staffId),
  createdAt: isoText(at),
  content,
  followType,
  nextFollowAt,
});

/**
 * What goes out as memberId is the file's id, while the wallet is looked up by the real member id.
 * Wallet money is reported for pending changes alone; a decided one gives false without a lookup.
 */
export function phoneChangeRow({ id, fileId, oldPhone, newPhone, remark, review, ...change }: PhoneChange) {
  const file = memberFiles.need(fileId);
  return {
    id,
    status: PHONE_CHANGE_STATUS[change.state],
    memberId: fileId,
    memberName: file.name,
    memberRealName: profileOf(file).realName,
    oldPhone,
    newPhone,
    hasWalletMoney: change.state === 'pending' && holdsMoney(file.memberId),
    stadiumName: stores.get(file.storeId ?? 0)?.name,
    remark,
    appliedByName: staffName(change.appliedBy),
    createdAt: isoText(change.createdAt),
    auditRemark: review?.remark,
    reviewedByName: staffName(review?.by),
    reviewedAt: review && isoText(review.at),
  };
}
