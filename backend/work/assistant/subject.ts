/*
 * Runs the assistant's conversations: a message is worked out into an answer and perhaps a
 * proposed change, and a later call approves or rejects that change. Working out and storing are
 * separate steps, so the plain and the streamed route share one preparation and differ only in
 * when they finish it. Proposals live on their messages and leave "pending" once. Refusals from
 * tools become text or a failed status instead of ending the request.
 */
import { randomUUID } from 'node:crypto';

import { Refusal, refuse } from '../../core/refusal.ts';
import { eventStream } from '../../http/eventStream.ts';
import { requireStaffAccount } from '../../http/rights.ts';
import type { Call, Subject } from '../../http/subject.ts';
import { Desk } from './Desk.ts';
import {
  conversations,
  currentConversationOf,
  messages,
  messagesOf,
  say,
  type Answer,
  type Conversation,
  type Trace,
} from './records.ts';
import { attempt } from './trying.ts';
import { answerTo, suggestionsFor, topicOf } from './understanding.ts';
import { messageToWire, proposalToWire, replyToWire } from './wire.ts';

const MOST_SIGNS = 500;
const OUTCOME_TEXT = { done: '已执行', failed: '执行失败', rejected: '已取消' };

/**
 * A reset wins over a conversation id, and an id counts only if the conversation belongs to this
 * person. With neither, the latest one goes on, or a first one is opened.
 */
function conversationAsked(call: Call, staffId: number): Conversation {
  if (call.flag('reset')) return conversations.add({ staffId });
  if (call.has('conversationId')) {
    return conversations.need(call.int('conversationId'), (one) => one.staffId === staffId);
  }
  return currentConversationOf(staffId) ?? conversations.add({ staffId });
}

/**
 * Works out a turn. Only `finish` adds it to the conversation, so a turn that was cut off and repeated is there once.
 */
function prepareTurn(call: Call) {
  const desk = new Desk(call);
  const words = call.text('message').trim() || refuse('请输入内容');
  if (words.length > MOST_SIGNS) refuse(`一次最多 ${MOST_SIGNS} 字`);
  const conversation = conversationAsked(call, desk.acting.staff.id);
  const conversationId = conversation.id;

  const topic = topicOf(desk, words, conversation.topic);
  // Passed on so that words without a topic, such as "好的", can be answered with how to confirm
  // what is waiting.
  const hasProposal = messagesOf(conversationId).some(({ proposal }) => proposal?.status === 'pending');
  const result = topic
    ? attempt(() => topic.tool.run(desk, topic.words))
    : answerTo(desk, words, hasProposal);
  const error = result instanceof Refusal ? result.message : undefined;
  const { text, navigate, action, awaits }: Answer =
    result instanceof Refusal ? { text: `这件事我办不了：${error}。` } : result;
  const traces: Trace[] = topic
    ? [{ tool: topic.tool.key, label: topic.tool.label, kind: topic.tool.kind, error }]
    : [];

  function finish() {
    // Without a topic this clears the former one, so later words cannot build on it.
    conversations.update(conversation, { topic: topic && { ...topic, awaits } });
    say({ conversationId, role: 'user', content: words });
    // Keeps the place with the proposal, since the decision may be sent from another workspace or
    // store.
    const proposal = action && { ...action, id: randomUUID(), place: desk.place, status: 'pending' as const };
    return replyToWire(say({ conversationId, role: 'assistant', content: text, traces, navigate, proposal }));
  }
  return { conversationId, text, traces, finish };
}

/**
 * Storing happens in the last step, so a reader who stops earlier leaves no messages behind.
 */
function* eventsOf({ conversationId, text, traces, finish }: ReturnType<typeof prepareTurn>) {
  yield { type: 'meta', conversationId };
  // The error is split off so that the "start" event does not give away the outcome.
  for (const { error, ...use } of traces) {
    yield { type: 'tool', status: 'start', ...use };
    yield { type: 'tool', status: error ? 'error' : 'ok', ...use, error };
  }
  // A table's rows come whole: half a row would show as text.
  for (const piece of text.match(/(?:\|.*\n?){1,2}|[^|]{1,4}/gu) ?? []) yield { type: 'delta', text: piece };
  yield { type: 'done', result: finish() };
}

function decide(call: Call) {
  const staff = requireStaffAccount(call);
  const { id, conversationId, proposal } = messages.need(
    call.int('messageId'),
    (message) => conversations.need(message.conversationId).staffId === staff.id,
  );
  if (proposal?.id !== call.text('actionId')) refuse('操作不存在', 404);
  // A repeated decision, even the opposite one, gets the first outcome and changes nothing.
  if (proposal.status !== 'pending') return proposalToWire(proposal, id);

  // In the workspace and store where it was proposed, with the rights of this moment.
  const approved = call.flag('approve');
  // The desk is built inside the attempt, so a right lost since the proposal also ends as
  // "failed".
  const result = approved && attempt(() => proposal.carryOut(new Desk(call, proposal.place)));
  proposal.error = result instanceof Refusal ? result.message : undefined;
  proposal.status = proposal.error ? 'failed' : approved ? 'done' : 'rejected';
  // A proposal that is done can no longer be reworded.
  if (proposal.status === 'done' && messagesOf(conversationId).at(-1)?.id === id) {
    conversations.update(conversations.need(conversationId), { topic: undefined });
  }
  const content = `${OUTCOME_TEXT[proposal.status]}：${proposal.error ?? proposal.summary}`;
  // Must follow the check for the last message above: this note would itself be the last, and the
  // topic would never be cleared.
  say({ conversationId, role: 'note', content, outcome: proposal.status });
  return proposalToWire(proposal, id);
}

export const workAssistant: Subject = {
  routes: {
    'GET /api/assistant/bootstrap'(call) {
      // Opening the page creates no conversation; before the first message the id is null and the
      // history empty.
      const desk = new Desk(call);
      const current = currentConversationOf(desk.acting.staff.id);
      return {
        conversationId: current?.id ?? null,
        history: current ? messagesOf(current.id).map(messageToWire) : [],
        suggestions: suggestionsFor(desk),
      };
    },
    'POST /api/assistant/chat': (call) => prepareTurn(call).finish(),
    'POST /api/assistant/chat/stream': (call) => eventStream(eventsOf(prepareTurn(call))),
    'POST /api/assistant/actions/decide': decide,
  },
};
