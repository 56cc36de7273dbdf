import { num, numberOrNull, strictFlag, text, type Raw } from '@/lib/read/fields';

import type { NotifiedItem } from './notificationRoute';

export type ReviewDecision = 'approve' | 'refuse';

export interface WorkNotification extends NotifiedItem {
  id: number;
  title: string;
  content: string;
  createdAt: string;
  /** Also set when the backend only says when it was read. */
  isRead: boolean;
}

export const parseNotification = (raw: Raw): WorkNotification => ({
  id: num(raw.id),
  title: text(raw.title),
  content: text(raw.content),
  createdAt: text(raw.createdAt),
  isRead: strictFlag(raw.isRead) || text(raw.readAt) !== '',
  path: text(raw.path),
  resourceType: text(raw.resourceType),
  resourceId: numberOrNull(raw.resourceId),
});
