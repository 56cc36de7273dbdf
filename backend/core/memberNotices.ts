// What the platform tells a member, apart from chat.

import { now } from './clock.ts';
import { Table } from './table.ts';

const CATEGORY_OF = {
  like: 'reactions',
  favorite: 'reactions',
  follow: 'follows',
  comment: 'comments',
  mention: 'comments',
  system: 'system',
} as const;

type NoticeAction = keyof typeof CATEGORY_OF;
export type NoticeCategory = (typeof CATEGORY_OF)[NoticeAction];

/** News of an order, a lesson or the platform itself. */
interface SystemNews {
  title: string;
  content: string;
  /** What a tap opens: the address of a screen, such as "/orders/12". The app's `notificationHref` lists those it follows. */
  link?: string;
  pinned?: boolean;
}

/** What another member did. The app words the title, and finds the screen, from these. */
interface SocialNews {
  action: Exclude<NoticeAction, 'system'>;
  actorId: number;
  postId?: number;
  /** The comment. */
  content?: string;
}

export interface MemberNotice {
  id: number;
  memberId: number;
  category: NoticeCategory;
  action: NoticeAction;
  actorId: number | null;
  postId: number | null;
  title: string;
  content: string;
  link: string;
  pinned: boolean;
  createdAt: number;
  readAt: number | null;
}

export const memberNotices = new Table<MemberNotice>('通知不存在');

const noticesOfMember = memberNotices.index((notice) => notice.memberId);

/** Pinned ones first, then the newest. */
export const noticesOf = (memberId: number, category: NoticeCategory) =>
  noticesOfMember(memberId)
    .filter((notice) => notice.category === category)
    .sort((a, b) => Number(b.pinned) - Number(a.pinned) || b.createdAt - a.createdAt || b.id - a.id);

/** A like that is taken back and given again is no news; every comment is. */
const isOldNews = (memberId: number, { action, actorId, postId }: SocialNews) =>
  CATEGORY_OF[action] !== 'comments' &&
  noticesOfMember(memberId).some(
    (told) => told.action === action && told.actorId === actorId && told.postId === (postId ?? null),
  );

let isSilent = false;

/** For the seeded past: old news is of no use to anybody. */
export function withoutMemberNotices(work: () => void): void {
  isSilent = true;
  try {
    work();
  } finally {
    isSilent = false;
  }
}

/** How every subject tells a member. Nobody is told of what they did themselves; a walk-in (null) is told nothing. */
export function notifyMember(memberId: number | null, news: SystemNews | SocialNews): void {
  if (memberId === null || isSilent) return;
  if ('action' in news && (news.actorId === memberId || isOldNews(memberId, news))) return;
  const action = 'action' in news ? news.action : 'system';
  const blank = { actorId: null, postId: null, title: '', content: '', link: '', pinned: false };
  memberNotices.add({
    ...blank,
    ...news,
    memberId,
    action,
    category: CATEGORY_OF[action],
    createdAt: now(),
    readAt: null,
  });
}

export function markNoticeRead(notice: MemberNotice): void {
  notice.readAt ??= now();
}
