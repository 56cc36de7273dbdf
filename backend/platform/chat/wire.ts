/*
 * Turns messages and conversations into the rows that clients receive. What a row says depends on
 * who looks: whose message it is, the wording of a recall and the unread count are worked out from
 * the viewer's side. The message type is not stored but derived from the content each time, and
 * both the rows and the previews rely on that.
 */
import { dateTimeText } from '../../core/clock.ts';
import { stores } from '../../core/stores.ts';
import { faceOf, isFrom, unreadIn, type Conversation, type Message, type Party } from './conversations.ts';

const TYPE = { text: 1, image: 3, voice: 4, recalled: 6 };

/** Senders name no type: it follows from what they send. */
function typeOf({ recalled, mediaUrl, content }: Message): number {
  // Must come first: a recall empties the media URL, so the message would otherwise count as text.
  if (recalled) return TYPE.recalled;
  if (!mediaUrl) return TYPE.text;
  // Media with digits alone as content is voice, so "12" is a voice message of 12 seconds. A
  // photo's empty content has no digit and falls through to image.
  return /^\d+$/.test(content) ? TYPE.voice : TYPE.image;
}

export const messageRow = (message: Message, viewer: Party) => ({
  id: message.id,
  msg_type: typeOf(message),
  content: message.content,
  media_url: message.mediaUrl,
  voice_duration: typeOf(message) === TYPE.voice ? Number(message.content) : 0,
  reply_to_message_id: message.replyToId,
  is_mine: isFrom(viewer, message),
  is_recalled: message.recalled,
  sender_avatar: faceOf(message.sender).avatar,
  created_at: dateTimeText(message.sentAt),
});

function previewOf(message: Message, viewer: Party): string {
  // The content is gone by then, so the preview says who took the message back.
  if (message.recalled) return isFrom(viewer, message) ? '你撤回了一条消息' : '对方撤回了一条消息';
  if (!message.mediaUrl) return message.content;
  if (typeOf(message) === TYPE.voice) return '[语音]';
  return message.mediaUrl.startsWith('/static/stickers/') ? '[表情]' : '[图片]';
}

function idsOf({ kind, id }: Party) {
  if (kind === 'business') return { business_id: stores.need(id).businessId, stadium_id: id };
  return kind === 'member' ? { peer_member_id: id } : { coach_id: id };
}

export function conversationRow(view: Conversation) {
  // Undefined once the owner has cleared the history. The conversation stays listed, with an empty
  // preview and time.
  const last = view.messages.at(-1);
  const { name, avatar } = faceOf(view.peer);
  return {
    id: view.id,
    ...idsOf(view.peer),
    peer_name: name,
    peer_avatar: avatar,
    last_message: last ? previewOf(last, view.owner) : '',
    last_msg_at: last ? dateTimeText(last.sentAt) : '',
    unread_count: unreadIn(view),
  };
}
