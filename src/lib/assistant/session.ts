import { localDay } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { isRecord, list, num, record } from '@/lib/read/fields';
import { memberStorage, onSignOut } from '@/lib/session/signOut';

import type { AgentMessage, AssistantBubble, AssistantSession } from './types';

const STORAGE_KEY = 'ai_assistant_session_v1';
const MAX_BUBBLES = 60;
const MAX_CHARACTERS = 524_288;
const SAVE_DELAY_MS = 800;

let pendingWrite: ReturnType<typeof setTimeout> | undefined;

onSignOut(() => clearTimeout(pendingWrite));

/** While the session is too long to store, the oldest quarter of the bubbles is removed. */
function serialise(session: AssistantSession): string {
  const json = JSON.stringify(session);
  const { messages } = session;
  if (json.length <= MAX_CHARACTERS || messages.length <= 1) return json;
  return serialise({ ...session, messages: messages.slice(Math.ceil(messages.length / 4)) });
}

/** Writes after a pause, so that a streamed answer is written once. */
export function saveSession(
  bubbles: AssistantBubble[],
  history: AgentMessage[],
  nextId: number,
  delay = SAVE_DELAY_MS,
): void {
  clearTimeout(pendingWrite);
  pendingWrite = setTimeout(() => {
    const now = serverDate();
    const messages = bubbles.slice(-MAX_BUBBLES);
    const session = { savedAt: now.getTime(), day: localDay(now), nextId, messages, history };
    void memberStorage.setText(STORAGE_KEY, serialise(session));
  }, delay);
}

const isBubble = (value: unknown): value is AssistantBubble =>
  isRecord(value) && typeof value.id === 'number';

/** The history of an earlier day is dropped, since its "today" and "tomorrow" would mislead the model. */
export async function loadSession() {
  const stored = record(await memberStorage.getJson(STORAGE_KEY));
  const messages = list(stored.messages).filter(isBubble);
  if (messages.length === 0) return null;
  const contextReset = stored.day !== localDay(serverDate());
  return {
    messages,
    history: contextReset ? [] : (list(stored.history) as AgentMessage[]),
    nextId: Math.max(num(stored.nextId), 1, ...messages.map(({ id }) => id + 1)),
    contextReset,
  };
}

export function clearSession(): Promise<void> {
  clearTimeout(pendingWrite);
  return memberStorage.remove(STORAGE_KEY);
}
