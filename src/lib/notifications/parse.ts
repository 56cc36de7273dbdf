import type { ListPage } from '@/lib/load/usePagedList';
import { isRecord, optionalFlag, record, type Raw } from '@/lib/read/fields';

import { firstBool, firstNumber, firstObject, firstString, readArray } from './readers';
import {
  NOTIFICATION_CATEGORIES,
  type CategorySummary,
  type MemberNotification,
  type NotificationCategory,
  type NotificationSummary,
} from './types';

const TIME_FIELDS = ['created_at', 'createdAt', 'time'];

function latestPreview(raw: Raw, names: readonly string[]): Omit<CategorySummary, 'unread'> {
  const latest = names.map((name) => raw[name]).find((value) => typeof value === 'string' || isRecord(value));
  if (typeof latest === 'string') return { preview: latest, time: '' };
  return {
    preview: firstString(record(latest), ['preview', 'content', 'body', 'message', 'title']),
    time: firstString(record(latest), TIME_FIELDS),
  };
}

export function parseNotificationSummary(reply: unknown): NotificationSummary {
  const raw = record(reply);
  const entry = (latest: string[], unread: string[]) => ({
    ...latestPreview(raw, latest),
    unread: firstNumber(raw, unread),
  });
  const entries = {
    reactions: entry(
      ['latest_reaction', 'reaction_latest', 'like_favorite_latest'],
      [
        'like_favorite_unread',
        'reaction_unread',
        'community_reaction_unread',
        'like_unread',
        'favorite_unread',
      ],
    ),
    follows: entry(
      ['latest_follow', 'follow_latest', 'new_follow_latest'],
      ['follow_unread', 'new_follow_unread', 'follower_unread'],
    ),
    comments: entry(
      ['latest_comment_mention', 'comment_mention_latest', 'comment_latest'],
      ['comment_mention_unread', 'comment_unread', 'mention_unread'],
    ),
    system: entry(
      ['latest_system_announcement', 'system_announcement_latest', 'system_latest'],
      ['system_announcement_unread', 'system_unread'],
    ),
  };
  const privateUnread = firstNumber(raw, ['private_unread', 'chat_unread']);
  const sum = NOTIFICATION_CATEGORIES.reduce((total, name) => total + entries[name].unread, privateUnread);
  return { ...entries, privateUnread, total: firstNumber(raw, ['unread_total']) || sum };
}

export const emptyNotificationSummary = () => parseNotificationSummary({});

function defaultTitle(category: NotificationCategory, action: string, who: string): string {
  switch (category) {
    case 'reactions':
      return /favorite|collect|收藏/.test(action) ? `${who} 收藏了你的帖子` : `${who} 赞了你的帖子`;
    case 'follows':
      return `${who} 关注了你`;
    case 'comments':
      return /mention|@/.test(action) ? `${who} @ 了你` : `${who} 评论了你的帖子`;
    case 'system':
      return '系统通知';
  }
}

function defaultBody(raw: Raw, category: NotificationCategory, postId: number): string {
  const comment = firstString(raw, ['comment_content', 'reply_content', 'content_text']);
  if (category === 'comments' && comment) return comment;
  const postTitle = firstString(raw, ['post_title', 'target_title', 'resource_title']);
  if (postTitle) return `《${postTitle}》`;
  if (category === 'follows') return '点击查看他的主页';
  return postId > 0 ? '点击查看帖子详情' : '';
}

function parseActor(raw: Raw) {
  const actor = firstObject(raw, ['actor', 'sender', 'from_user', 'member', 'user', 'follower']);
  return {
    actorName: firstString(
      raw,
      ['actor_name', 'sender_name', 'member_name', 'nickname', 'from_name'],
      firstString(actor, ['nickname', 'name']),
    ),
    actorAvatar: firstString(
      raw,
      ['actor_avatar', 'sender_avatar', 'member_avatar', 'avatar', 'from_avatar'],
      firstString(actor, ['avatar']),
    ),
    actorId: firstNumber(
      raw,
      ['actor_member_id', 'actor_id', 'sender_member_id', 'from_member_id', 'follower_member_id'],
      firstNumber(actor, ['member_id', 'user_id', 'id']),
    ),
  };
}

export function parseNotification(raw: Raw, category: NotificationCategory, index = 0): MemberNotification {
  const actor = parseActor(raw);
  const numericId = firstNumber(raw, ['id', 'notification_id', 'message_id']);
  const postId = firstNumber(raw, ['post_id', 'target_post_id', 'resource_id']);
  const action = firstString(raw, ['action', 'event', 'type', 'notification_type', 'notify_type']);
  const createdAt = firstString(raw, TIME_FIELDS);
  return {
    ...actor,
    id: numericId > 0 ? `${category}-${numericId}` : `${category}-${createdAt || index}-${index}`,
    numericId,
    category,
    title: firstString(raw, ['title'], defaultTitle(category, action, actor.actorName || '有人')),
    body: firstString(
      raw,
      ['body', 'content', 'message', 'preview', 'description'],
      defaultBody(raw, category, postId),
    ),
    postId,
    memberId: firstNumber(raw, ['member_id', 'target_member_id', 'peer_member_id'], actor.actorId),
    image: firstString(raw, ['image', 'image_url', 'cover_image', 'post_cover', 'target_cover']),
    action,
    actionUrl: firstString(raw, ['action_url', 'url', 'href', 'link']),
    createdAt,
    isRead: firstBool(raw, ['is_read', 'read']),
    isPinned: firstBool(raw, ['is_pinned', 'pinned']),
    raw,
  };
}

export function parsePage(
  reply: unknown,
  category: NotificationCategory,
  page: number,
  pageSize: number,
): ListPage<MemberNotification> {
  const raw = record(reply);
  const paging = firstObject(raw, ['page', 'pagination']);
  const said = [raw.has_more, raw.hasMore, paging.has_more, paging.hasMore].map(optionalFlag);
  const covered =
    firstNumber(paging, ['page', 'current_page'], page) *
    firstNumber(paging, ['page_size', 'pageSize', 'size'], pageSize);
  return {
    items: readArray(reply).map((row, index) => parseNotification(row, category, index)),
    hasMore:
      said.find((flag) => flag !== undefined) ?? covered < firstNumber(paging, ['total', 'total_count']),
  };
}
