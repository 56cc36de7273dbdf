/** Tickets have two faces: members use them through their client, staff through that of the workbench. */
export type SupportFace = 'member' | 'staff';

export const TICKET_STATUS = { pending: 1, handling: 2, resolved: 3, closed: 4 } as const;

/** What a list tells of a ticket. */
export interface ListedTicket {
  id: number;
  title: string;
  status: number;
  statusLabel: string;
  categoryLabel: string;
  /** "member", or anything else for staff. */
  source: string;
  sourceLabel: string;
  reporterName: string;
  handlerName: string;
  attachmentCount: number;
  unread: boolean;
  lastMessageAt: string;
  createdAt: string;
}

export interface SupportTicket extends ListedTicket {
  severityLabel: string;
  description: string;
  expected: string;
  steps: string;
  attachments: string[];
  platform: string;
  appVersion: string;
  canReply: boolean;
  canReopen: boolean;
  canClose: boolean;
  isReporter: boolean;
}

export interface SupportTicketMessage {
  id: string;
  /** "support", "system", or anything else for the reporter. */
  authorType: string;
  authorName: string;
  authorLabel: string;
  content: string;
  attachments: string[];
  createdAt: string;
}

export interface SupportTicketList {
  list: ListedTicket[];
  /** Under "all", and under each status. */
  counts: Partial<Record<string, number>>;
}

export interface SupportTicketDetail {
  ticket: SupportTicket;
  messages: SupportTicketMessage[];
}

export interface SupportTicketInput {
  title: string;
  description: string;
  expected: string;
  steps: string;
  category: string;
  severity: number;
  attachments: string[];
  /** The page on which the problem was seen. */
  pagePath?: string;
}

export interface ComplaintInput {
  stadiumId: number;
  complaintType: number;
  coachId?: number;
  anonymous: boolean;
  content: string;
  images?: string[];
}

export interface ComplaintListItem {
  id: number;
  type: number;
  typeText: string;
  content: string;
  reply: string;
  status: number;
  statusText: string;
  createdAt: string;
}
