import { NetworkError } from '@/lib/http/refusal';
import { errorText } from '@/lib/load/errorText';

import { ServiceError } from './modelApi';
import type { AgentMessage } from './types';

/** Drops whole turns from the front, so that no tool message loses its call. The last turn always stays. */
export function trimTurns(history: AgentMessage[], limit = 24): AgentMessage[] {
  const secondTurn = history.findIndex(({ role }, index) => index > 0 && role === 'user');
  return history.length > limit && secondTurn > 0 ? trimTurns(history.slice(secondTurn), limit) : history;
}

/**
 * Bubbles show plain text, so this removes the Markdown that a model may still write. Bold text may not have ended yet:
 * the answer is shown while it comes.
 */
export const cleanText = (text: string) =>
  text
    .replace(/^[ \t]*([-*_])\1{2,}[ \t]*$/gm, '')
    .replace(/\*\*(.*?)(\*\*|\*?$)/gs, '$1')
    .replace(/^#{1,6}[ \t]+/gm, '')
    .replace(/\s*\[\[\d+\]\]\([^)]*\)/g, '')
    .replace(/\[([^\]]+)\]\(https?:\/\/[^)]*\)/g, '$1')
    .replace(/[ \t]+\n/g, '\n')
    .replace(/\n{3,}/g, '\n\n');

// The message of a `NetworkError` is Chinese, so its name is used.
const reasonOf = (error: unknown) =>
  error instanceof NetworkError ? error.name : errorText(error, String(error));

/** Whether a second attempt may well succeed. */
export const isPassing = (error: unknown) =>
  /network|timeout|abort|stream|fetch|failed to|5\d\d/i.test(reasonOf(error));

/** The service rejects the words themselves, and would reject every later message that includes them. */
export const isRefusal = (error: unknown) =>
  error instanceof ServiceError &&
  error.status >= 400 &&
  error.status < 500 &&
  ![401, 408, 429].includes(error.status);

export function failureText(error: unknown): string {
  const reason = reasonOf(error);
  if (/network|fetch|failed to/i.test(reason)) return '网络好像断了，检查一下连接再发一次～';
  return /timeout|TimeLimit/i.test(reason)
    ? '这次想得有点久，超时了，再问我一次试试～'
    : '我这边没答上来，换个说法再问我一次～';
}
