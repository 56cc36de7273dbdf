import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';

import { emptyNotificationSummary, parseNotificationSummary, parsePage } from './parse';
import type { MemberNotification, NotificationCategory } from './types';

const TYPE_WORDS = { reactions: 'like_favorite', follows: 'follow', comments: 'comment_mention' } as const;

/** Installations serve a category under different paths: each is tried in turn, until one answers. */
const firstAnswer = (ask: (path: string) => Promise<unknown>, [first, ...others]: [string, ...string[]]) =>
  others.reduce((answer, path) => answer.catch(() => ask(path)), ask(first));

const firstSuccessfulGet = (...paths: [string, ...string[]]) => firstAnswer((path) => http.get(path), paths);

const firstSuccessfulPost = (body: object, ...paths: [string, ...string[]]) =>
  firstAnswer((path) => http.ask(path, body), paths).catch(() => {});

/** Never fails: a summary that cannot be read counts nothing. */
export const getNotificationSummary = () =>
  http.get('/v1/platform/message/summary').then(parseNotificationSummary, emptyNotificationSummary);

function requestPage(category: NotificationCategory, paging: object) {
  if (category === 'system') return http.get(`/v1/platform/system_announcement/list${qs(paging)}`);
  const type = TYPE_WORDS[category];
  return firstSuccessfulGet(
    `/v1/platform/message/notifications${qs({ type, ...paging })}`,
    `/v1/platform/message/notifications/${type}${qs(paging)}`,
    `/v1/platform/community/notifications${qs({ type, ...paging })}`,
  );
}

export const listNotifications = async (category: NotificationCategory, page = 1, pageSize = 20) =>
  parsePage(await requestPage(category, { page, page_size: pageSize }), category, page, pageSize);

/** Fails only for the system's notices. */
function markRead(category: NotificationCategory, which: { id: number } | { all: true }) {
  if (category === 'system') return http.ask('/v1/platform/system_announcement/read', which);
  const type = TYPE_WORDS[category];
  return firstSuccessfulPost(
    { ...which, type },
    '/v1/platform/message/notifications/read',
    `/v1/platform/message/notifications/${type}/read`,
    `/v1/platform/message/${type}/read`,
  );
}

export async function markNotificationRead({ category, numericId }: MemberNotification): Promise<void> {
  if (numericId > 0) await markRead(category, { id: numericId });
}

export async function markAllNotificationsRead(category: NotificationCategory): Promise<void> {
  await markRead(category, { all: true });
}
