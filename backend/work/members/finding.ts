// Which members a staff member reaches.

import { dayOf } from '../../core/clock.ts';
import { filesOfBusiness, requireFile, type MemberFile } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { storeIdsOf } from '../../core/staff.ts';
import { requireRight, type Acting } from '../../http/rights.ts';
import { scopeOf } from '../../http/scope.ts';
import type { Call } from '../../http/subject.ts';
import { phoneOf, profileOf, STATUS } from './records.ts';
import { BUSINESS_TYPE, hasBoughtCard, memberTypeOf } from './standing.ts';

/**
 * Reading needs the view right alone. Which files come into reach is settled afterwards by
 * isOthers and isAmong.
 */
export const requireViewer = (call: Call) =>
  requireRight(call, 'members.view /members /member-cards /card-ops', 'member:profile:view');

/**
 * Coaches are turned away with 403 even when requireRight lets them through, so no route that
 * starts here runs for that portal.
 */
export function requireEditor(call: Call): Acting {
  const acting = requireRight(call, 'members.member_profile_edit', 'member:profile:edit');
  return acting.portal === 'coach' ? refuse('没有操作权限', 403) : acting;
}

/** Advisors and coaches reach only the members who are assigned to them. */
export function isOthers(
  { portal, staff }: Acting,
  file: Pick<MemberFile, 'advisorId' | 'coachId'>,
): boolean {
  // A file without an advisor counts as someone else's here, since null differs from the staff id.
  // Portals other than sales and coach get false for any file.
  if (portal === 'sales') return file.advisorId !== staff.id;
  return portal === 'coach' && file.coachId !== staff.id;
}

/** A member without a store is every store's. */
export const isAmong = (storeIds: number[], { storeId }: MemberFile) =>
  storeId === null ? storeIds.length > 0 : storeIds.includes(storeId);

/** A desk reads the file of another store's member too: they may play anywhere. */
export function requireReadable(acting: Acting, fileId: number): MemberFile {
  const file = requireFile(fileId, acting.business.id);
  return isOthers(acting, file) ? refuse('该会员不在您的归属范围', 403) : file;
}

/**
 * Narrower than reading: the file must pass requireReadable and also lie in the person's own
 * stores. Those come from the staff record, not from acting.storeIds, by which the lists are
 * narrowed.
 */
export function requireChangeable(acting: Acting, fileId: number): MemberFile {
  const file = requireReadable(acting, fileId);
  return isAmong(storeIdsOf(acting.staff), file) ? file : refuse('该会员不在您的门店范围', 403);
}

/**
 * Expects a keyword already in lower case. An empty one matches every file. A deleted file offers
 * an empty text for its number, so its dl_ placeholder can't be found.
 */
const matches = (file: MemberFile, keyword: string) =>
  [file.name, profileOf(file).realName, file.state === 'deleted' ? '' : phoneOf(file)].some((text) =>
    text.toLowerCase().includes(keyword),
  );

/** Their own members in any store, the newest first. */
export function searchFiles(acting: Acting, call: Call): MemberFile[] {
  const keyword = call.text('keyword').trim().toLowerCase();
  return filesOfBusiness(acting.business.id)
    .filter((file) => !isOthers(acting, file) && matches(file, keyword))
    .sort((a, b) => b.createdAt - a.createdAt || b.id - a.id);
}

export function listFiles(acting: Acting, call: Call): MemberFile[] {
  const { from, to } = scopeOf(call);
  const statuses = call.has('statuses') ? call.ints('statuses') : [STATUS.normal, STATUS.disabled];
  // A missing parameter lets every file pass. Null is compared as 0, so advisorId=0 asks for files
  // without an advisor, and advisorId=0,7 adds those of advisor 7.
  const isAsked = (name: string, id: number | null) => !call.has(name) || call.ints(name).includes(id ?? 0);
  const businessType = call.int('businessType', BUSINESS_TYPE.edu);
  // Filtering keeps the order that searchFiles gave. Both date bounds are inclusive, and an empty
  // one leaves that side open.
  return searchFiles(acting, call).filter(
    (file) =>
      isAmong(acting.storeIds, file) &&
      statuses.includes(STATUS[file.state]) &&
      isAsked('advisorId', file.advisorId) &&
      isAsked('channelId', file.channelId) &&
      isAsked('groupId', profileOf(file).groupId) &&
      (!from || dayOf(file.createdAt) >= from) &&
      (!to || dayOf(file.createdAt) <= to) &&
      (!call.has('memberType') || memberTypeOf(file, businessType) === call.int('memberType')) &&
      // Until they buy a card, an advisor's people are among the leads.
      (acting.portal !== 'sales' || hasBoughtCard(file)),
  );
}
