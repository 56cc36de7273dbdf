import { fileOf, filesOfBusiness, type MemberFile } from '../../core/memberFiles.ts';
import { memberByPhone, members } from '../../core/people.ts';
import { requireRight, type Acting } from '../../http/rights.ts';
import type { Call, Subject } from '../../http/subject.ts';

const STATUS = { normal: 1, disabled: 2, deleted: -1, blacklisted: -2 } as const;
const MOST_OPTIONS = 20;

/** Advisors and coaches reach only the members who are assigned to them. */
function isOthers({ portal, staff }: Acting, file: MemberFile): boolean {
  if (portal === 'sales') return file.advisorId !== staff.id;
  return portal === 'coach' && file.coachId !== staff.id;
}

const memberOption = (acting: Acting, file: MemberFile) => ({
  id: file.id,
  phone: members.need(file.memberId).phone,
  nickname: file.name,
  status: STATUS[file.state],
  stadiumId: file.storeId,
  outOfScope: file.storeId !== null && !acting.storeIds.includes(file.storeId),
  outOfOwnership: isOthers(acting, file),
  canLinkCustomer: isOthers(acting, file) && file.advisorId === null,
});

const requireViewer = (call: Call) => requireRight(call, 'members.view', 'member:profile:view');

export const workMembers: Subject = {
  routes: {
    'GET /api/members'(call) {
      const [acting, keyword] = [requireViewer(call), call.text('keyword')];
      return filesOfBusiness(acting.business.id)
        .filter((file) => file.state !== 'deleted')
        .filter((file) => file.name.includes(keyword) || members.need(file.memberId).phone.includes(keyword))
        .map((file) => memberOption(acting, file))
        .filter(({ outOfScope, outOfOwnership }) => !outOfScope && !outOfOwnership)
        .slice(0, MOST_OPTIONS);
    },

    'GET /api/members/lookup-by-phone'(call) {
      const acting = requireViewer(call);
      const member = memberByPhone(call.text('phone'));
      const file = member && fileOf(member.id, acting.business.id);
      return file && file.state !== 'deleted' ? memberOption(acting, file) : null;
    },
  },
};
