/*
 * Serves support tickets to members and staff, and takes members' complaints about stores. Each
 * ticket request is first turned into a viewer, which settles what tickets it can reach and,
 * ticket by ticket, whether it acts as reporter or as support; the ticket functions then apply
 * that side's rules. Members and staff share one set of handlers and differ in sign-in and paging.
 */
import { refuse } from '../../core/refusal.ts';
import { activeAt } from '../../core/staff.ts';
import { notifyStaff } from '../../core/staffNotices.ts';
import { listPage, offsetPage, platformPage } from '../../http/paging.ts';
import { requireStaffAccount } from '../../http/rights.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Routes, Subject } from '../../http/subject.ts';
import { HANDLERS, TICKET } from './cast.ts';
import { COMPLAINT_TARGETS, complaintsAbout, fileComplaint } from './complaints.ts';
import { seedSupport } from './seed.ts';
import {
  hasNews,
  lastActivityOf,
  markSeen,
  moveTicket,
  openTicket,
  tickets,
  ticketsOf,
  writeInTicket,
  type Move,
  type Report,
  type Reporter,
  type Side,
  type Ticket,
} from './tickets.ts';
import { CATEGORY_LABELS, complaintRow, nameOf, STATUS_CODES, ticketDetail, ticketRow } from './wire.ts';

interface Viewer {
  self: Reporter;
  isHandler: boolean;
}

const memberViewer = (call: Call): Viewer => ({
  self: { side: 'member', id: requireMember(call).id },
  isHandler: false,
});

/**
 * Handlers are recognised by phone, not by staff id, so the match holds for whichever staff record
 * the account is using.
 */
function staffViewer(call: Call): Viewer {
  const { id, phone } = requireStaffAccount(call);
  return { self: { side: 'staff', id }, isHandler: HANDLERS.some((handler) => handler.phone === phone) };
}

const visibleTo = ({ self, isHandler }: Viewer) => (isHandler ? tickets.all() : ticketsOf(self));

/**
 * A handler looking at a ticket of their own counts as its reporter, not as support. Side and id
 * must both match, since members and staff are numbered in separate tables.
 */
const sideOf = ({ self }: Viewer, { reporter }: Ticket): Side =>
  reporter.side === self.side && reporter.id === self.id ? 'reporter' : 'support';

/**
 * Counts tickets, not messages: three new replies in one ticket add 1.
 */
const unreadOf = (viewer: Viewer) => ({
  unread: visibleTo(viewer).filter((ticket) => hasNews(ticket, sideOf(viewer, ticket))).length,
});

/**
 * A ticket outside the viewer's reach is refused with the same message as the table's own, 反馈不存在.
 * The pair returned is spread into the ticket functions as their first two arguments.
 */
function ticketFor(viewer: Viewer, call: Call): [Ticket, Side] {
  const ticket = tickets.need(call.int('id'), (asked) => visibleTo(viewer).includes(asked));
  return [ticket, sideOf(viewer, ticket)];
}

/**
 * Out-of-range input is bent rather than refused: severity 0 becomes 1 and 9 becomes 3, and an
 * unknown category becomes 'other'. Trimming here lets openTicket refuse a title made of spaces.
 */
function reportOf(call: Call): Report {
  const category = call.text('category');
  const severity = call.int('severity', 1);
  return {
    title: call.text('title').trim(),
    description: call.text('description').trim(),
    expected: call.text('expected'),
    steps: call.text('steps'),
    category: Object.hasOwn(CATEGORY_LABELS, category) ? (category as Report['category']) : 'other',
    severity: Math.min(Math.max(severity, 1), 3),
    attachments: call.list('attachments').map(String),
    pagePath: call.text('pagePath'),
    platform: call.text('platform'),
    appVersion: call.text('appVersion', call.text('app_version')),
  };
}

