// Problems with the app, reported to the platform's own team by members and by staff alike.

import { now } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { Table } from '../../core/table.ts';

export interface Reporter {
  side: 'member' | 'staff';
  /** Of the account, or of the staff member. */
  id: number;
}

export type Side = 'reporter' | 'support';

interface TicketMessage {
  author: Side | 'system';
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
  /** How many entries of the thread each side has seen; null while it has not seen the ticket at all. */
  seen: Record<Side, number | null>;
  createdAt: number;
}

export const tickets = new Table<Ticket>('反馈不存在');

/**
 * The side is part of the key, so member 7 and staff member 7 keep separate tickets.
 */
const keyOf = ({ side, id }: Reporter) => `${side} ${id}`;
const ticketsByReporter = tickets.index(({ reporter }) => keyOf(reporter));

export const ticketsOf = (reporter: Reporter) => ticketsByReporter(keyOf(reporter));

/**
 * A ticket nobody has written in yet falls back to its opening time.
 */
export const lastActivityOf = ({ thread, createdAt }: Ticket) => thread.at(-1)?.createdAt ?? createdAt;

/**
 * Null counts as news even with an empty thread, which is how a fresh ticket shows up as unread
 * for support.
 */
export function hasNews({ thread, seen }: Ticket, side: Side): boolean {
  const count = seen[side];
  return count === null || thread.length > count;
}

/**
 * A count is enough because the thread only grows. It is kept per side, so one handler reading a
 * ticket clears it for all handlers.
 */
export function markSeen(ticket: Ticket, side: Side): void {
  ticket.seen[side] = ticket.thread.length;
}

/**
 * The reporter starts with 0 seen and so has no news of their own ticket, while support starts
 * with null and does.
 */
export function openTicket(reporter: Reporter, report: Report): Ticket {
  if (!report.title) refuse('请填写标题');
  if (report.description.length < 5) refuse('问题描述至少 5 个字');
  return tickets.add({
    ...report,
    reporter,
    state: 'pending',
    handlerName: '',
    thread: [],
    seen: { reporter: 0, support: null },
    createdAt: now(),
  });
}

/**
 * Whoever writes is taken to have seen the whole thread, including earlier entries by the other
 * side.
 */
function addEntry(ticket: Ticket, side: Side, entry: Omit<TicketMessage, 'createdAt'>) {
  ticket.thread.push({ ...entry, createdAt: now() });
  markSeen(ticket, side);
}

/** Whoever answers first for support handles the ticket. */
export function writeInTicket(
  ticket: Ticket,
  side: Side,
  authorName: string,
  content: string,
  attachments: string[] = [],
): void {
  if (ticket.state === 'closed') refuse('工单已关闭，不能再回复');
  if (!content) refuse('回复内容不能为空');
  addEntry(ticket, side, { author: side, authorName, content, attachments });
  if (side === 'reporter') return;
  // Only an empty name is filled, so later answers by another handler leave the first one in
  // place.
  ticket.handlerName ||= authorName;
  // A reply to a resolved ticket does not reopen it.
  if (ticket.state === 'pending') ticket.state = 'handling';
}

/**
 * Closed appears in no `from`, so closing is final, and only support may resolve.
 */
const MOVES = {
  handling: { from: ['resolved'], by: ['reporter', 'support'], note: '工单已重新打开' },
  resolved: { from: ['pending', 'handling'], by: ['support'], note: '工单已标记为已解决' },
  closed: { from: ['pending', 'handling', 'resolved'], by: ['reporter', 'support'], note: '工单已关闭' },
};

export type Move = keyof typeof MOVES;

export const mayMove = ({ state }: Ticket, side: Side, to: Move) =>
  MOVES[to].from.includes(state) && MOVES[to].by.includes(side);

/**
 * The note is credited to the system but added for the side that moved, so the other side gets it
 * as news.
 */
export function moveTicket(ticket: Ticket, side: Side, to: Move): void {
  if (!mayMove(ticket, side, to)) refuse('工单当前状态不能这样操作');
  ticket.state = to;
  addEntry(ticket, side, { author: 'system', authorName: '', content: MOVES[to].note, attachments: [] });
}
