import { joined } from '@/lib/format/text';
import { localClock, pad2 } from '@/lib/format/time';

import type {
  ListedTicket,
  SupportFace,
  SupportTicket,
  SupportTicketInput,
  SupportTicketList,
} from './types';

export const faceOf = (scope?: string): SupportFace => (scope === 'staff' ? 'staff' : 'member');

/** The address of a ticket screen for this face. */
export const supportHref = (face: SupportFace, rest = '') =>
  `/support${rest}${face === 'staff' ? '?scope=staff' : ''}`;

export const tabText = (
  { key, label }: { key: number; label: string },
  counts: SupportTicketList['counts'] = {},
) => joined([label, counts[key || 'all'] && String(counts[key || 'all'])], ' ');

/** "05/03 14:07"; empty for what is no time. */
export function ticketTime(time: string): string {
  const date = new Date(time);
  if (Number.isNaN(date.getTime())) return '';
  return `${pad2(date.getMonth() + 1)}/${pad2(date.getDate())} ${localClock(date)}`;
}

export function updatedText({ lastMessageAt, createdAt }: ListedTicket, now: Date): string {
  const time = lastMessageAt || createdAt;
  const year = new Date(time).getFullYear();
  return `${year && year !== now.getFullYear() ? `${year}/` : ''}${ticketTime(time)} 更新`;
}

export const submittedText = ({ createdAt, platform, appVersion }: SupportTicket) =>
  joined([`提交于 ${ticketTime(createdAt)}`, platform && joined([platform, appVersion], ' ')]);

/** Few viewers can read such a picture, so the object store is asked for a JPEG copy. */
export function previewUri(url: string): string {
  if (!/\.hei[cf]($|[?#])/i.test(url) || url.includes('imageMogr2')) return url;
  return `${url}${url.includes('?') ? '&' : '?'}imageMogr2/format/jpg`;
}

export function validateTicket({ title, description }: SupportTicketInput): string | null {
  if (!title.trim()) return '请先写一句话标题';
  return description.trim().length < 5 ? '请把问题描述写清楚（至少 5 个字）' : null;
}

export const ticketBody = (draft: SupportTicketInput): SupportTicketInput => ({
  ...draft,
  title: draft.title.trim(),
  description: draft.description.trim(),
  expected: draft.expected.trim(),
  steps: draft.steps.trim(),
});

export function validateComplaint(stadiumId: number, content: string): string | null {
  if (!stadiumId) return '缺少门店信息';
  return content.trim().length < 5 ? '请填写至少 5 个字的内容' : null;
}
