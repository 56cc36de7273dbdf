/*
 * Talks to the backend about the three kinds of chat, which differ in their path and in the ids
 * that name the other side; ROUTES and idsOf hold those differences. Replies pass through the
 * parsers before anything else sees them. The newest page of a chat and the merged conversation
 * list are also stored on the device, for showing before or instead of an answer. The storage
 * handle is taken before the request goes out, because it is bound to the member signed in at that
 * moment: a reply that comes after a change of member is not stored.
 */
import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { ApiError } from '@/lib/http/refusal';
import { LONG_WAIT } from '@/lib/http/timeLimit';
import { isRecord, list, record, rows, text } from '@/lib/read/fields';

import { chatStorage } from './chatStorage';
import { parseConversation, parseMessages } from './parse';
import type { ChatConversation, ChatMessage, ChatRole, ChatTarget, HiddenConversations } from './types';

/**
 * Conversation also counts with this number, to find the next older page and to tell a full page
 * from a short one.
 */
export const PAGE_SIZE = 30;
/**
 * Cuts something only when a caller asks for pages above 50; a default page has 30.
 */
const STORED_MESSAGES = 50;

/**
 * getConversations pairs replies with roles by their position here, and rows with equal times keep
 * this order.
 */
const ROLES: readonly ChatRole[] = ['business', 'member', 'coach'];

const ROUTES: Record<ChatRole, string> = {
  business: '/v1/platform/message/business_chat',
  member: '/v1/platform/message/member_chat',
  coach: '/v1/platform/tennis_chat',
};

function idsOf({ role, businessId, stadiumId, peerMemberId, coachId }: ChatTarget) {
  if (role === 'business') return { business_id: businessId, stadium_id: stadiumId };
  return role === 'member' ? { peer_member_id: peerMemberId } : { coach_id: coachId };
}

/**
 * Drops entries that are not objects, but the fields of the rest are taken as T without a check.
 */
const storedRows = <T>(stored: unknown) => list(stored).filter(isRecord) as T[];

/** A page of a conversation, newest first. The first is kept for the next visit. */
export async function getSession(target: ChatTarget, page = 1, pageSize = PAGE_SIZE): Promise<ChatMessage[]> {
  const stored = chatStorage('session', target);
  const paging = { page, page_size: pageSize };
  // A coach is named in the path, the other two in the query.
  const rest =
    target.role === 'coach' ? `/${target.coachId ?? 0}${qs(paging)}` : qs({ ...idsOf(target), ...paging });
  const messages = parseMessages(await http.get(`${ROUTES[target.role]}/session${rest}`));
  // Not awaited, so the messages do not wait for the storage. Older pages must not replace the
  // newest one.
  if (page === 1) void stored.setJson(messages.slice(0, STORED_MESSAGES));
  return messages;
}

export const getCachedSession = async (target: ChatTarget) =>
  storedRows<ChatMessage>(await chatStorage('session', target).getJson());

/** No type is sent: media without content is a picture, media with a number of seconds is a voice. */
export async function sendMessage(target: ChatTarget, content: string, mediaUrl = '', replyTo = 0) {
  // An empty address and a reply to 0 leave their fields out altogether.
  const body = {
    ...idsOf(target),
    content,
    ...(mediaUrl && { media_url: mediaUrl }),
    ...(replyTo > 0 && { reply_to_message_id: replyTo }),
  };
  // Sent again only by hand: people do say the same thing twice, and the chat above shows whether it arrived.
  const options = { repeatable: 'by hand', advice: '请先看看聊天里有没有这条消息。' } as const;
  await http.post(`${ROUTES[target.role]}/send`, body, options);
}

export const recallMessage = (target: ChatTarget, messageId: number) =>
  http.post(
    `${ROUTES[target.role]}/recall`,
    { message_id: messageId },
    { repeatable: true, sets: `message ${messageId}` },
  );

