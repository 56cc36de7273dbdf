/*
 * Shapes tickets and complaints for the wire, turning states, categories and severities into codes
 * and labels. A ticket's row and detail depend on the side that asks, which decides what is unread
 * and which moves are offered.
 */
import { dateTimeText, isoText } from '../../core/clock.ts';
import { members } from '../../core/people.ts';
import { staffMembers } from '../../core/staff.ts';
import { COMPLAINT_TARGETS, type Complaint } from './complaints.ts';
import { hasNews, lastActivityOf, mayMove, type Reporter, type Side, type Ticket } from './tickets.ts';

/**
 * The list's status filter and counts use these codes too, and the codes for moves in the staff's
 * status route must agree with them.
 */
export const STATUS_CODES = { pending: 1, handling: 2, resolved: 3, closed: 4 } as const;
export const CATEGORY_LABELS = {
  bug: '功能异常',
  feature: '功能建议',
  experience: '体验问题',
  other: '其他',
};

const STATUS_LABELS = { pending: '待处理', handling: '处理中', resolved: '已解决', closed: '已关闭' };
/**
 * Looked up by severity less one, so 1 gives 一般 and 3 gives 完全不可用.
 */
const SEVERITY_LABELS = ['一般', '影响使用', '完全不可用'];
const AUTHOR_LABELS = { reporter: '提单人', support: '处理人', system: '系统' };

/**
 * Gives an empty name when the account or staff member is not found.
 */
export const nameOf = ({ side, id }: Reporter) =>
  (side === 'member' ? members.get(id)?.nickname : staffMembers.get(id)?.name) ?? '';

export const ticketRow = (ticket: Ticket, side: Side) => ({
  id: ticket.id,
  title: ticket.title,
  status: STATUS_CODES[ticket.state],
  statusLabel: STATUS_LABELS[ticket.state],
  categoryLabel: CATEGORY_LABELS[ticket.category],
  source: ticket.reporter.side,
  sourceLabel: ticket.reporter.side === 'member' ? '会员' : '员工',
  reporterName: nameOf(ticket.reporter),
  handlerName: ticket.handlerName,
  attachmentCount: ticket.attachments.length,
  unread: hasNews(ticket, side),
  lastMessageAt: ticket.thread.length > 0 ? isoText(lastActivityOf(ticket)) : undefined,
  createdAt: isoText(ticket.createdAt),
});

/**
 * The flags for reopening and closing come from mayMove, the check moveTicket itself applies. A
 * message's id is its position in the thread, which stays stable because entries are only
 * appended.
 */
export const ticketDetail = (ticket: Ticket, side: Side) => ({
  ticket: {
    ...ticketRow(ticket, side),
    severityLabel: SEVERITY_LABELS[ticket.severity - 1],
    description: ticket.description,
    expected: ticket.expected,
    steps: ticket.steps,
    attachments: ticket.attachments,
    platform: ticket.platform,
    appVersion: ticket.appVersion,
    canReply: ticket.state !== 'closed',
    canReopen: mayMove(ticket, side, 'handling'),
    canClose: mayMove(ticket, side, 'closed'),
    isReporter: side === 'reporter',
  },
  messages: ticket.thread.map(({ author, createdAt, ...entry }, index) => ({
    ...entry,
    id: index + 1,
    authorType: author,
    authorLabel: AUTHOR_LABELS[author],
    createdAt: isoText(createdAt),
  })),
});

/**
 * Adds 1 to the index, the reverse of what the complaint route does on filing.
 */
export const complaintRow = (complaint: Complaint) => ({
  complaint_id: complaint.id,
  complaint_type: COMPLAINT_TARGETS.indexOf(complaint.about) + 1,
  content: complaint.content,
  status: complaint.status,
  created_at: dateTimeText(complaint.createdAt),
});
