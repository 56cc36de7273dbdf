/*
 * Holds the state of an assistant conversation and turns each question, stream event and decision
 * into changes of it. `send` puts the question and an empty answer into the transcript, and `hear`
 * fills that answer as events come in, until "done" swaps it for the final one. A round number
 * kept outside the state separates the present conversation from turns that began before
 * `startOver`. Failures end up in `error` as text instead of being thrown to the caller.
 */
import { createStore } from 'zustand';

import { showAlert } from '@/lib/dialog/alerts';
import { NotSentAgain } from '@/lib/http/refusal';
import { serverDate } from '@/lib/http/serverClock';
import { errorText } from '@/lib/load/errorText';
import { WORKSPACE_LABEL } from '@/lib/workSession/workspaces';
import { useWorkStore } from '@/lib/workSession/workStore';

import { assistantApi } from './api';
import { upsertTrace, withDecision } from './rules';
import { takeTurn } from './turn';
import type {
  WorkAssistantEvent,
  WorkAssistantMessage,
  WorkAssistantProposal,
  WorkAssistantReply,
  WorkAssistantRequest,
} from './types';

interface ConversationState {
  /** Null when the next turn starts a new conversation. */
  conversationId: WorkAssistantReply['conversationId'];
  messages: WorkAssistantMessage[];
  suggestions: string[];
  /**
   * What `send` takes when it is called without a text.
   */
  draft: string;
  busy: boolean;
  /**
   * The proposal whose decision is on its way to the backend.
   */
  deciding: WorkAssistantProposal['id'] | null;
  error: string;
  /** Rises whenever the transcript should show its end. */
  scrolls: number;
  open(): Promise<void>;
  setDraft(draft: string): void;
  send(text?: string): Promise<void>;
  decide(messageId: string, proposal: WorkAssistantProposal, approve: boolean): Promise<void>;
  startOver(): void;
}

export type Conversation = ReturnType<typeof createConversation>;

/**
 * A null id is left out of the request and sets `reset` instead, which asks for a new
 * conversation.
 */
function requestOf(
  message: string,
  conversationId: ConversationState['conversationId'],
): WorkAssistantRequest {
  const { workspace } = useWorkStore.getState();
  return {
    conversationId: conversationId ?? undefined,
    message,
    page: { title: workspace ? WORKSPACE_LABEL[workspace] : undefined },
    reset: conversationId === null,
  };
}

const said = (id: string, role: string, content: string): WorkAssistantMessage => ({
  id,
  role,
  content,
  meta: {},
  createdAt: serverDate().toISOString(),
});

/**
 * The answer takes the backend's message id here. `decide` can turn that id into a number, and
 * `open` can recognize the message in a history that loads later.
 */
const answerOf = ({ messageId, reply, proposals, traces, navigate }: WorkAssistantReply) => ({
  ...said(messageId, 'assistant', reply),
  meta: { proposals, traces, navigate },
});

