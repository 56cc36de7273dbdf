import { createStore } from 'zustand';

import { isForeground } from '@/lib/device/appState';
import { localDayClock, pad2 } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { untilAnswered } from '@/lib/http/untilAnswered';
import { errorText } from '@/lib/load/errorText';

import {
  deleteMessage,
  getCachedSession,
  getSession,
  markChatRead,
  PAGE_SIZE,
  recallMessage,
  sendMessage,
} from './api';
import { conversationsChanged } from './inbox';
import { serverIdOf } from './rules';
import type { ChatMessage, ChatTarget } from './types';

export interface Outgoing {
  msgType: number;
  content?: string;
  /** What the pending message shows, and what is sent unless `upload` answers another address. */
  mediaUrl?: string;
  upload?: () => Promise<string>;
  replyTo?: number;
}

interface ConversationState {
  /** Newest first, as are the others. */
  pending: ChatMessage[];
  /** An unbroken run of the backend's messages, from the newest back. */
  history: ChatMessage[];
  /** Why the latest read failed; empty when it did not. */
  error: string;
}

let lastLocalTime = 0;

function pendingMessage({ msgType, content = '', mediaUrl = '', replyTo }: Outgoing): ChatMessage {
  const now = serverDate();
  lastLocalTime = Math.max(now.getTime(), lastLocalTime + 1);
  return {
    id: `local-${lastLocalTime}`,
    msgType,
    content,
    mediaUrl,
    isMine: true,
    replyTo,
    senderAvatar: '',
    duration: 0,
    createdAt: `${localDayClock(now)}:${pad2(now.getSeconds())}`,
    recalled: false,
  };
}

/** The newest page, then the messages shown before, if the two overlap. Unchanged messages stay the same objects. */
function withNewestPage(history: ChatMessage[], page: ChatMessage[], hasOlder: boolean): ChatMessage[] {
  // A short page may be the whole conversation, of which the oldest message was deleted elsewhere.
  const goesOn = hasOlder || page.length >= PAGE_SIZE;
  const meeting = goesOn ? history.findIndex(({ id }) => id === page.at(-1)?.id) : -1;
  const newest = page.map((message) => {
    const shown = history.find(({ id }) => id === message.id);
    return shown && JSON.stringify(shown) === JSON.stringify(message) ? shown : message;
  });
  const merged = meeting < 0 ? newest : [...newest, ...history.slice(meeting + 1)];
  const unchanged =
    merged.length === history.length && merged.every((message, at) => message === history[at]);
  return unchanged ? history : merged;
}

/** One open chat: its messages, and the ways in which they change. */
export class Conversation {
  readonly store = createStore<ConversationState>(() => ({ pending: [], history: [], error: '' }));
  readonly #target: ChatTarget;
  /** Pending messages that the backend has taken. */
  readonly #taken = new WeakSet<ChatMessage>();
  #reads = 0;
  /** A reply to a read with this number or a lower one is out of date. */
  #shownRead = 0;
  #older: 'unknown' | 'more' | 'loading' | 'none' = 'unknown';
  /** Whether the history goes on with messages of older pages. */
  #hasOlder = false;
  #watched = false;

  constructor(target: ChatTarget) {
    this.#target = target;
  }

