import { now } from '../../core/clock.ts';
import type { Staff } from '../../core/staff.ts';
import { Table } from '../../core/table.ts';
import { markRead, notices, notifyStaff, type NoticeText } from '../../core/staffNotices.ts';

/** An inbox notice, by the same id, that has to be confirmed. Reading it is not enough. */
export interface Confirmation {
  id: number;
  staffId: number;
  /** "salary", "promotion", "business", "welfare" or "temporary". */
  category: string;
  answeredAt: number | null;
  /** Sent to HR in place of a confirmation. */
  feedback: string;
}

export const confirmations = new Table<Confirmation>('通知不存在');

export function askToConfirm(staff: Staff, category: string, text: NoticeText): Confirmation {
  const { id } = notifyStaff(staff, text);
  return confirmations.add({ id, staffId: staff.id, category, answeredAt: null, feedback: '' });
}

/** Answering again is no fault: the app may not have heard the first reply. */
export function answer(confirmation: Confirmation, feedback = ''): void {
  confirmation.answeredAt ??= now();
  confirmation.feedback = feedback || confirmation.feedback;
  markRead(notices.need(confirmation.id));
}
