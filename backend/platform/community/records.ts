import { notifyMember } from '../../core/memberNotices.ts';
import { Table } from '../../core/table.ts';

export interface Post {
  id: number;
  authorId: number;
  title: string;
  content: string;
  images: string[];
  /** The cover's height over its width. */
  imageRatio: number;
  category: string;
  sportId: number;
  city: string;
  writtenAt: number;
}

export interface Reaction {
  id: number;
  kind: 'like' | 'favorite';
  postId: number;
  memberId: number;
}

export const posts = new Table<Post>('帖子不存在或已删除');
export const reactions = new Table<Reaction>('记录不存在');

export const postsBy = posts.index((post) => post.authorId);
const reactionsByPost = reactions.index((reaction) => reaction.postId);

export const reactionsTo = (postId: number, kind: Reaction['kind']) =>
  reactionsByPost(postId).filter((reaction) => reaction.kind === kind);

/** Sets the member's reaction, or takes it back. Answers the new state. */
export function toggleReaction(kind: Reaction['kind'], postId: number, memberId: number) {
  const standing = reactionsTo(postId, kind).find((reaction) => reaction.memberId === memberId);
  if (standing) {
    reactions.remove(standing.id);
  } else {
    reactions.add({ kind, postId, memberId });
    notifyMember(posts.need(postId).authorId, { action: kind, actorId: memberId, postId });
  }
  return { active: !standing, count: reactionsTo(postId, kind).length };
}
