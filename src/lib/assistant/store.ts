import { create } from 'zustand';

import { localDay } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { onSignOut } from '@/lib/session/signOut';

import { runAgent, type Turn } from './agent';
import { failureText, isPassing, isRefusal, trimTurns } from './rules';
import { clearSession, loadSession, saveSession } from './session';
import type { AgentEvent, AgentMessage, AssistantBubble, BubbleContent } from './types';

const WELCOME = '你好，我是你的约球助手 👋\n订场、约课、找局、约教练、组局，直接用一句话告诉我就行～';
const NEW_DAY = '——以上是之前的对话——\n新的一天，有什么想约的直接说～';

interface Conversation {
  messages: AssistantBubble[];
  history: AgentMessage[];
  nextId: number;
}

interface AssistantState extends Conversation {
  /** The text in the field. */
  draft: string;
  busy: boolean;
  /** The bubble into which the answer streams. */
  openId: number | null;
}

interface AssistantStore extends AssistantState {
  /** Reads the stored conversation, but only once. */
  restore(): Promise<void>;
  setDraft(draft: string): void;
  /** Runs one turn, with the draft or with the given words. */
  send(words?: string): Promise<void>;
  /** Ends the turn, and puts its words back into the field. */
  stop(): void;
  startOver(): void;
}

const EMPTY: Conversation = { messages: [{ id: 0, role: 'ai', text: WELCOME }], history: [], nextId: 1 };
const FRESH: AssistantState = { ...EMPTY, draft: '', busy: false, openId: null };

const withBubble = ({ messages, nextId }: Conversation, content: BubbleContent) => ({
  messages: [...messages, { id: nextId, ...content }],
  nextId: nextId + 1,
});

/** On a new day the model starts without history, since "tomorrow" now means another day. */
const withNewDay = (conversation: Conversation): Conversation => ({
  ...withBubble(conversation, { role: 'ai', text: NEW_DAY }),
  history: [],
});

function afterEvent(state: AssistantState, event: AgentEvent): Partial<AssistantState> {
  if (event.type === 'flush') return { openId: null };
  if (event.type === 'cards') {
    return { ...withBubble(state, { role: 'ai', group: event.group }), openId: null };
  }
  if (state.openId === null) {
    return { ...withBubble(state, { role: 'ai', text: event.text }), openId: state.nextId };
  }
  return {
    messages: state.messages.map((bubble) =>
      bubble.id === state.openId && !bubble.group ? { ...bubble, text: bubble.text + event.text } : bubble,
    ),
  };
}

export const useAssistant = create<AssistantStore>((set, get) => {
  let restoring: Promise<void> | undefined;
  /** The day of the last turn. */
  let day = localDay(serverDate());
  // Both are aborted at sign-out, so that nothing still under way reaches the next member.
  let visit = new AbortController();
  let turn = new AbortController();
  let question = '';
  let reached: Turn = { messages: [], cards: 0 };

  onSignOut(() => {
    visit.abort();
    turn.abort();
    visit = new AbortController();
    set(FRESH);
  });

  function change(changes: Partial<AssistantState>) {
    set(changes);
    const { messages, history, nextId, openId } = get();
    saveSession(messages, history, nextId, openId === null ? 0 : undefined);
  }

  async function readStored({ signal } = visit) {
    const stored = await loadSession();
    if (!stored || signal.aborted) return;
    const { contextReset, ...conversation } = stored;
    const unanswered = conversation.messages.at(-1);
    set(contextReset ? withNewDay(conversation) : conversation);
    // The app was closed before the answer came: as after a failure, the words can be sent again.
    if (unanswered?.role === 'user' && !get().busy && !get().draft) set({ draft: unanswered.text });
  }

  /** A failure that may pass is retried once, silently. If the retry fails too, the first error is shown. */
  async function answer(signal: AbortSignal): Promise<void> {
    function onEvent(event: AgentEvent) {
      if (!signal.aborted) change(afterEvent(get(), event));
    }

    try {
      return await runAgent(reached, onEvent, signal);
    } catch (failure) {
      if (signal.aborted || !isPassing(failure)) throw failure;
      set({ openId: null });
      return runAgent(reached, onEvent, signal).catch(() => Promise.reject(failure));
    }
  }

  return {
    ...FRESH,

    restore: () => (restoring ??= readStored()),

    setDraft: (draft) => set({ draft }),

    async send(words) {
      const text = (words ?? get().draft).trim();
      if (!text || get().busy) return;
      turn = new AbortController();
      const { signal } = turn;
      question = text;
      reached = { messages: [], cards: 0 };
      set({ busy: true, draft: '' });
      await get().restore();
      if (signal.aborted) return;

      const today = localDay(serverDate());
      if (day !== today && get().history.length > 0) change(withNewDay(get()));
      day = today;
      change(withBubble(get(), { role: 'user', text }));
      const asked: AgentMessage[] = [...get().history, { role: 'user', content: text }];
      reached = { messages: asked, cards: 0 };
      const outcome = await answer(signal).then(
        () => ({ history: trimTurns(reached.messages) }),
        (failure: unknown) => ({
          ...withBubble(get(), { role: 'ai', text: failureText(failure) }),
          history: isRefusal(failure) ? get().history : trimTurns(reached.messages),
          draft: text,
        }),
      );
      if (!signal.aborted) change({ ...outcome, busy: false, openId: null });
    },

    stop() {
      if (!get().busy) return;
      turn.abort();
      // The cards stay on screen, so they also stay in the model's history.
      const found = reached.cards > 0 && { history: trimTurns(reached.messages) };
      change({ busy: false, openId: null, draft: question, ...found });
    },

    startOver() {
      if (get().busy) return;
      void clearSession();
      set(EMPTY);
    },
  };
});
