import { addDays, localDay, MINUTE_MS } from '@/lib/format/time';
import { num } from '@/lib/read/fields';

import { stickerAssetForUrl } from './stickers';
import { MESSAGE_TYPE, type ChatMessage } from './types';

const TIME_ROW_GAP_MS = 5 * MINUTE_MS;

/** 0 for a message that the backend does not know. */
export const serverIdOf = ({ id }: ChatMessage) => Math.max(0, num(id));

export const mediaOf = ({ mediaUrl, content }: ChatMessage) => mediaUrl || content;

type MessageKind = 'notice' | 'sticker' | 'photo' | 'voice' | 'text';

export function kindOf(message: ChatMessage): MessageKind {
  const { recalled, msgType } = message;
  const media = mediaOf(message);
  if (recalled || msgType === MESSAGE_TYPE.notice) return 'notice';
  if (msgType === MESSAGE_TYPE.image && media) {
    return stickerAssetForUrl(media) === null ? 'photo' : 'sticker';
  }
  return msgType === MESSAGE_TYPE.voice && media ? 'voice' : 'text';
}

export function noticeText({ recalled, isMine, content }: ChatMessage): string {
  if (!recalled) return content;
  return isMine ? '你撤回了一条消息' : '对方撤回了一条消息';
}

const MEDIA_QUOTES: Partial<Record<MessageKind, string>> = {
  sticker: '[表情]',
  photo: '[图片]',
  voice: '[语音]',
};

export const quoteText = (message: ChatMessage) => MEDIA_QUOTES[kindOf(message)] ?? message.content;

/** The quoted text under a message; empty when the quoted message lies further back than what was loaded. */
export function quotedLine({ replyTo }: ChatMessage, shown: readonly ChatMessage[], peerName: string) {
  const quoted = replyTo && shown.find((message) => serverIdOf(message) === replyTo);
  if (!quoted) return '';
  return quoted.recalled ? '引用的消息已撤回' : `${quoted.isMine ? '我' : peerName}：${quoteText(quoted)}`;
}

const instantOf = ({ createdAt }: ChatMessage) => Date.parse(createdAt.replace(' ', 'T')) || 0;

export const showsTime = (message: ChatMessage, before: ChatMessage | undefined) =>
  !before || instantOf(message) - instantOf(before) >= TIME_ROW_GAP_MS;

/** The digits are shown as written; only how many of them depends on today's date. */
export function formatMsgTime(createdAt: string, now: Date): string {
  const time = createdAt.replace('T', ' ');
  if (!/^\d{4}-\d{2}-\d{2} \d{2}:\d{2}/.test(time)) return time;
  if (time.startsWith(localDay(now))) return time.slice(11, 16);
  if (time.startsWith(localDay(addDays(now, -1)))) return `昨天 ${time.slice(11, 16)}`;
  return time.slice(time.startsWith(String(now.getFullYear())) ? 5 : 0, 16);
}

export const voiceSeconds = ({ duration, content }: ChatMessage) =>
  Math.max(1, Math.round(duration || num(content)));

export const voiceBarWidth = (seconds: number) => 64 + 2.6 * Math.min(seconds, 60);

/** `ratio` is the picture's width over its height, once that is known. */
export function photoFrame(windowWidth: number, ratio?: number): { width: number; height: number } {
  const long = Math.min(200, 0.56 * windowWidth);
  if (!ratio) return { width: 0.8 * long, height: 0.8 * long };
  const short = Math.max(96, Math.round(long / Math.min(Math.max(ratio, 1 / ratio), 2.2)));
  return ratio >= 1 ? { width: long, height: short } : { width: short, height: long };
}

/** The conversation's photos, oldest first, and the place of the tapped one. */
export function photosAround(messages: readonly ChatMessage[], tapped: string) {
  const urls = messages
    .filter((message) => kindOf(message) === 'photo')
    .map(mediaOf)
    .reverse();
  const index = urls.indexOf(tapped);
  return index < 0 ? { urls: [tapped], index: 0 } : { urls, index };
}

export interface Transcript {
  text: string;
  collapsed: boolean;
  loading?: boolean;
}

export type MenuAction = 'copy' | 'unfold' | 'fold' | 'transcribe' | 'quote' | 'delete' | 'recall';

export function menuActions(message: ChatMessage, transcript?: Transcript): MenuAction[] {
  const isVoice = message.msgType === MESSAGE_TYPE.voice;
  const actions: (MenuAction | false)[] = [
    !isVoice && message.msgType !== MESSAGE_TYPE.image && message.content !== '' && 'copy',
    isVoice && (transcript?.text ? (transcript.collapsed ? 'unfold' : 'fold') : 'transcribe'),
    'quote',
    'delete',
    message.isMine && serverIdOf(message) > 0 && 'recall',
  ];
  return actions.filter((action) => action !== false);
}
