/*
 * Serves members their notices by category, along with the unread counts. A route first settles
 * whose notices are meant from the signed-in member, then the category, which comes from the
 * `type` parameter or is fixed to 'system' for announcements. Listing, marking as read and
 * counting then all work on what `noticesOf` gives for that pair, so they agree on which notices
 * belong together.
 */
import { PEOPLE } from '../../core/cast.ts';
import { dateTimeText, DAY, daysAgo, now } from '../../core/clock.ts';
import {
  markNoticeRead,
  memberNotices,
  noticesOf,
  notifyMember,
  type MemberNotice,
  type NoticeCategory,
} from '../../core/memberNotices.ts';
import { members } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { sumOf } from '../../core/sums.ts';
import { platformPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Subject } from '../../http/subject.ts';
import { conversationsOf, member, unreadIn } from '../chat/conversations.ts';
import { coverOf, posts } from '../community/records.ts';

/**
 * The keys are what a request may send as `type`. 'system' has no key here, so announcements are
 * reached through their own routes and a request for them by `type` is refused.
 */
const CATEGORIES = new Map<string, NoticeCategory>([
  ['like_favorite', 'reactions'],
  ['follow', 'follows'],
  ['comment_mention', 'comments'],
]);

const categoryOf = (call: Call) => CATEGORIES.get(call.text('type')) ?? refuse('通知类型不正确');

function noticeRow(notice: MemberNotice) {
  // A lookup that finds nothing leaves the actor or the post's title and cover undefined, and the
  // notice is still listed.
  const actor = members.get(notice.actorId ?? 0);
  const post = posts.get(notice.postId ?? 0);
  return {
    id: notice.id,
    action: notice.action,
    title: notice.title,
    content: notice.content,
    action_url: notice.link,
    actor: actor && { member_id: actor.id, nickname: actor.nickname, avatar: actor.avatar },
    post_id: notice.postId,
    post_title: post?.title,
    post_cover: post && coverOf(post),
    is_read: notice.readAt !== null,
    is_pinned: notice.pinned,
    created_at: dateTimeText(notice.createdAt),
  };
}

function list(call: Call, category: NoticeCategory) {
  const { rows, page } = platformPage(call, noticesOf(requireMember(call).id, category));
  return { list: rows.map(noticeRow), page };
}

function read(call: Call, category: NoticeCategory) {
  // The id comes from the request, so the lookup also asks that the notice be among the member's
  // own of this category. With the `all` flag no id is read.
  const own = noticesOf(requireMember(call).id, category);
  const meant = call.flag('all')
    ? own
    : [memberNotices.need(call.int('id'), (notice) => own.includes(notice))];
  meant.forEach(markNoticeRead);
}

function summary(memberId: number) {
  const unread = (category: NoticeCategory) =>
    noticesOf(memberId, category).filter(({ readAt }) => readAt === null).length;
  // Private messages are not notices, so their count is summed over the member's conversations
  // instead.
  return {
    like_favorite_unread: unread('reactions'),
    follow_unread: unread('follows'),
    comment_mention_unread: unread('comments'),
    system_announcement_unread: unread('system'),
    private_unread: sumOf(conversationsOf(member(memberId)), (view) => unreadIn(view)),
  };
}

export const notifications: Subject = {
  // The last step goes over the whole table, not just these three members' notices. A notice
  // seeded after it would stay unread, however old.
  seed() {
    for (const { id } of [PEOPLE.regular, PEOPLE.rival, PEOPLE.newcomer]) {
      daysAgo(6, () =>
        notifyMember(id, {
          title: '约球安全提醒',
          content: '请在平台内订场和付款，不要向陌生人私下转账。遇到可疑情况可以随时举报。',
          pinned: true,
        }),
      );
    }
    // The other subjects have made their notices by now. Members have seen all but those of the last days.
    memberNotices.where(({ createdAt }) => createdAt < now() - 3 * DAY).forEach(markNoticeRead);
  },

  routes: {
    'GET /v1/platform/message/summary': (call) => summary(requireMember(call).id),
    'GET /v1/platform/message/notifications': (call) => list(call, categoryOf(call)),
    'POST /v1/platform/message/notifications/read': (call) => read(call, categoryOf(call)),
    'GET /v1/platform/system_announcement/list': (call) => list(call, 'system'),
    'POST /v1/platform/system_announcement/read': (call) => read(call, 'system'),
  },
};
