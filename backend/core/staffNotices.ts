import { now } from './clock.ts';
import type { Staff } from './staff.ts';
import { Table } from './table.ts';

export interface NoticeText {
  title: string;
  content: string;
  /** Where the matter stands in the web console, from which the app works out its own screen. */
  path?: string;
  resourceType?: string;
  resourceId?: number;
}

export interface Notice extends NoticeText {
  id: number;
  staffId: number;
  createdAt: number;
  readAt: number | null;
}

export const notices = new Table<Notice>('通知不存在');

let muted = false;

/** How every subject tells a staff member of something that waits for them. */
export function notifyStaff(staff: Staff, text: NoticeText): Notice {
  const notice = { ...text, staffId: staff.id, createdAt: now(), readAt: null };
  return muted ? { ...notice, id: 0 } : notices.add(notice);
}

/** For seeds: what was settled long ago leaves nothing in an inbox. */
export function withoutStaffNotices<T>(work: () => T): T {
  const before = muted;
  muted = true;
  try {
    return work();
  } finally {
    muted = before;
  }
}

/** The newest first. */
export const inboxOf = (staff: Staff) =>
  notices
    .where(({ staffId }) => staffId === staff.id)
    .sort((a, b) => b.createdAt - a.createdAt || b.id - a.id);

export const unreadOf = (staff: Staff) => inboxOf(staff).filter(({ readAt }) => !readAt);

export function markRead(notice: Notice): void {
  notice.readAt ??= now();
}