/** The state of one visit to the assistant. The conversation itself lives on the backend. */
export const createConversation = () =>
  createStore<ConversationState>((set, get) => {
    /** Rises with every new conversation, so that late replies to an older one are dropped. */
    let round = 0;

    const scroll = () => set({ scrolls: get().scrolls + 1 });

    // An id that is not in the transcript changes nothing. Updates that come after an answer was
    // finished, removed or cleared away rely on this.
    const change = (id: string, changed: (message: WorkAssistantMessage) => WorkAssistantMessage) =>
      set({ messages: get().messages.map((message) => (message.id === id ? changed(message) : message)) });

    function hear(event: WorkAssistantEvent, answerId: string) {
      switch (event.type) {
        case 'delta':
          change(answerId, (answer) => ({ ...answer, content: answer.content + event.text }));
          return scroll();
        case 'replace':
          return change(answerId, (answer) => ({ ...answer, content: event.text }));
        case 'tool':
          return change(answerId, (answer) => ({
            ...answer,
            meta: { traces: upsertTrace(answer.meta.traces ?? [], event) },
          }));
        case 'meta':
          // Taken over as soon as it is known, so the next question stays in this conversation
          // even if the stream breaks off before "done".
          return set({ conversationId: event.conversationId });
        case 'done':
          set({ conversationId: event.result.conversationId });
          // Replaces the temporary id as well, so a delta that follows finds no message and is
          // dropped.
          return change(answerId, () => answerOf(event.result));
        case 'error':
          return set({ error: event.message || '回复中断' });
      }
    }

    return {
      conversationId: null,
      messages: [],
      suggestions: [],
      draft: '',
      busy: false,
      deciding: null,
      error: '',
      scrolls: 0,

      async open() {
        try {
          const { conversationId, history, suggestions } = await assistantApi.bootstrap();
          set({ suggestions });
          // After `startOver` the old history must not come back, though the suggestions above are
          // still used.
          if (round > 0) return;
          // If a question was sent while this loaded, it stays, and so does the conversation that it began.
          const { messages } = get();
          // A turn that finished during loading may already be in the history; its messages are
          // not shown twice when the ids match.
          const earlier = history.filter(({ id }) => !messages.some((message) => message.id === id));
          set({ messages: [...earlier, ...messages], ...(messages.length === 0 && { conversationId }) });
          scroll();
        } catch (error) {
          set({ error: errorText(error, '加载失败') });
        }
      },

      setDraft: (draft) => set({ draft }),

      async send(text = get().draft) {
        const { busy, messages, conversationId } = get();
        const words = text.trim();
        // Nothing is awaited between this check and `busy: true`, so two quick calls cannot both
        // get through.
        if (!words || busy) return;

        const ownRound = round;
        const answerId = `a-${Date.now()}`;
        // Gives the events a message to write into from the start. Its id is temporary and lasts
        // until "done".
        const placeholder = { ...said(answerId, 'assistant', ''), meta: { traces: [] }, streaming: true };
        set({
          draft: '',
          error: '',
          busy: true,
          messages: [...messages, said(`u-${Date.now()}`, 'user', words), placeholder],
        });
        scroll();

        let hasText = false;
        try {
          await takeTurn(requestOf(words, conversationId), (event) => {
            // Noted even for an outdated round, since it records what the stream delivered and not
            // what was shown.
            hasText ||= event.type === 'delta';
            if (round === ownRound) hear(event, answerId);
          });
        } catch (error) {
          if (round === ownRound) set({ error: errorText(error, '发送失败') });
          // A partly written answer stays beside the error. One without any text would be an empty
          // bubble, so it goes.
          if (!hasText) set({ messages: get().messages.filter(({ id }) => id !== answerId) });
        }
        change(answerId, (answer) => ({ ...answer, streaming: false }));
        // Reached after success and failure alike. `startOver` does not reset `busy`, so an old
        // turn holds back the next question until it gets here.
        set({ busy: false });
        scroll();
      },

      async decide(messageId, proposal, approve) {
        const { deciding, error: earlier } = get();
        // A second press on the same proposal does nothing while the first is under way.
        if (deciding === proposal.id) return;
        set({ deciding: proposal.id, error: '' });
        try {
          // If the proposal names no message, the id of the one it is shown in is used: "71"
          // becomes 71.
          const decided = await assistantApi.decide(
            proposal.messageId ?? Number(messageId),
            proposal.id,
            approve,
          );
          set({ messages: get().messages.map((message) => withDecision(message, proposal.id, decided)) });
          if (approve && decided.status === 'done') showAlert('已执行', proposal.summary);
          if (decided.status === 'failed') showAlert('执行失败', decided.error);
        } catch (error) {
          // `NotSentAgain` is not reported as a new failure; the error that was showing before is
          // put back.
          set({ error: error instanceof NotSentAgain ? earlier : errorText(error, '操作失败') });
        }
        set({ deciding: null });
      },

      startOver() {
        // Must rise along with the clearing, or a turn still running would write its events and
        // errors into the new conversation.
        round += 1;
        set({ messages: [], conversationId: null, error: '' });
      },
    };
  });
