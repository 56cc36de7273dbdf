export type ChatRole = 'business' | 'member' | 'coach';

/** Whom a chat is with. Ids that do not apply are absent. */
export interface ChatTarget {
  role: ChatRole;
  businessId?: number;
  stadiumId?: number;
  peerMemberId?: number;
  coachId?: number;
}

export const MESSAGE_TYPE = { text: 1, notice: 2, image: 3, voice: 4, recalled: 6 } as const;

export interface ChatMessage {
  /** Not a positive number while the backend does not know the message. */
  id: string;
  msgType: number;
  content: string;
  isMine: boolean;
  senderAvatar: string;
  mediaUrl: string;
  /** In seconds. */
  duration: number;
  /** Wall-clock time, "YYYY-MM-DD HH:MM:SS". */
  createdAt: string;
  recalled: boolean;
  /** The id of the message that it quotes. */
  replyTo?: number;
}

export interface ChatConversation extends ChatTarget {
  /** Names the row in the inbox. What is stored of the conversation itself goes by `targetKey`. */
  key: string;
  name: string;
  avatar: string;
  lastMessage: string;
  lastAt: string;
  unread: number;
}

/** By a conversation's key, the time of its last message when it was hidden. */
export type HiddenConversations = Record<string, string>;
