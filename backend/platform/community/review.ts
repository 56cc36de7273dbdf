/*
 * Takes a new post from submission to its verdict. submitPost stores it in `review`, rejects it at
 * once on a listed word, and otherwise leaves it to a timer. Either way the verdict goes through
 * decide, which sets the state and tells the author.
 */
import { now } from '../../core/clock.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { at } from '../../core/queue.ts';
import { isFalseVideo } from '../../services/upload/files.ts';
import { posts, type Post } from './records.ts';

const BANNED_WORDS = /代刷|刷单|博彩|加微信/;

export const reviewPace = { seconds: 5 };

export function decide(post: Post, state: Exclude<Post['state'], 'review'>): void {
  post.state = state;
  const name = `「${post.title || post.content.slice(0, 20)}」`;
  const news = {
    published: { title: '笔记已通过审核', content: `${name}已在发现页展示。` },
    rejected: { title: '笔记未通过审核', content: `${name}含有不适合公开的内容，可在“我的发布”撤回。` },
    stuck: { title: '视频处理失败', content: `${name}的视频无法处理，可在“我的发布”撤回后重新上传。` },
  };
  notifyMember(post.authorId, { ...news[state], link: `/post?id=${post.id}` });
}

/** Banned words are caught at once; after a while everything else passes, unless its video is none. */
export function submitPost(fields: Omit<Post, 'id' | 'state' | 'views' | 'writtenAt'>): Post {
  const post = posts.add({ ...fields, state: 'review', views: 0, writtenAt: now() });
  if (BANNED_WORDS.test([post.title, post.content, ...post.topics].join(' '))) decide(post, 'rejected');
  // The delay is read once, at submission, so a later change of reviewPace does not touch posts
  // already waiting.
  at(now() + reviewPace.seconds * 1000, () => {
    // A post that was rejected above, judged by hand or deleted in the meantime is no longer in
    // `review`, and its outcome must stand.
    if (posts.get(post.id)?.state !== 'review') return;
    decide(post, isFalseVideo(post.videoUrl) ? 'stuck' : 'published');
  });
  return post;
}
