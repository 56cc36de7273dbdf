// A notice as HR published it. Each recipient has it in their inbox, and what they did with it is read from there.

import { now, today } from '../../../core/clock.ts';
import { isActive, staffMembers, type Staff } from '../../../core/staff.ts';
import { notices, notifyStaff } from '../../../core/staffNotices.ts';
import { Table } from '../../../core/table.ts';
import { askToConfirm, confirmations } from '../confirmations.ts';
import { homeStoreIdOf } from '../employment.ts';

export const NOTICE_CATEGORIES = {
  salary: '薪资确认',
  promotion: '晋升',
  business: '业务',
  welfare: '福利',
  temporary: '临时',
} as const;

export interface Recipient {
  staffId: number;
  name: string;
  storeId: number | null;
  /** In their inbox: the notice itself, and the reminders of it. */
  inboxId: number;
  reminders: { day: string; inboxId: number }[];
}

export interface HrNotice {
  id: number;
  businessId: number;
  category: keyof typeof NOTICE_CATEGORIES;
  title: string;
  content: string;
  mustConfirm: boolean;
  /** None for a notice to everyone. */
  storeIds: number[];
  createdAt: number;
  recipients: Recipient[];
}

export const hrNotices = new Table<HrNotice>('通知不存在', 11);

type Publication = Omit<HrNotice, 'id' | 'createdAt' | 'recipients'> & { id?: number };

export function publishNotice(publication: Publication, people: readonly Staff[]): HrNotice {
  const { category, title, content, mustConfirm } = publication;
  const text = { title, content };
  const recipients = people.map((staff) => ({
    staffId: staff.id,
    name: staff.name,
    storeId: homeStoreIdOf(staff),
    inboxId: (mustConfirm ? askToConfirm(staff, category, text) : notifyStaff(staff, text)).id,
    reminders: [],
  }));
  return hrNotices.add({ ...publication, createdAt: now(), recipients });
}

/** When they confirmed it, if it must be confirmed; else when they read it or a reminder, which repeats it. */
export function readAtOf({ mustConfirm }: HrNotice, recipient: Recipient): number | null {
  if (mustConfirm) return confirmations.need(recipient.inboxId).answeredAt;
  const copies = [recipient, ...recipient.reminders].map(({ inboxId }) => notices.need(inboxId));
  return copies.find(({ readAt }) => readAt)?.readAt ?? null;
}

/** Nobody is reminded twice on one day. */
export function remind(notice: HrNotice, recipients: readonly Recipient[]) {
  const pending = recipients.filter((recipient) => !readAtOf(notice, recipient));
  const due = pending.filter(
    ({ staffId, reminders }) => isActive(staffMembers.need(staffId)) && reminders.at(-1)?.day !== today(),
  );
  const text = {
    title: `${notice.mustConfirm ? '请确认' : '请查收'}：${notice.title}`,
    content: notice.content,
  };
  for (const { staffId, reminders } of due) {
    reminders.push({ day: today(), inboxId: notifyStaff(staffMembers.need(staffId), text).id });
  }
  return { sent: due.length, pending: pending.length };
}
