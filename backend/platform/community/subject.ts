/*
 * Joins the parts of the community into one subject: its sample data, its routes, the preview of a
 * shared post and two levers that steer the review from outside. Loading the module registers the
 * preview, while the seeding waits for a call to seed.
 */
import { refuse } from '../../core/refusal.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Subject } from '../../http/subject.ts';
import { districts } from '../../services/location/areas.ts';
import { previewShared } from '../share/pages.ts';
import { POST } from './cast.ts';
import { memberRoutes } from './memberRoutes.ts';
import { coverOf, isPublished, posts } from './records.ts';
import { decide, reviewPace } from './review.ts';
import { postRoutes } from './routes.ts';
import { seedPosts } from './seed.ts';
import { seedMembers } from './seedMembers.ts';
import { seedTalents } from './seedTalents.ts';
import { talentRoutes } from './talents.ts';

const VERDICTS = ['published', 'rejected', 'stuck'] as const;

previewShared('community-post', (id) => {
  const post = posts.get(Number(id));
  // An unpublished post gets no preview, so a shared link does not give away its text.
  if (!post || !isPublished(post)) return undefined;
  return { title: post.title || '运动笔记', description: post.content, cover: coverOf(post) };
});

export const community: Subject = {
  seed() {
    // Members come first, because the likes of a seeded post depend on whether its author is
    // certified.
    seedMembers();
    seedPosts();
    seedTalents();
  },
  routes: {
    ...memberRoutes,
    ...postRoutes,
    ...talentRoutes,

    'POST /v1/user/locate'(call) {
      const member = requireMember(call);
      // An empty city is refused before the assignment, so the old one stays. The province below
      // is looked up by this new value when the call names none.
      member.city = call.text('city').trim() || refuse('城市不能为空');
      member.province =
        call.text('province') ||
        (districts.find(({ city }) => city.name === member.city)?.province.name ?? '');
    },
  },
  levers: {
    'post-review-takes': {
      about: 'New posts pass their review after so many `seconds`.',
      example: { seconds: 600 },
      pull(input) {
        // Applies to posts submitted from now on; timers already running keep their delay.
        reviewPace.seconds = input.number('seconds');
      },
    },
    'post-is-reviewed': {
      about:
        'The post `postId`, or the newest one, ends up in `state`: published, rejected, or stuck on its video.',
      example: { postId: POST.own, state: 'rejected' },
      pull(input) {
        // Finding the verdict in the list narrows the text to a type that decide accepts, and it
        // keeps `review` from being set by hand.
        const state = VERDICTS.find((verdict) => verdict === input.text('state')) ?? refuse('未知的审核结果');
        // A postId of 0 selects the last post in the table. decide does not look at the current
        // state, so a verdict can be replaced, and a timer still running then leaves it alone.
        decide(posts.need(input.int('postId') || (posts.all().at(-1)?.id ?? 0)), state);
      },
    },
  },
};
