import type { Raw } from '@/lib/read/fields';

export const NOTIFICATION_CATEGORIES = ['reactions', 'follows', 'comments', 'system'] as const;

export type NotificationCategory = (typeof NOTIFICATION_CATEGORIES)[number];

export interface CategorySummary {
  unread: number;
  /** Of the latest item. */
  preview: string;
  time: string;
}

export interface NotificationSummary extends Record<NotificationCategory, CategorySummary> {
  privateUnread: number;
  total: number;
}

export interface MemberNotification {
  /** Tells rows apart on screen. The backend knows only `numericId`, which is 0 when it sent none. */
  id: string;
  numericId: number;
  category: NotificationCategory;
  title: string;
  body: string;
  actorName: string;
  actorAvatar: string;
  actorId: number;
  postId: number;
  memberId: number;
  image: string;
  action: string;
  actionUrl: string;
  createdAt: string;
  isRead: boolean;
  isPinned: boolean;
  raw: Raw;
}
