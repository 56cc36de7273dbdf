import { localDay } from '@/lib/format/time';
import { qs } from '@/lib/http/qs';
import { percentDecoded } from '@/lib/read/percentDecoded';

import { NOTIFICATION_CATEGORIES, type MemberNotification, type NotificationCategory } from './types';

export const categoryOf = (param?: string): NotificationCategory =>
  NOTIFICATION_CATEGORIES.find((category) => category === param) ?? 'reactions';

/** The screens that a notice may name by their own address. */
const APP_ROUTE =
  /^\/(post|(member|venue|coach|course|groupplay|usergroup|tournament|orders|mall|motion|training|trial)\/|(alternate|wallet|invoice|identity)\b)/;

// Notices are written for the mini-program too, and then name its pages.
const TAB_PAGES = new Map([
  ['/pages/message/index', '/(tabs)/message'],
  ['/pages/index/index', '/(tabs)'],
  ['/pages/community/index', '/(tabs)/discover'],
  ['/pages/profile/index', '/(tabs)/profile'],
]);

const DETAIL_PAGES: [segment: string, idNames: string[], route: string][] = [
  ['/community/', ['post_id', 'id'], '/post?id='],
  ['/member/', ['member_id', 'id'], '/member/'],
  ['/coach/', ['coach_id', 'id'], '/coach/'],
  ['/venue/', ['stadium_id', 'venue_id', 'id'], '/venue/'],
  ['/group-play/user-detail', ['play_id', 'id'], '/usergroup/'],
  ['/group-play/', ['play_id', 'id'], '/groupplay/'],
];

/** The value of the query's first pair that has one of these names. */
function queryParam(url: string, names: readonly string[]): string {
  const pairs = (url.split('?')[1] ?? '').split('&').map((pair) => pair.split('=').map(percentDecoded));
  return pairs.find(([name = '']) => names.includes(name))?.[1] ?? '';
}

function routeOfUrl(url: string): string | undefined {
  if (APP_ROUTE.test(url)) return url;
  for (const [segment, idNames, route] of DETAIL_PAGES) {
    const id = url.includes(segment) && queryParam(url, idNames);
    if (!id) continue;
    // A store's play cannot be read without its store.
    const store = route === '/groupplay/' ? qs({ sid: queryParam(url, ['stadiumId', 'stadium_id']) }) : '';
    return route + encodeURIComponent(id) + store;
  }
  return TAB_PAGES.get(url);
}

/** The screen that a notification opens; empty when it opens none. */
export function notificationHref({
  actionUrl,
  category,
  postId,
  actorId,
  memberId,
}: MemberNotification): string {
  const linked = routeOfUrl(actionUrl.trim());
  if (linked) return linked;
  if (postId > 0) return `/post?id=${postId}`;
  if (category === 'follows' && actorId > 0) return `/member/${actorId}`;
  return category !== 'system' && memberId > 0 ? `/member/${memberId}` : '';
}

/** "下午1:40" today, "03-08" this year, else the whole day. */
export function notificationTime(createdAt: string, now: Date): string {
  const time = createdAt.replace('T', ' ').trim();
  if (time.length < 16) return time;
  const day = time.slice(0, 10);
  if (day !== localDay(now)) return day.startsWith(String(now.getFullYear())) ? day.slice(5) : day;
  const hour = Number(time.slice(11, 13));
  if (Number.isNaN(hour)) return time;
  return `${hour < 12 ? '上午' : '下午'}${hour % 12 || 12}:${time.slice(14, 16)}`;
}
