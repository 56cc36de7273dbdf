import { isOffline } from '@/lib/device/network';
import { confirmAction } from '@/lib/dialog/alerts';
import { isRecord } from '@/lib/read/fields';

import { isRefusal, NotSentAgain, ReplyError, Unconfirmed } from './refusal';
import type { Method } from './send';
import { TIME_LIMIT_MS, withTimeLimit } from './timeLimit';
import { untilAnswered } from './untilAnswered';

export interface ChangeOptions {
  /** The body carries a request key, with which the backend carries it out once, however often it arrives. */
  keyed?: boolean;
  /** Made twice it does no harm: it is sent again unasked. */
  repeatable?: boolean;
  /** The screen that shows whether it was made, such as "我的订单". */
  seenIn?: string;
  /** What to do without an answer, where no screen shows it. */
  advice?: string;
}

const SEND_AGAIN = {
  title: '上次的结果还没有确认',
  message: '刚才同样的操作没有收到答复，可能已经生效。再次提交可能会重复。',
  confirmText: '再次提交',
  cancelText: '先去查看',
};

/** The POSTs that were never answered. The other methods do the same however often they are sent. */
const unanswered = new Set<string>();

export const forgetUnanswered = () => unanswered.clear();

export class Unanswered extends Unconfirmed {
  /** Its outcome is known by now: the same may be sent again unasked. */
  readonly settle: () => void;

  constructor(cause: unknown, advice: string, settle: () => void) {
    const said = cause instanceof ReplyError && cause.fromBackend ? cause.message : '没有收到答复';
    super(`${said}，可能已经生效。${advice}`, { cause });
    this.settle = settle;
  }
}

const holdsKey = (body: unknown) => isRecord(body) && ('requestKey' in body || 'requestId' in body);

function adviceAfter(keyed: boolean, seenIn: string | undefined): string {
  if (keyed) return '不改内容再提交一次即可，不会重复办理。';
  return `请先${seenIn ? `到「${seenIn}」` : ''}查看结果，再决定是否重试。`;
}

/** Sends a change, and tells a refusal from no answer. Who sends the same once more is asked first. */
export async function sendChange<T>(
  { method, path, body }: { method: Method; path: string; body?: unknown },
  send: (signal: AbortSignal) => Promise<T>,
  { keyed = holdsKey(body), repeatable = method !== 'POST' || keyed, seenIn, advice }: ChangeOptions = {},
): Promise<T> {
  if (await isOffline()) throw new Error('当前没有网络，请联网后重试');
  const what = repeatable ? '' : `${path} ${JSON.stringify(body)}`;
  if (unanswered.has(what) && !(await confirmAction(SEND_AGAIN))) throw new NotSentAgain();
  const settle = () => void unanswered.delete(what);
  settle();
  try {
    const attempt = () => withTimeLimit(TIME_LIMIT_MS.change, send);
    return await (keyed ? untilAnswered(attempt) : attempt());
  } catch (error) {
    if (isRefusal(error)) throw error;
    if (what) unanswered.add(what);
    throw new Unanswered(error, advice ?? adviceAfter(keyed, seenIn), settle);
  }
}
