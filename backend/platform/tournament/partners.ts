// The board on which players look for a partner.

import { dateTimeText, now } from '../../core/clock.ts';
import { members, onAccountClosed } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { Table } from '../../core/table.ts';
import { optionalMember, requireMember } from '../../http/signIn.ts';
import type { Routes } from '../../http/subject.ts';
import { countView, tournaments, viewCountOf } from './records.ts';
import { mentions } from './search.ts';

/**
 * With views and viewerIds it has the shape that countView and viewCountOf take, so posts and
 * tournaments are counted by the same rule.
 */
interface PartnerPost {
  id: number;
  tournamentId: number;
  authorId: number;
  title: string;
  content: string;
  cover: string;
  contactWx: string;
  views: number;
  viewerIds: Set<number>;
  createdAt: number;
}

export const partnerPosts = new Table<PartnerPost>('帖子不存在');

const postsOf = partnerPosts.index((post) => post.tournamentId);

// postToWire needs the member record of the author for each post it shows, so posts are removed
// together with the account.
onAccountClosed((memberId) => {
  for (const { id } of partnerPosts.where(({ authorId }) => authorId === memberId)) partnerPosts.remove(id);
});

/**
 * A guest has no readerId, which makes is_mine false on each post.
 */
function postToWire(post: PartnerPost, readerId?: number) {
  const { id, nickname, avatar, gender } = members.need(post.authorId);
  return {
    post_id: post.id,
    title: post.title,
    content: post.content,
    cover_image: post.cover,
    contact_wx: post.contactWx,
    view_count: viewCountOf(post),
    author: { member_id: id, nickname, avatar, gender },
    is_mine: id === readerId,
    created_at: dateTimeText(post.createdAt),
  };
}

export const partnerRoutes: Routes = {
  'GET /v1/platform/tournament/:id/partners'(call) {
    const readerId = optionalMember(call)?.id;
    // filter returns a new array, so the in-place sort leaves the array that postsOf returned in
    // its order. An empty keyword keeps all posts.
    const posts = postsOf(tournaments.need(call.int('id')).id)
      .filter(({ title, content }) => mentions(call.text('keyword'), title, content))
      .sort((a, b) => b.createdAt - a.createdAt);
    // Listing a post counts as viewing it, except for its author. Counting comes before the
    // conversion, so the figures sent include this reader: 11 guest views and 2 members make 13.
    for (const post of posts) if (post.authorId !== readerId) countView(post, readerId);
    return { items: posts.map((post) => postToWire(post, readerId)) };
  },
  'POST /v1/platform/tournament/:id/partners'(call) {
    const authorId = requireMember(call).id;
    // The tournament and the title are checked while the argument is being built, so a refusal
    // leaves no half-made post.
    const post = partnerPosts.add({
      tournamentId: tournaments.need(call.int('id')).id,
      authorId,
      title: call.text('title').trim() || refuse('请填写标题'),
      content: call.text('content'),
      cover: call.text('cover_image'),
      contactWx: call.text('contact_wx'),
      views: 0,
      viewerIds: new Set(),
      createdAt: now(),
    });
    return postToWire(post, authorId);
  },
  'POST /v1/platform/tournament/partners/:id/delete'(call) {
    const member = requireMember(call);
    // The condition ties the lookup to the author; a post by somebody else does not satisfy it.
    partnerPosts.remove(partnerPosts.need(call.int('id'), ({ authorId }) => authorId === member.id).id);
  },
};
