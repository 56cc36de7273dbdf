import { refuse } from '../../core/refusal.ts';
import { platformPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Subject } from '../../http/subject.ts';
import { districts } from '../../services/location/areas.ts';
import { memberRoutes } from './memberRoutes.ts';
import { posts, reactions, toggleReaction } from './records.ts';
import { seedPosts } from './seed.ts';
import { seedMembers } from './seedMembers.ts';
import { postRow } from './wire.ts';

export const community: Subject = {
  seed() {
    seedMembers();
    seedPosts();
  },
  routes: {
    ...memberRoutes,

    'GET /v1/platform/community/favorites'(call) {
      const { id } = requireMember(call);
      const kept = reactions.where(({ kind, memberId }) => kind === 'favorite' && memberId === id);
      const { rows, page } = platformPage(call, kept.toReversed());
      return { items: rows.map(({ postId }) => postRow(posts.need(postId), id)), page };
    },

    'POST /v1/platform/community/posts/:id/like'(call) {
      const memberId = requireMember(call).id;
      return toggleReaction('like', posts.need(call.int('id')).id, memberId);
    },

    'POST /v1/user/locate'(call) {
      const member = requireMember(call);
      member.city = call.text('city').trim() || refuse('城市不能为空');
      member.province =
        call.text('province') ||
        (districts.find(({ city }) => city.name === member.city)?.province.name ?? '');
    },
  },
};
