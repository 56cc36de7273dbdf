import { now } from '../../core/clock.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { Table } from '../../core/table.ts';
import { areEstranged } from './relations.ts';

export interface Post {
  id: number;
  authorId: number;
  /** A post whose video could not be processed is `stuck`: it waits until its author withdraws it. */
  state: 'published' | 'review' | 'stuck' | 'rejected';
  title: string;
  content: string;
  /** None for a video post. */
  images: string[];
  /** Empty for a video whose author chose none: see `coverOf`. */
  cover: string;
  videoUrl: string;
  /** The cover's height over its width; 0 when unknown. */
  imageRatio: number;
  category: string;
  sportId: number;
  topics: string[];
  placeName: string;
  city: string;
  cityCode: string;
  views: number;
  writtenAt: number;
}

export interface Reaction {
  id: number;
  kind: 'like' | 'favorite';
  postId: number;
  memberId: number;
}

export interface Comment {
  id: number;
  postId: number;
  authorId: number;
  content: string;
  writtenAt: number;
}

interface Report {
  id: number;
  memberId: number;
  targetType: string;
  targetId: number;
  reason: string;
}

export const posts = new Table<Post>('帖子不存在或已删除');
const reactions = new Table<Reaction>('记录不存在');
export const comments = new Table<Comment>('评论不存在或已删除');
export const reports = new Table<Report>('举报不存在');

/** In every state. */
export const postsBy = posts.index((post) => post.authorId);
export const reactionsBy = reactions.index((reaction) => reaction.memberId);
const reactionsByPost = reactions.index((reaction) => reaction.postId);
const commentsByPost = comments.index((comment) => comment.postId);

export const isPublished = (post: Post) => post.state === 'published';

/** A guest's `viewerId` is 0. */
export const mayRead = (viewerId: number, post: Post) =>
  post.authorId === viewerId || (isPublished(post) && !areEstranged(viewerId, post.authorId));

/** A picture for every post: the file store cuts a video's first frame. */
export const coverOf = ({ cover, videoUrl }: Post) =>
  cover || `${videoUrl}?x-oss-process=video/snapshot,t_0,f_jpg,w_750,ar_auto`;

export const reactionsTo = (postId: number, kind: Reaction['kind']) =>
  reactionsByPost(postId).filter((reaction) => reaction.kind === kind);

/** Those that the viewer may read, the newest first. */
export const commentsOn = (postId: number, viewerId: number) =>
  commentsByPost(postId)
    .filter((comment) => !areEstranged(viewerId, comment.authorId))
    .reverse();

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

export function addComment(post: Post, authorId: number, content: string): Comment {
  notifyMember(post.authorId, { action: 'comment', actorId: authorId, postId: post.id, content });
  return comments.add({ postId: post.id, authorId, content, writtenAt: now() });
}

export function deletePost({ id }: Post): void {
  for (const reaction of reactionsByPost(id)) reactions.remove(reaction.id);
  for (const comment of commentsByPost(id)) comments.remove(comment.id);
  posts.remove(id);
}
