/*
 * Answers the HTTP calls on posts: the feed, other lists, single posts, publishing, reactions,
 * comments and reports. A handler first settles who is calling, through viewerOf where signing in
 * is optional and requireMember where it is not, and then hands a checked post or note to the
 * records or to submitPost. Lists end in postPage, which builds rows just for the page that was
 * asked for. A refusal ends the handler on the spot, so the checks can stand as plain statements.
 */
import { members } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { platformPage } from '../../http/paging.ts';
import { optionalMember, requireMember } from '../../http/signIn.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { compose } from './compose.ts';
import { feedFor } from './feed.ts';
import {
  addComment,
  comments,
  commentsOn,
  deletePost,
  isPublished,
  mayRead,
  posts,
  postsBy,
  reactionsBy,
  reports,
  toggleReaction,
  type Post,
  type Reaction,
} from './records.ts';
import { submitPost } from './review.ts';
import { commentRow, postRow, progressReply, statusOf } from './wire.ts';

/**
 * A caller who is not signed in counts as member 0, so the code behind it gets a number either
 * way.
 */
const viewerOf = (call: Call) => optionalMember(call)?.id ?? 0;

function postPage(call: Call, all: Post[]) {
  const viewerId = viewerOf(call);
  const { rows, page } = platformPage(call, all);
  return { items: rows.map((post) => postRow(post, viewerId)), page };
}

function ownPost(call: Call): Post {
  const { id } = requireMember(call);
  // The owner is tested within the lookup, so reading the progress of a post and deleting it both
  // stay with its author.
  return posts.need(call.int('id'), (post) => post.authorId === id);
}

/** The post that a member likes, keeps or answers. */
function answeredPost(call: Call, memberId: number): Post {
  const post = posts.need(call.int('id'), (found) => mayRead(memberId, found));
  // Being readable is not enough: a post that passes mayRead may still be unpublished, and such a
  // post takes no likes, favorites or comments.
  return isPublished(post) ? post : refuse('帖子尚未公开');
}

/**
 * Builds the handler for one kind of reaction. The same call sets and unsets it, so a client that
 * repeats a request undoes the first one.
 */
const toggle = (kind: Reaction['kind']) => (call: Call) => {
  const { id } = requireMember(call);
  return toggleReaction(kind, answeredPost(call, id).id, id);
};

function readNote(call: Call) {
  const title = call.text('title').trim();
  const content = call.text('content').trim();
  const images = call.list('images').map(String);
  const topics = call.list('topics').map(String);
  const videoUrl = call.text('video_url');
  // Without a cover of its own a note takes its first picture; a video note has no pictures, so
  // its cover may stay empty.
  const cover = call.text('cover_image') || (images[0] ?? '');
  if (!title && !content) refuse('写点什么再发布吧');
  if (title.length > 40 || content.length > 2000 || topics.length > 8) refuse('内容超出了长度限制');
  // A note has either a video and no pictures, or no video and 1 to 9 pictures. A video with one
  // picture is refused, and so are ten pictures or no media at all.
  if (videoUrl ? images.length > 0 : images.length === 0 || images.length > 9) {
    refuse('请添加 1 至 9 张图片，或 1 个视频');
  }
  if (call.number('video_duration_seconds') > 60) refuse('视频时长不能超过 60 秒');
  // Empty values pass, since a picture note has no video URL and a video note may lack a cover.
  // Anything else must be an http or https URL.
  if ([...images, videoUrl, cover].some((url) => url && !/^https?:\/\//.test(url))) {
    refuse('图片或视频尚未上传');
  }
  // No picture size is read from the call, hence the imageRatio of 0.
  return {
    title,
    content,
    images,
    cover,
    videoUrl,
    topics,
    imageRatio: 0,
    category: call.text('category'),
    sportId: call.int('sport_type_id'),
    placeName: call.text('location_name'),
    city: call.text('city_name'),
    cityCode: call.text('city_code'),
  };
}

/**
 * A Map finds just these three keys, whereas a plain object would also answer to inherited names
 * such as `constructor`.
 */
const REPORTABLE = new Map<string, { need(id: number): { id: number } }>([
  ['post', posts],
  ['comment', comments],
  ['user', members],
]);

export const postRoutes: Routes = {
  'GET /v1/platform/community/feed': (call) =>
    postPage(
      call,
      feedFor(viewerOf(call), {
        category: call.text('category'),
        sportId: call.int('sport_type_id'),
        keyword: call.text('keyword'),
        cityCode: call.text('city_code'),
        seed: call.text('recommend_seed'),
      }),
    ),

  'GET /v1/platform/community/favorites'(call) {
    const { id } = requireMember(call);
    const kept = reactionsBy(id)
      .filter(({ kind }) => kind === 'favorite')
      .map(({ postId }) => posts.need(postId));
    // The filter drops favorites that the member may not read now, and it returns a new array, so
    // reversing it leaves the source alone.
    return postPage(call, kept.filter((post) => mayRead(id, post)).reverse());
  },

  'GET /v1/platform/community/members/:id/posts'(call) {
    const viewerId = viewerOf(call);
    const readable = postsBy(members.need(call.int('id')).id).filter((post) => mayRead(viewerId, post));
    return postPage(
      call,
      readable.sort((a, b) => b.writtenAt - a.writtenAt),
    );
  },

  'GET /v1/platform/community/posts/:id'(call) {
    const viewerId = viewerOf(call);
    const post = posts.need(call.int('id'), (found) => mayRead(viewerId, found));
    // Counted after the access check, so a refused call adds nothing, and before the row is built
    // from the post. The author's own visits count too.
    post.views += 1;
    return { post: postRow(post, viewerId), comments: commentsOn(post.id, viewerId).map(commentRow) };
  },

  'POST /v1/platform/community/posts'(call) {
    // requireMember is evaluated before readNote, so a caller who is not signed in is turned away
    // before the fields are looked at.
    const post = submitPost({ authorId: requireMember(call).id, ...readNote(call) });
    // The status can already be that of a rejected post, because submitPost checks the words
    // before it returns.
    return { post_id: post.id, status: statusOf(post) };
  },

  'GET /v1/platform/community/posts/:id/processing-status': (call) => progressReply(ownPost(call)),

  'POST /v1/platform/community/posts/:id/delete': (call) => deletePost(ownPost(call)),

  'POST /v1/platform/community/posts/:id/like': toggle('like'),

  'POST /v1/platform/community/posts/:id/favorite': toggle('favorite'),

  'POST /v1/platform/community/posts/:id/comments'(call) {
    const { id } = requireMember(call);
    const content = call.text('content').trim();
    if (!content || content.length > 500) refuse('评论须为 1 至 500 字');
    return commentRow(addComment(answeredPost(call, id), id, content));
  },

  'POST /v1/platform/community/report'(call) {
    const memberId = requireMember(call).id;
    const targetType = call.text('target_type');
    // An unknown type is refused before any lookup, and the target has to be found before the
    // reason is read.
    const target = (REPORTABLE.get(targetType) ?? refuse('无法举报该内容')).need(call.int('target_id'));
    const reason = call.text('reason') || refuse('请选择举报原因');
    reports.add({ memberId, targetType, targetId: target.id, reason });
  },

  'POST /v1/platform/community/ai-compose'(call) {
    requireMember(call);
    return compose(call);
  },
};