  /** Marks the chat as being looked at, so that what arrives counts as read. Answers how to stop. */
  watch(): () => void {
    this.#watched = true;
    return () => void (this.#watched = false);
  }

  async showStored(): Promise<void> {
    const history = await getCachedSession(this.#target);
    if (this.#shownRead === 0) this.store.setState({ history });
  }

  async readNewest(): Promise<void> {
    await this.#read().catch((error) => this.store.setState({ error: errorText(error, '加载失败') }));
    if (this.#watched && isForeground()) await markChatRead(this.#target);
  }

  async #read() {
    const read = ++this.#reads;
    const covered = this.store.getState().pending.filter((message) => this.#taken.has(message));
    const page = await getSession(this.#target);
    if (read > this.#shownRead) this.#showNewest(read, page, covered);
  }

  #showNewest(read: number, page: ChatMessage[], covered: ChatMessage[]) {
    const shown = this.store.getState();
    const history = withNewestPage(shown.history, page, this.#hasOlder);
    const pending =
      covered.length > 0 ? shown.pending.filter((message) => !covered.includes(message)) : shown.pending;
    const beginsAnew = this.#older === 'unknown' || history.at(-1)?.id !== shown.history.at(-1)?.id;
    if (beginsAnew) this.#hasOlder = false;
    if (beginsAnew && this.#older !== 'loading') this.#older = 'more';
    this.#shownRead = read;
    this.store.setState({ history, pending, error: '' });
  }

  async loadOlder(): Promise<void> {
    if (this.#older !== 'more') return;
    this.#older = 'loading';
    this.#older = (await this.#readOlder()) ? 'none' : 'more';
  }

  /** Answers whether the conversation has no older messages, which only an empty page tells. */
  async #readOlder(): Promise<boolean> {
    const asked = this.store.getState().history;
    let before: ChatMessage[] = [];
    // Pages shift as messages come and go, so the next one follows from how many are held. Pages may hold fewer than
    // were asked for: then it brings nothing new, and the one after it is read.
    for (let next = Math.max(2, Math.floor(asked.length / PAGE_SIZE) + 1); ; next++) {
      // The list asks only once while it stands at its end, also when the line is gone just then.
      const page = await untilAnswered(() => getSession(this.#target, next)).catch(() => null);
      const { history } = this.store.getState();
      if (!page || history.at(-1)?.id !== asked.at(-1)?.id) return false;
      // A backend that repeats its last page would otherwise be asked forever.
      if (page.length === 0 || page.at(-1)?.id === before.at(-1)?.id) return true;
      before = page;
      const held = new Set(history.map(({ id }) => id));
      const older = page.filter(({ id }) => !held.has(id));
      if (older.length === 0) continue;
      this.#hasOlder = true;
      this.store.setState({ history: [...history, ...older] });
      return false;
    }
  }

  /** Shows the message at once. When it fails, the message is gone again. */
  async send(outgoing: Outgoing): Promise<void> {
    const message = pendingMessage(outgoing);
    this.store.setState(({ pending }) => ({ pending: [message, ...pending] }));
    try {
      const mediaUrl = (await outgoing.upload?.()) ?? message.mediaUrl;
      if (!this.#isPending(message)) return;
      await sendMessage(this.#target, message.content, mediaUrl, outgoing.replyTo);
      this.#taken.add(message);
    } catch (error) {
      this.#dropPending(message);
      throw error;
    }
    void this.readNewest().then(conversationsChanged.announce);
  }

  #isPending(message: ChatMessage) {
    return this.store.getState().pending.includes(message);
  }

  async recall(message: ChatMessage): Promise<void> {
    await recallMessage(this.#target, serverIdOf(message));
    this.#change((history) =>
      history.map((held) => (held.id === message.id ? { ...held, recalled: true } : held)),
    );
  }

  async delete(message: ChatMessage): Promise<void> {
    if (serverIdOf(message) > 0) await deleteMessage(this.#target, serverIdOf(message));
    this.#dropPending(message);
    this.#change((history) => history.filter(({ id }) => id !== message.id));
    // An older message has moved up to the newest page.
    void this.readNewest();
  }

  #dropPending(message: ChatMessage) {
    this.store.setState(({ pending }) => ({ pending: pending.filter((other) => other !== message) }));
  }

  /** Drops the replies to reads that are under way, which would undo the change. */
  #change(change: (history: ChatMessage[]) => ChatMessage[]) {
    this.#shownRead = this.#reads;
    this.store.setState(({ history }) => ({ history: change(history) }));
    conversationsChanged.announce();
  }
}
