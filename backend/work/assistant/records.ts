import { now } from '../../core/clock.ts';
import { Table } from '../../core/table.ts';
import type { Desk, Place } from './Desk.ts';

/** A change, worked out but not made. */
interface Action {
  label: string;
  summary: string;
  carryOut(desk: Desk): void;
}

export interface Answer {
  text: string;
  /** A page of the web console. */
  navigate?: string;
  action?: Action;
  /** The answer asks back: next words that hold this complete the request. */
  awaits?: RegExp;
}

export interface Tool {
  key: string;
  label: string;
  kind: 'read' | 'write';
  hears: RegExp;
  /** Offered to whoever would get an answer to it. */
  suggestion?: string;
  /** Named to whoever may ask for it, when there is no one question to suggest. */
  ability?: string;
  /** Changes nothing, even a writing one. */
  run(desk: Desk, words: string): Answer;
}

export interface Trace {
  tool: string;
  label: string;
  kind: Tool['kind'];
  error?: string;
}

/** What the next words may build on. */
export interface Topic {
  tool: Tool;
  words: string;
  awaits?: RegExp;
}

export interface Conversation {
  id: number;
  staffId: number;
  topic?: Topic;
}

export interface Proposal extends Action {
  id: string;
  place: Place;
  status: 'pending' | 'done' | 'failed' | 'rejected';
  error?: string;
}

export interface Message {
  id: number;
  conversationId: number;
  role: 'user' | 'assistant' | 'note';
  content: string;
  at: number;
  traces?: Trace[];
  navigate?: string;
  proposal?: Proposal;
  /** On a note. */
  outcome?: Proposal['status'];
}

export const conversations = new Table<Conversation>('对话不存在，请开始新对话');

const conversationsOf = conversations.index(({ staffId }) => staffId);

export const currentConversationOf = (staffId: number) => conversationsOf(staffId).at(-1);

export const messages = new Table<Message>('消息不存在');

export const messagesOf = messages.index(({ conversationId }) => conversationId);

export const say = (fields: Omit<Message, 'id' | 'at'>) => messages.add({ ...fields, at: now() });
