import { num, record, records, text, texts, type Raw } from '@/lib/read/fields';

import { COMPLAINT_STATUS_TEXT, COMPLAINT_TYPES } from './labels';
import type {
  ComplaintListItem,
  ListedTicket,
  SupportTicket,
  SupportTicketDetail,
  SupportTicketList,
  SupportTicketMessage,
} from './types';

const parseListedTicket = (raw: Raw): ListedTicket => ({
  id: num(raw.id),
  title: text(raw.title),
  status: num(raw.status),
  statusLabel: text(raw.statusLabel),
  categoryLabel: text(raw.categoryLabel),
  source: text(raw.source),
  sourceLabel: text(raw.sourceLabel),
  reporterName: text(raw.reporterName),
  handlerName: text(raw.handlerName),
  attachmentCount: num(raw.attachmentCount),
  unread: Boolean(raw.unread),
  lastMessageAt: text(raw.lastMessageAt),
  createdAt: text(raw.createdAt),
});

const parseTicket = (raw: Raw): SupportTicket => ({
  ...parseListedTicket(raw),
  severityLabel: text(raw.severityLabel),
  description: text(raw.description),
  expected: text(raw.expected),
  steps: text(raw.steps),
  attachments: texts(raw.attachments),
  platform: text(raw.platform),
  appVersion: text(raw.appVersion),
  canReply: Boolean(raw.canReply),
  canReopen: Boolean(raw.canReopen),
  canClose: Boolean(raw.canClose),
  isReporter: Boolean(raw.isReporter),
});

const parseMessage = (raw: Raw): SupportTicketMessage => ({
  id: text(raw.id),
  authorType: text(raw.authorType),
  authorName: text(raw.authorName),
  authorLabel: text(raw.authorLabel),
  content: text(raw.content),
  attachments: texts(raw.attachments),
  createdAt: text(raw.createdAt),
});

export function parseTicketList(reply: unknown): SupportTicketList {
  const { list, counts } = record(reply);
  return {
    list: records(list).map(parseListedTicket),
    counts: Object.fromEntries(Object.entries(record(counts)).map(([tab, count]) => [tab, num(count)])),
  };
}

export function parseTicketDetail(reply: unknown): SupportTicketDetail {
  const { ticket, messages } = record(reply);
  return { ticket: parseTicket(record(ticket)), messages: records(messages).map(parseMessage) };
}

export const parseUnread = (reply: unknown) => num(record(reply).unread);

function parseComplaint(raw: Raw): ComplaintListItem {
  const type = num(raw.complaint_type);
  const status = num(raw.status, 1);
  return {
    id: num(raw.complaint_id ?? raw.id),
    type,
    typeText: COMPLAINT_TYPES.find(({ value }) => value === type)?.label ?? '投诉建议',
    content: text(raw.content),
    reply: text(raw.reply ?? raw.reply_content),
    status,
    statusText: text(raw.status_text ?? COMPLAINT_STATUS_TEXT[status]),
    createdAt: text(raw.created_at ?? raw.c_time),
  };
}

export function parseComplaints(reply: unknown): ComplaintListItem[] {
  const raw = record(reply);
  return records([raw.complaint_list, raw.list, raw.records].find(Array.isArray)).map(parseComplaint);
}
