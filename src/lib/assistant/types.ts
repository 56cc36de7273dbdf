import type { CoachRun } from '@/lib/coach/rules';
import type { CoachListing } from '@/lib/coach/types';
import type { CommunityPost } from '@/lib/community/types';
import type { CourseListing } from '@/lib/course/types';
import type { GroupPlayListing, UserGroupPlay } from '@/lib/groupplay/types';
import type { AvailableSpaceVenue, Venue } from '@/lib/venue/types';

// Messages, calls and tools keep their wire form: they go back to the model as they came.

export interface AgentToolCall {
  id: string;
  type: 'function';
  /** `arguments` is JSON text, as the model wrote it. */
  function: { name: string; arguments: string };
}

export interface AgentMessage {
  role: 'system' | 'user' | 'assistant' | 'tool';
  /** Null when the model only calls tools. */
  content: string | null;
  tool_calls?: AgentToolCall[];
  tool_call_id?: string;
}

export interface AgentTool {
  type: 'function';
  function: {
    name: string;
    description: string;
    parameters: { type: 'object'; properties: Record<string, object>; required: string[] };
  };
}

export interface ModelReply {
  content: string;
  /** Whether the reply was cut off at the longest that is allowed. */
  cutShort: boolean;
  toolCalls: AgentToolCall[];
}

export type AgentCardGroup = CardItems & {
  /** The number of its first card. All cards of one answer are numbered on. */
  first?: number;
  /** Shown above the cards: what was looked for, and what the member has to know about the results. */
  told?: string[];
};

type CardItems =
  /** `free` has the hours of the day that suits. */
  | { kind: 'coaches'; items: CoachListing[]; free?: CoachHours }
  | { kind: 'venues'; items: (Venue | AvailableSpaceVenue)[]; book?: { dateIndex: number } }
  | { kind: 'courses'; items: CourseListing[] }
  | { kind: 'groups'; items: PlayListing[] }
  | { kind: 'posts'; items: CommunityPost[] }
  | { kind: 'create_group'; sport: string; date?: string; start?: string };

/** A store's play, unless `byMember` is set. */
export interface PlayListing extends GroupPlayListing {
  byMember?: UserGroupPlay;
}

/** Of one day, by the coach's id. */
type CoachHours = Record<number, readonly CoachRun[]>;

/** The result of a tool. */
export interface Found {
  group: AgentCardGroup | null;
  /** What was looked for. */
  looked?: string;
  summary: string;
  /** Facts without which the results would mislead, for the model and the member. Empty ones are left out. */
  notes: string[];
  /** Each card in words. */
  cards: string[];
}

/** Cards for the member, and a text for the model. */
export interface ToolResult {
  group: AgentCardGroup | null;
  summary: string;
}

export type AgentEvent =
  | { type: 'delta'; text: string }
  /** The answer is complete, and the next text starts another one. */
  | { type: 'flush' }
  | { type: 'cards'; group: AgentCardGroup };

export interface Place {
  lat: number;
  lon: number;
  title: string;
}

export type BubbleContent =
  | { role: 'user' | 'ai'; text: string; group?: undefined }
  | { role: 'ai'; group: AgentCardGroup; text?: undefined };

export type AssistantBubble = BubbleContent & { id: number };

export interface AssistantSession {
  savedAt: number;
  /** The local day on which it was saved. */
  day: string;
  nextId: number;
  messages: AssistantBubble[];
  history: AgentMessage[];
}
