/*
 * Serves the member's side of the chats over HTTP and lets levers play the other side. One builder
 * makes the list, read, send, clear, delete and recall routes for each kind of peer; a handler
 * signs the caller in, works out the peer from the request where it needs one, and leaves the
 * rules to the conversation functions. Rows are shaped for the viewer before they go out. Reading
 * a conversation does not mark it as read; that takes the separate mark_read route.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import { refuse } from '../../core/refusal.ts';
import type { Input } from '../../http/Input.ts';
import { platformPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Routes, Subject } from '../../http/subject.ts';
import {
  clearHistory,
  coachParty,
  conversationOf,
  conversationsOf,
  deleteFor,
  faceOf,
  markRead,
  member,
  recall,
  say,
  storeDesk,
  type Party,
} from './conversations.ts';
import { chatAtLength, seedChats } from './seed.ts';
import { conversationRow, messageRow } from './wire.ts';

/**
 * The request field that holds the peer's id, by kind. For a business it is the store's id, not
 * the business's, in line with how a desk is identified.
 */
const ID_FIELDS = new Map([
  ['business', 'stadium_id'],
  ['member', 'peer_member_id'],
  ['coach', 'coach_id'],
]);

const caller = (call: Call) => member(requireMember(call).id);

function peerOf(call: Call, kind: string): Party {
  // The kind may be free text, as mark_read passes its `scope` here. One that is not in the map is
  // refused before the cast can let it through.
  const peer = { kind, id: call.int(ID_FIELDS.get(kind) ?? refuse('会话类型不正确')) } as Party;
  // Called for its refusal alone: a peer that does not exist ends the request here.
  faceOf(peer);
  return peer;
}

/** The three kinds of chat have the same routes under paths of their own. */
const chatRoutes = (kind: Party['kind'], base: `/${string}`, session = 'session'): Routes => ({
  [`GET ${base}/list`]: (call: Call) => ({
    list: conversationsOf(caller(call))
      .filter(({ peer }) => peer.kind === kind)
      .map(conversationRow),
  }),
  [`GET ${base}/${session}`](call: Call) {
    const viewer = caller(call);
    // Two parties who have not talked yet have no view, which reads as an empty list and not as an
    // error.
    const held = conversationOf(viewer, peerOf(call, kind))?.messages ?? [];
    // Views are kept oldest first, so they are turned round on a copy to put the latest messages
    // on the first page. The view's own order must not change, as its last entry serves as the
    // latest message.
    const { rows, page } = platformPage(call, held.toReversed(), 30);
    return { messages: rows.map((message) => messageRow(message, viewer)), page };
  },
  [`POST ${base}/send`](call: Call) {
    const sender = caller(call);
    const message = say(sender, peerOf(call, kind), {
      content: call.text('content'),
      mediaUrl: call.text('media_url'),
      replyToId: call.int('reply_to_message_id') || undefined,
    });
    return messageRow(message, sender);
  },
  [`POST ${base}/clear`]: (call: Call) => clearHistory(caller(call), peerOf(call, kind)),
  // The message id is enough here and for a recall; no peer is read from the request.
  [`POST ${base}/delete_message`]: (call: Call) => deleteFor(caller(call), call.int('message_id')),
  [`POST ${base}/recall`]: (call: Call) => recall(caller(call), call.int('message_id')),
});

/**
 * A store goes before a coach, and a coach before a member, when the input names more than one.
 */
function speakerOf(input: Input): Party {
  if (input.has('storeId')) return storeDesk(input.int('storeId'));
  return input.has('coachId') ? coachParty(input.int('coachId')) : member(input.int('peerId'));
}

export const chat: Subject = {
  seed: seedChats,

  routes: {
    ...chatRoutes('business', '/v1/platform/message/business_chat'),
    ...chatRoutes('member', '/v1/platform/message/member_chat'),
    ...chatRoutes('coach', '/v1/platform/tennis_chat', 'session/:coach_id'),
    'POST /v1/platform/message/mark_read': (call) => markRead(caller(call), peerOf(call, call.text('scope'))),
  },

  levers: {
    'chat-is-answered': {
      about: 'The desk of `storeId`, the coach `coachId` or the member `peerId` writes `text` to `memberId`.',
      example: { memberId: PEOPLE.regular.id, storeId: STORE.chaoyang, text: '今晚 8 点还有一片室内场。' },
      pull(input) {
        const speaker = speakerOf(input);
        // Sending checks only the receiver, so the speaker's existence has to be checked here.
        faceOf(speaker);
        say(speaker, member(input.int('memberId')), { content: input.text('text') });
      },
    },
    'chat-grows-long': {
      about: '`memberId` and `peerId` (or `storeId`, or `coachId`) exchange `count` messages.',
      example: { memberId: PEOPLE.regular.id, peerId: PEOPLE.rival.id, count: 2000 },
      // The member comes first and so writes one message in three; the other party writes the
      // rest.
      pull: (input) =>
        chatAtLength(member(input.int('memberId')), speakerOf(input), input.int('count', 2000)),
    },
  },
};