/** One service with two faces, so the staff's routes stand here too. */
const ticketRoutes = (
  base: `/${string}`,
  viewerOf: (call: Call) => Viewer,
  pageOf: (call: Call, all: Ticket[]) => Ticket[],
): Routes => ({
  [`GET ${base}`](call: Call) {
    const viewer = viewerOf(call);
    const all = visibleTo(viewer).sort((a, b) => lastActivityOf(b) - lastActivityOf(a));
    // Status 0 lets every ticket through.
    const inStatus = (status: number) => all.filter(({ state }) => !status || STATUS_CODES[state] === status);
    // Counted before the status filter and paging, so the totals stay put while the list changes.
    // One pending, one resolved and one closed ticket give { all: 3, 1: 1, 2: 0, 3: 1, 4: 1 }.
    const counts = Object.values(STATUS_CODES).map((status) => [status, inStatus(status).length]);
    return {
      list: pageOf(call, inStatus(call.int('status'))).map((row) => ticketRow(row, sideOf(viewer, row))),
      counts: { all: all.length, ...Object.fromEntries(counts) },
    };
  },
  [`POST ${base}`]: (call: Call) => ({ id: openTicket(viewerOf(call).self, reportOf(call)).id }),
  [`GET ${base}/:id`](call: Call) {
    const [ticket, side] = ticketFor(viewerOf(call), call);
    // Reading clears the news for this side, and doing it before the detail is built makes the
    // answer itself say unread: false.
    markSeen(ticket, side);
    return ticketDetail(ticket, side);
  },
  [`POST ${base}/:id/messages`](call: Call) {
    const viewer = viewerOf(call);
    const attachments = call.list('attachments').map(String);
    writeInTicket(...ticketFor(viewer, call), nameOf(viewer.self), call.text('content').trim(), attachments);
  },
});

/**
 * There is no 1, since no move leads back to pending; a status missing here is refused by the
 * route.
 */
const MOVE_OF_STATUS: Record<number, Move> = { 2: 'handling', 3: 'resolved', 4: 'closed' };

export const support: Subject = {
  seed: seedSupport,

  routes: {
    ...ticketRoutes(
      '/v1/platform/support/tickets',
      memberViewer,
      (call, all) => platformPage(call, all).rows,
    ),
    'POST /v1/platform/support/tickets/:id/close': (call) =>
      moveTicket(...ticketFor(memberViewer(call), call), 'closed'),
    'POST /v1/platform/support/tickets/:id/reopen': (call) =>
      moveTicket(...ticketFor(memberViewer(call), call), 'handling'),
    'GET /v1/platform/support/unread': (call) => unreadOf(memberViewer(call)),

    ...ticketRoutes(
      '/api/support/tickets',
      staffViewer,
      (call, all) => listPage(call, all, (row) => row).list,
    ),
    'POST /api/support/tickets/:id/status': (call) =>
      moveTicket(
        ...ticketFor(staffViewer(call), call),
        MOVE_OF_STATUS[call.int('status')] ?? refuse('状态不正确'),
      ),
    'GET /api/support/badge': (call) => unreadOf(staffViewer(call)),

    'POST /v1/platform/other/complaint/add'(call) {
      // Types count from 1, so 1 picks 'stadium' at index 0, while 0 looks up index -1, finds
      // nothing and is refused. A coach_id of 0 means no coach was named.
      const { id, storeId, content } = fileComplaint({
        memberId: requireMember(call).id,
        storeId: call.int('stadium_id'),
        about: COMPLAINT_TARGETS[call.int('complaint_type') - 1] ?? refuse('请选择类别'),
        coachId: call.int('coach_id') || null,
        anonymous: call.int('anonymous') === 1,
        content: call.text('content').trim(),
        images: call.list('imgs').map(String),
      });
      // The notice carries the complaint's text and id, but not who wrote it.
      for (const staff of activeAt(storeId, 'manager')) {
        notifyStaff(staff, {
          title: '有新的客户投诉',
          content,
          path: '/crm-ops?tab=c',
          resourceId: id,
        });
      }
    },
    'POST /v1/platform/other/complaint/list'(call) {
      const { id } = requireMember(call);
      // The index is by store, so other members' complaints must be filtered out here.
      const own = complaintsAbout(call.int('stadium_id')).filter(({ memberId }) => memberId === id);
      return { complaint_list: offsetPage(call, own.toReversed()).map(complaintRow) };
    },
  },

  levers: {
    'ticket-is-answered': {
      about: "The platform's team answers `ticketId` with `text`, and marks it `resolved` if that is set.",
      example: { ticketId: TICKET.pending, text: '好建议，已经排进下个版本。', resolved: true },
      // Writing first turns a pending ticket to handling, from which it can still be resolved.
      // With `resolved` set, a ticket already resolved gets the text and then refuses the move.
      pull(input) {
        const ticket = tickets.need(input.int('ticketId'));
        writeInTicket(ticket, 'support', '客服小乐', input.text('text'));
        if (input.flag('resolved')) moveTicket(ticket, 'support', 'resolved');
      },
    },
  },
};
