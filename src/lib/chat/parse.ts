/*
 * Turns raw backend rows into the chat's own types, filling gaps with defaults so that the rest of
 * the chat need not check fields. Messages keep the order of the reply.
 */
import { firstText, num, record, records, text, type Raw } from '@/lib/read/fields';

import { MESSAGE_TYPE, type ChatConversation, type ChatMessage, type ChatRole } from './types';

function parseMessage(raw: Raw): ChatMessage {
  const msgType = num(raw.msg_type, MESSAGE_TYPE.text);
  const content = text(raw.content);
  const createdAt = text(raw.created_at);
  // The first flag that is present decides, even when it is false; only null or undefined passes
  // on to the next name.
  const flagged = raw.is_recalled ?? raw.recalled ?? raw.is_revoked ?? raw.revoked;
  return {
    id: text(raw.id, `${createdAt}-${Math.random()}`),
    msgType,
    content,
    isMine: Boolean(raw.is_mine),
    senderAvatar: text(raw.sender_avatar),
    mediaUrl: firstText(raw.media_url, raw.image_url),
    duration: num(raw.voice_duration),
    createdAt,
    recalled: Boolean(flagged) || msgType === MESSAGE_TYPE.recalled || content === '消息已撤回',
    replyTo: num(raw.reply_to_message_id) || undefined,
  };
}

export const parseMessages = (reply: unknown): ChatMessage[] =>
  records(record(reply).messages).map(parseMessage);

/**
 * The role in the key keeps equal ids of different kinds apart, as in "business-5" and "member-5".
 * Ids of 0 become undefined.
 */
export function parseConversation(raw: Raw, role: ChatRole, position: number): ChatConversation {
  return {
    key: `${role}-${raw.id ?? raw.business_id ?? raw.peer_member_id ?? raw.coach_id ?? position}`,
    role,
    name: firstText(raw.peer_name, raw.name, '聊天'),
    avatar: firstText(raw.peer_avatar, raw.avatar),
    lastMessage: text(raw.last_message),
    lastAt: text(raw.last_msg_at),
    unread: num(raw.unread_count),
    businessId: num(raw.business_id) || undefined,
    stadiumId: num(raw.stadium_id) || undefined,
    peerMemberId: num(raw.peer_member_id) || undefined,
    coachId: num(raw.coach_id) || undefined,
  };
}
