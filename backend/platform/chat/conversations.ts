// A member talks with a store's desk, a coach or another member. Each side has its own view of the messages.

import { MINUTE, now } from '../../core/clock.ts';
import { members } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { Table } from '../../core/table.ts';
import { coaches } from '../coach/records.ts';
import { hasBlocked } from '../community/relations.ts';

const RECALL_WINDOW = 2 * MINUTE;

export interface Party {
  kind: 'member' | 'business' | 'coach';
  /** For a business, that of the store. */
  id: number;
}

export const member = (id: number): Party => ({ kind: 'member', id });
export const storeDesk = (id: number): Party => ({ kind: 'business', id });
export const coachParty = (id: number): Party => ({ kind: 'coach', id });

export interface Saying {
  /** A voice message holds its length in seconds here. */
  content: string;
  mediaUrl?: string;
  replyToId?: number;
}

export interface Message extends Saying {
  id: number;
  sender: Party;
  recalled: boolean;
  sentAt: number;
}

/** One party's view of a conversation. The two views share their messages, so a recall shows in both. */
export interface Conversation {
  id: number;
  owner: Party;
  peer: Party;
  /** Oldest first, without those that the owner deleted. */
  messages: Message[];
  lastReadId: number;
}

const messages = new Table<Message>('消息不存在');
const conversations = new Table<Conversation>('会话不存在');

/**
 * Parties are plain objects, so they are compared by this text and not by identity. The kind is
 * part of it: member 3 gives "member 3" and the desk of store 3 gives "business 3", which keeps
 * equal ids apart.
 */
const keyOf = ({ kind, id }: Party) => `${kind} ${id}`;
const byOwner = conversations.index(({ owner }) => keyOf(owner));

export const conversationsOf = (owner: Party) => byOwner(keyOf(owner));

export const conversationOf = (owner: Party, peer: Party) =>
  conversationsOf(owner).find((view) => keyOf(view.peer) === keyOf(peer));

export const isFrom = (party: Party, { sender }: Message) => keyOf(sender) === keyOf(party);

/** Refuses a party that does not exist. */
export function faceOf({ kind, id }: Party): { name: string; avatar: string } {
  if (kind === 'coach') return coaches.need(id);
  if (kind === 'business') return { name: stores.need(id).name, avatar: stores.need(id).cover };
  return { name: members.need(id).nickname, avatar: members.need(id).avatar };
}

/**
 * Runs before anything is stored, so a refused message leaves no trace in either view. Only the
 * receiver is checked for existence; a caller that takes the sender from input has to check it
 * itself.
 */
function checkReachable(from: Party, to: Party) {
  faceOf(to);
  if (to.kind === 'business' && !stores.need(to.id).businessId) refuse('该商家暂不可联系');
  // The rules below hold between two members only. Blocks are looked up in both directions, and
  // the sender's own block comes first because its text tells them how to lift it.
  if (from.kind !== 'member' || to.kind !== 'member') return;
  if (from.id === to.id) refuse('不能给自己发消息');
  if (members.need(to.id).closed) refuse('该用户已注销');
  if (hasBlocked(from.id, to.id)) refuse('你已拉黑对方，取消拉黑后才能发消息');
  if (hasBlocked(to.id, from.id)) refuse('对方暂时无法接收你的消息');
}

/**
 * Stores one message and puts that same object into both views, creating a view on first contact.
 * Sharing the object is what lets a recall reach both sides.
 */
export function say(from: Party, to: Party, saying: Saying): Message {
  checkReachable(from, to);
  // Blank text is fine as long as media comes with it, as photos are sent with empty content.
  if (!saying.content.trim() && !saying.mediaUrl) refuse('消息内容不能为空');
  const message = messages.add({ ...saying, sender: from, recalled: false, sentAt: now() });
  const viewOf = (owner: Party, peer: Party) =>
    conversationOf(owner, peer) ?? conversations.add({ owner, peer, messages: [], lastReadId: 0 });
  viewOf(from, to).messages.push(message);
  viewOf(to, from).messages.push(message);
  return message;
}

/**
 * Counts what the other side wrote after the last read id, without recalled messages. This relies
 * on later messages having higher ids.
 */
export const unreadIn = ({ owner, messages: held, lastReadId }: Conversation) =>
  held.filter((message) => message.id > lastReadId && !message.recalled && !isFrom(owner, message)).length;

export function markRead(owner: Party, peer: Party): void {
  const view = conversationOf(owner, peer);
  // An emptied view has no last message, so the old mark stays instead of falling back.
  if (view) view.lastReadId = view.messages.at(-1)?.id ?? view.lastReadId;
}

export function clearHistory(owner: Party, peer: Party): void {
  const view = conversationOf(owner, peer);
  // The owner's view gets a new list, while the peer's list and the shared messages stay as they
  // are.
  if (view) view.messages = [];
}

export function deleteFor(owner: Party, messageId: number): void {
  // The message is first found by id, then looked for by identity in the owner's views, so a
  // message from someone else's chat is answered with a 404.
  const message = messages.need(messageId);
  const view =
    conversationsOf(owner).find((held) => held.messages.includes(message)) ?? refuse('消息不存在', 404);
  view.messages = view.messages.filter((other) => other !== message);
}

export function recall(sender: Party, messageId: number): void {
  const message = messages.need(messageId, (sent) => isFrom(sender, sent));
  // Exactly two minutes after sending is still in time.
  if (now() - message.sentAt > RECALL_WINDOW) refuse('发送超过 2 分钟的消息不能撤回');
  // Changes the shared object in place. Replacing it with a copy would leave the old text in the
  // views.
  Object.assign(message, { recalled: true, content: '', mediaUrl: '' });
}
