/*
 * Maps the member endpoints to relations.ts for changes and memberWire.ts for replies. Search and
 * profile are open to guests, who count as viewer 0, while following and blocking require a
 * signed-in member. That member is always the one who acts, and the id in the path is the one
 * acted upon.
 */
import { publicMembers } from '../../core/people.ts';
import { platformPage } from '../../http/paging.ts';
import { optionalMember, requireMember } from '../../http/signIn.ts';
import type { Routes } from '../../http/subject.ts';
import { memberProfileReply, memberRow } from './memberWire.ts';
import { block, followersOf, hasBlocked, toggleFollow, unblock } from './relations.ts';

export const memberRoutes: Routes = {
  // Those whom the viewer has blocked are still found: their page is the only place to undo it.
  'GET /v1/platform/community/members/search'(call) {
    const viewerId = optionalMember(call)?.id ?? 0;
    const keyword = call.text('keyword').trim().toLowerCase();
    // An empty keyword finds nobody. Members who have blocked the viewer are left out, and sorting
    // by followers comes before paging so that the order holds across pages.
    const found = publicMembers()
      .filter(
        ({ id, nickname }) =>
          keyword && nickname.toLowerCase().includes(keyword) && !hasBlocked(id, viewerId),
      )
      .toSorted((a, b) => followersOf(b.id).length - followersOf(a.id).length);
    return { items: platformPage(call, found).rows.map(({ id }) => memberRow(id, viewerId)) };
  },

  'GET /v1/platform/community/members/:id/profile': (call) =>
    memberProfileReply(call.int('id'), optionalMember(call)?.id ?? 0),

  'POST /v1/platform/community/members/:id/follow': (call) => ({
    active: toggleFollow(requireMember(call).id, call.int('id')),
  }),

  'POST /v1/platform/community/members/:id/block': (call) => block(requireMember(call).id, call.int('id')),

  'POST /v1/platform/community/members/:id/unblock': (call) =>
    unblock(requireMember(call).id, call.int('id')),
};
