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
  /** It was longer than a reply may be. */
  cutShort: boolean;
  toolCalls: AgentToolCall[];
}

export type AgentCardGroup = CardItems & {
  /** The number of its first card: the cards of one answer are counted through. */
  first?: number;
  /** What was looked for: a careless model leaves out half of what it was told. */
  heading?: string;
  /** What the member has to know of them, whether or not the model says it. */
  caveats?: string[];
};

type CardItems =
  /** `free` has the hours of the day that suits. */
  | { kind: 'coaches'; items: CoachListing[]; free?: CoachHours }
  | {
      kind: 'venues';
      items: (Venue | AvailableSpaceVenue)[];
      book?: { dateIndex: number };
      offer?: string;
    }
  | { kind: 'courses'; items: CourseListing[] }
  | { kind: 'groups'; items: PlayListing[] }
  | { kind: 'posts'; items: CommunityPost[] }
  | { kind: 'create_group'; sport: string; date?: string; start?: string };

/** Of a store, unless a member runs it. */
export interface PlayListing extends GroupPlayListing {
  byMember?: UserGroupPlay;
}

/** Of one day, by the coach's id. */
type CoachHours = Record<number, readonly CoachRun[]>;

/** Cards for the member, and a summary for the model. */
export interface ToolResult {
  group: AgentCardGroup | null;
  /** What the cards that the answer shows already have to take over from it. */
  latest?: AgentCardGroup;
  summary: string;
}

export interface FoundCards extends ToolResult {
  /** Each card in words. */
  cards?: string[];
  heading?: string;
  /** The place from which the cards tell how far they are. Empty where that says nothing. */
  from?: string;
  /** Looked for at any hour: hours that were asked for before stay on their cards. */
  isBroad?: boolean;
  /** The city has none of it, on any day. */
  isNowhere?: boolean;
  /** Nothing of it is free when it was asked for. */
  isTaken?: boolean;
}

export type AgentEvent =
  | { type: 'delta'; text: string }
  /** The answer is complete: the next text begins another. */
  | { type: 'flush' }
  | { type: 'cards'; group: AgentCardGroup }
  | { type: 'latest'; found: AgentCardGroup };

export interface Place {
  lat: number;
  lon: number;
  title: string;
}

export type BubbleContent =
  | { role: 'user' | 'ai'; text: string; group?: undefined }
  | { role: 'ai'; group: AgentCardGroup; text?: undefined };

export type AssistantBubble = BubbleContent & {
  id: number;
  /** What the app itself says under the answer. */
  note?: string;
  /** It denies what the answer may claim to have done, and must not be overlooked. */
  isDenial?: boolean;
};

export interface AssistantSession {
  savedAt: number;
  /** The local day of the save. */
  day: string;
  nextId: number;
  messages: AssistantBubble[];
  history: AgentMessage[];
}