/** For this member only. */
export const deleteMessage = (target: ChatTarget, messageId: number) =>
  http.post(
    `${ROUTES[target.role]}/delete_message`,
    { message_id: messageId },
    { repeatable: true, sets: `message ${messageId}` },
  );

export async function clearChatHistory(target: ChatTarget): Promise<void> {
  const stored = chatStorage('session', target);
  // A second one would also clear what was written in between.
  await http.post(`${ROUTES[target.role]}/clear`, idsOf(target), { repeatable: 'by hand' });
  // Comes after the request, so a failed clear keeps the stored messages.
  await stored.remove();
}

/** Never fails. */
export async function markChatRead(target: ChatTarget): Promise<void> {
  // One path serves all three kinds, so the role goes along as the scope.
  await http.ask('/v1/platform/message/mark_read', { scope: target.role, ...idsOf(target) }).catch(() => {});
}

async function listConversations(role: ChatRole): Promise<ChatConversation[]> {
  const reply = await http.get(`${ROUTES[role]}/list`);
  // The position serves as the key of a row that has no id at all.
  return rows(reply, 'list').map((raw, position) => parseConversation(raw, role, position));
}

/** All three kinds, the latest first. A kind that cannot be read shows its last known rows. */
export async function getConversations(): Promise<ChatConversation[]> {
  const stored = chatStorage('list');
  // A failure becomes null, which stays distinct from an empty list: an empty list replaces the
  // stored rows of its kind, null keeps them.
  const lists = await Promise.all(ROLES.map((role) => listConversations(role).catch(() => null)));
  const failed = ROLES.filter((_, index) => lists[index] === null);
  // Thrown before anything is written, so the stored list survives for getCachedConversations.
  if (failed.length === ROLES.length) throw new ApiError('网络不可用，已显示本地缓存', 0, false);

  const known = failed.length > 0 ? storedRows<ChatConversation>(await stored.getJson()) : [];
  // Rows without a last message or unread count are dropped, and the first of two equal keys
  // stays. Times are compared as text, the greater first, so a row without a time goes last.
  const merged = [
    ...lists.flatMap((fresh) => fresh ?? []),
    ...known.filter(({ role }) => failed.includes(role)),
  ]
    .filter(({ lastMessage, unread }) => lastMessage || unread > 0)
    .filter((row, index, all) => all.findIndex(({ key }) => key === row.key) === index)
    .sort((a, b) => Number(a.lastAt < b.lastAt) - Number(a.lastAt > b.lastAt));
  // Includes the old rows of a kind that failed, so they outlast several failures in a row.
  void stored.setJson(merged);
  return merged;
}

export const getCachedConversations = async () =>
  storedRows<ChatConversation>(await chatStorage('list').getJson());

/**
 * Maps a conversation's key to the time of its last message when it was hidden;
 * visibleConversations shows it again once lastAt is greater.
 */
export async function getHiddenConversations(): Promise<HiddenConversations> {
  const entries = Object.entries(record(await chatStorage('hiddenconv').getJson()));
  return Object.fromEntries(entries.map(([key, lastAt]) => [key, text(lastAt)]));
}

export async function hideConversation(key: string, lastAt: string): Promise<void> {
  const stored = chatStorage('hiddenconv');
  // Keeps the other entries; hiding the same conversation again replaces its time.
  await stored.setJson({ ...record(await stored.getJson()), [key]: lastAt });
}

export async function transcribeVoice(mediaUrl: string): Promise<string> {
  if (!mediaUrl) throw new Error('语音地址为空');
  const reply = record(
    await http.ask('/v1/platform/other/voice/transcribe', { media_url: mediaUrl }, LONG_WAIT),
  );
  const transcript = typeof reply.text === 'string' ? reply.text.trim() : '';
  // Blank text counts as a failure, so a caller never gets an empty transcript.
  if (!transcript) throw new Error('未识别到文字');
  return transcript;
}
