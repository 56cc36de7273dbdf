/*
 * Turns raw backend records into the typed replies, history and stream events of the work
 * assistant. parseReply and parseMessage both read proposals, traces and the navigate path through
 * parseEnclosures, so a fresh answer and an old message carry them in one shape. parseEvent reads
 * one streamed record and hands the result of the last one to parseReply.
 */
import {
  firstText,
  isRecord,
  numberOrNull,
  record,
  records,
  strictFlag,
  text,
  texts,
  type Raw,
} from '@/lib/read/fields';

export interface WorkAssistantRequest {
  conversationId?: string | number;
  message: string;
  page: { title?: string };
  reset: boolean;
}

/** A change that is made only once the staff member confirms it. */
export interface WorkAssistantProposal {
  id: string | number;
  label: string;
  summary: string;
  /** "pending", "done", "failed" or "rejected". */
  status: string;
  /**
   * failureOf gives this out only while the status is "failed".
   */
  error: string;
  /**
   * withDecision keeps the value of the old proposal here, so the one that comes with the decided
   * proposal is dropped.
   */
  messageId: number | null;
}

export interface WorkAssistantTrace {
  tool: string;
  label: string;
  /** "write" for a tool that changes data. */
  kind: string;
  /**
   * upsertTrace finds the trace to close by this flag and the tool name. A missing flag counts as
   * finished.
   */
  pending?: boolean;
  error?: string;
}

/** What comes with an answer. `navigate` is a path of the web console. */
interface Enclosures {
  proposals: WorkAssistantProposal[];
  traces: WorkAssistantTrace[];
  navigate: string;
}

export interface WorkAssistantReply extends Enclosures {
  conversationId: string | number | null;
  messageId: string;
  reply: string;
}

export interface WorkAssistantMessage {
  id: string;
  /** "user", "assistant", or "note" for what became of an action. */
  role: string;
  content: string;
  /**
   * A message from parseMessage has an actionResult even if the backend sent none, so test its
   * status and not its presence.
   */
  meta: Partial<Enclosures> & { actionResult?: { status: string } };
  createdAt: string;
  /**
   * parseMessage leaves this unset, so history does not count as streaming.
   */
  streaming?: boolean;
}

export interface WorkAssistantBootstrap {
  conversationId: WorkAssistantReply['conversationId'];
  history: WorkAssistantMessage[];
  suggestions: string[];
}

/**
 * There is no pending flag here because upsertTrace derives it from the status: "start" opens a
 * trace, and any other status closes one.
 */
export type ToolEvent = { type: 'tool'; status: string } & Omit<WorkAssistantTrace, 'pending'>;

export type WorkAssistantEvent =
  | { type: 'delta' | 'replace'; text: string }
  | ToolEvent
  | { type: 'meta'; conversationId: WorkAssistantReply['conversationId'] }
  | { type: 'done'; result: WorkAssistantReply }
  | { type: 'error'; message: string }
  | { type: 'other' };

// Ids go back to the backend as they came, be they numbers or texts.
const idOf = (value: unknown) => (typeof value === 'number' ? value : text(value));

/**
 * The || also turns an empty text or the number 0 into null, so "no conversation" has one form.
 */
const conversationIdOf = (raw: Raw) => idOf(raw.conversationId) || null;

export const parseProposal = (raw: Raw): WorkAssistantProposal => ({
  id: idOf(raw.id),
  label: text(raw.label),
  summary: text(raw.summary),
  status: text(raw.status),
  error: text(raw.error),
  messageId: numberOrNull(raw.messageId),
});

/**
 * Shared by traces and tool events. An empty error becomes undefined.
 */
const parseToolUse = (raw: Raw) => ({
  tool: text(raw.tool),
  label: firstText(raw.label, raw.tool),
  kind: text(raw.kind),
  error: text(raw.error) || undefined,
});

const parseEnclosures = (raw: Raw): Enclosures => ({
  proposals: records(raw.proposals).map(parseProposal),
  traces: records(raw.traces).map((trace) => ({
    ...parseToolUse(trace),
    pending: strictFlag(trace.pending),
  })),
  navigate: text(raw.navigate),
});

export const parseReply = (raw: Raw): WorkAssistantReply => ({
  conversationId: conversationIdOf(raw),
  messageId: text(raw.messageId),
  reply: text(raw.reply),
  ...parseEnclosures(raw),
});

function parseMessage(raw: Raw): WorkAssistantMessage {
  const meta = record(raw.meta);
  return {
    id: text(raw.id),
    role: text(raw.role),
    content: text(raw.content),
    meta: { ...parseEnclosures(meta), actionResult: { status: text(record(meta.actionResult).status) } },
    createdAt: text(raw.createdAt),
  };
}

export const parseBootstrap = (raw: Raw): WorkAssistantBootstrap => ({
  conversationId: conversationIdOf(raw),
  history: records(raw.history).map(parseMessage),
  suggestions: texts(raw.suggestions),
});

export function parseEvent(raw: Raw): WorkAssistantEvent {
  const { type } = raw;
  if (type === 'delta' || type === 'replace') return { type, text: text(raw.text) };
  if (type === 'tool') return { type, status: text(raw.status), ...parseToolUse(raw) };
  if (type === 'meta') return { type, conversationId: conversationIdOf(raw) };
  // A "done" without a readable result falls through to "other". takeTurn waits for the type
  // "done", so such an event does not end the turn.
  if (type === 'done' && isRecord(raw.result)) return { type, result: parseReply(raw.result) };
  return type === 'error' ? { type, message: text(raw.message) } : { type: 'other' };
}
