import { orders } from '../../core/ledger.ts';
import { members, type Member } from '../../core/people.ts';
import { stores } from '../../core/stores.ts';
import { requireRight, type Acting } from '../../http/rights.ts';
import type { Call, Subject } from '../../http/subject.ts';

const NORMAL = 1;
const MOST_OPTIONS = 20;

/** Someone is a business's member from their first order on, and belongs to the store of that order. */
function memberOption({ business, portal, storeIds }: Acting, { id, phone, nickname }: Member) {
  const first = orders.find(
    (order) => order.memberId === id && stores.get(order.storeId)?.businessId === business.id,
  );
  // Advisors and coaches reach only the members assigned to them, which nobody who came by the app is.
  const unassigned = portal === 'sales' || portal === 'coach';
  return (
    first && {
      id,
      phone,
      nickname,
      status: NORMAL,
      stadiumId: first.storeId,
      outOfScope: !storeIds.includes(first.storeId),
      outOfOwnership: unassigned,
      canLinkCustomer: unassigned,
    }
  );
}

function optionsFor(call: Call, matches: (member: Member) => boolean) {
  const acting = requireRight(call, 'members.view', 'member:profile:view');
  return members.where(matches).flatMap((member) => memberOption(acting, member) ?? []);
}

export const workMembers: Subject = {
  routes: {
    'GET /api/members'(call) {
      const keyword = call.text('keyword');
      return optionsFor(call, ({ phone, nickname }) => phone.includes(keyword) || nickname.includes(keyword))
        .filter(({ outOfScope, outOfOwnership }) => !outOfScope && !outOfOwnership)
        .slice(0, MOST_OPTIONS);
    },

    'GET /api/members/lookup-by-phone': (call) =>
      optionsFor(call, ({ phone }) => phone === call.text('phone'))[0] ?? null,
  },
};
