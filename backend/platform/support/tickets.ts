// Problems with the app, reported to the platform's own team by members and by staff alike.

import { now } from '../../core/clock.ts';
import { Table } from '../../core/table.ts';

export interface Reporter {
  side: 'member' | 'staff';
  /** Of the account, or of the staff member. */
  id: number;
}

export interface TicketMessage {
  author: 'reporter' | 'support' | 'system';
  authorName: string;
  content: string;
  attachments: string[];
  createdAt: number;
}

export interface Report {
  title: string;
  description: string;
  expected: string;
  steps: string;
  category: 'bug' | 'feature' | 'experience' | 'other';
  /** 1 minor, 2 hinders, 3 nothing works */
  severity: number;
  attachments: string[];
  pagePath: string;
  platform: string;
  appVersion: string;
}

export interface Ticket extends Report {
  id: number;
  reporter: Reporter;
  state: 'pending' | 'handling' | 'resolved' | 'closed';
  handlerName: string;
  thread: TicketMessage[];
  /** How many entries of the thread the reporter has seen. */
  seen: number;
  createdAt: number;
}

export const tickets = new Table<Ticket>('反馈不存在');

const keyOf = ({ side, id }: Reporter) => `${side} ${id}`;
const ticketsByReporter = tickets.index(({ reporter }) => keyOf(reporter));

export const ticketsOf = (reporter: Reporter) => ticketsByReporter(keyOf(reporter));

export const hasNews = ({ thread, seen }: Ticket) =>
  thread.slice(seen).some(({ author }) => author !== 'reporter');

export const openTicket = (reporter: Reporter, report: Report): Ticket =>
  tickets.add({
    ...report,
    reporter,
    state: 'pending',
    handlerName: '',
    thread: [],
    seen: 0,
    createdAt: now(),
  });

/** Whoever answers first handles the ticket. */
export function answerTicket(ticket: Ticket, authorName: string, content: string): void {
  ticket.thread.push({ author: 'support', authorName, content, attachments: [], createdAt: now() });
  ticket.handlerName ||= authorName;
  if (ticket.state === 'pending') ticket.state = 'handling';
}
