import { router, type Href } from 'expo-router';

import { isOffline } from '@/lib/device/network';
import { showAlert } from '@/lib/dialog/alerts';
import { chinaDayClock, MINUTE_MS } from '@/lib/format/time';

import { isRefusal, NotSentAgain, ReplyError, Unconfirmed } from './refusal';
import { requestId } from './requestId';
import type { Method } from './send';
import { forThisMember } from './sender';
import { serverNow } from './serverClock';
import { timeFor, withTimeLimit } from './timeLimit';
import { forgetSent, markOf, outlineOf, recallSent, rememberSent, type SentChange } from './unanswered';
import { untilAnswered } from './untilAnswered';

export interface ChangeOptions {
  /**
   * The body with its request key, with which the backend carries it out once, however often it arrives. What is
   * sent again unchanged before it has succeeded goes with the same key, from whatever form.
   */
  withKey?: (requestKey: string) => object;
  drawKey?: () => string;
  /**
   * Made twice it does no harm: it is sent again unasked. `unless found`: the same soon after it is mostly the same
   * wish, so the first is looked for before, where its caller knows how.
   */
  repeatable?: boolean | 'unless found';
  /** What makes it the same change as an earlier one, where that is not the whole body. */
  about?: unknown;
  /** The screen that shows whether it was made, such as "我的订单", and its address if it has one of its own. */
  seenIn?: string;
  seenAt?: Href;
  /** What to do without an answer, where no screen shows it. */
  advice?: string;
  timeoutMs?: number;
}

export interface Sender<T> {
  /** Tells a staff member's account and store from their others. */
  who: string;
  send: (body: object | undefined, signal: AbortSignal) => Promise<T>;
}

/** What the caller of a change knows about looking for it. */
interface LookUp {
  before?: unknown;
  /** The user was asked already. */
  again?: boolean;
}

export class Unanswered extends Unconfirmed {
  /** Its outcome is known by now: the same may be sent again unasked. */
  readonly settle: () => Promise<void>;

  /** `wasSentBefore`: nothing was sent now. The same had gone out earlier, and may have been made. */
  constructor(
    readonly sent: SentChange,
    advice: string,
    cause?: unknown,
    readonly wasSentBefore = false,
  ) {
    const said = cause instanceof ReplyError && cause.fromBackend ? cause.message : '没有收到答复';
    super(`${said}，可能已经生效。${advice}`, { cause });
    this.settle = () => forgetSent(sent.what);
  }
}

/** A repeat this soon is meant as one. Later the same may be a new wish, such as the next top-up. */
const REPEAT_MS = 10 * MINUTE_MS;

export const isRepeat = (sent: SentChange) => serverNow() - sent.at < REPEAT_MS;

const OPEN = '上次的结果还没有确认';
const whenSent = ({ at }: SentChange) => `${chinaDayClock(at)} 同样的操作没有收到答复`;

/** Settles if the user wants to send a change again that may have been made, or `isMade`. */
export async function askToRepeat(sent: SentChange, isMade = false): Promise<void> {
  const { seenIn, seenAt, mayRepeat } = sent;
  if (mayRepeat) return;
  const again = { text: '再次提交' };
  const look = seenAt
    ? { text: `查看${seenIn}`, style: 'cancel' as const, onPress: () => router.navigate(seenAt) }
    : { text: '暂不提交', style: 'cancel' as const };
  const where = seenIn ? `请先到「${seenIn}」查看；` : '';
  const [title, message] = isMade
    ? ['上次的已经办好', `${chinaDayClock(sent.at)} 同样的操作已经生效。再次提交会再办一次。`]
    : [OPEN, `${whenSent(sent)}，可能已经生效。${where}再次提交可能会重复。`];
  if ((await showAlert(title, message, [look, again])) !== again) throw new NotSentAgain();
}

/** The key of the earlier request, unless the user means another one. */
async function keyOfRepeat(sent: SentChange): Promise<string | undefined> {
  if (isRepeat(sent)) return sent.requestKey;
  if (sent.refused) return undefined;
  const another = { text: '新办一笔' };
  const same = { text: '接着上次的办' };
  const message = `${whenSent(sent)}。接着上次的办，不会重复；若是又一笔，请选「新办一笔」。`;
  const choice = await showAlert(OPEN, message, [{ text: '取消', style: 'cancel' }, another, same]);
  if (choice !== another && choice !== same) throw new NotSentAgain();
  return choice === same ? sent.requestKey : undefined;
}

function adviceAfter(keyed: boolean, repeatable: boolean, seenIn: string | undefined): string {
  if (keyed) return '不改内容再提交一次即可，不会重复办理。';
  if (repeatable) return '再提交一次即可。';
  return `请先${seenIn ? `到「${seenIn}」` : ''}查看结果，再决定是否重试。`;
}

/** Whoever turned it away: a reply that blames the request means that nothing was done. */
const isTurnedAway = (error: unknown) =>
  isRefusal(error) ||
  (error instanceof ReplyError && error.status >= 400 && error.status < 500 && error.status !== 408);

let lookUp: LookUp | undefined;

/** For a change that `request` sends at once: its caller looks for it, so the user is not asked before that. */
export function withLookUp<T>(how: LookUp, request: () => Promise<T>): Promise<T> {
  lookUp = how;
  try {
    return request();
  } finally {
    lookUp = undefined;
  }
}

/** What is on its way in this run: sent twice at the same time it is meant so. */
const underWay = new Set<string>();

/** Sends a change, tells a refusal from no answer, and remembers what was not answered. */
export async function sendChange<T>(
  { method, path, body }: { method: Method; path: string; body?: object },
  sender: Promise<Sender<T>>,
  options: ChangeOptions = {},
): Promise<T> {
  const look = lookUp;
  const { withKey, drawKey = requestId, repeatable = method !== 'POST', about, seenIn, seenAt } = options;
  const { who, send } = await sender;
  if (await isOffline()) throw new Error('当前没有网络，请联网后重试');

  const { words, bytes } = outlineOf(body);
  const what = markOf(`${who} ${path} ${about === undefined ? words : outlineOf(about).words}`);
  const isRemembered = !!withKey || repeatable !== true;
  const mayRepeat = repeatable === 'unless found';
  const recalled = isRemembered ? await recallSent(what) : undefined;
  const earlier = recalled && mayRepeat && !isRepeat(recalled) ? undefined : recalled;
  const sent: SentChange = { what, at: serverNow(), seenIn, seenAt, mayRepeat, before: look?.before };
  if (withKey) {
    sent.requestKey = (earlier && (await keyOfRepeat(earlier))) ?? drawKey();
  } else if (earlier && !underWay.has(what) && !look?.again) {
    if (look) throw new Unanswered(earlier, adviceAfter(false, false, seenIn), undefined, true);
    await askToRepeat(earlier);
  }

  const whole = sent.requestKey ? withKey?.(sent.requestKey) : body;
  // One of them may have been carried out, whatever is said to the next.
  let isOpen = !!earlier && !earlier.refused;
  const attempt = () =>
    withTimeLimit(timeFor(bytes, options.timeoutMs), (signal) => send(whole, signal)).catch((error) => {
      isOpen ||= !isTurnedAway(error);
      throw error;
    });
  underWay.add(what);
  try {
    if (isRemembered) await rememberSent(sent);
    const reply = await forThisMember(withKey ? untilAnswered(attempt) : attempt());
    if (isRemembered) await forgetSent(what);
    return reply;
  } catch (error) {
    if (error instanceof NotSentAgain) {
      await forgetSent(what);
      throw error;
    }
    if (!isTurnedAway(error)) {
      const advice = options.advice ?? adviceAfter(!!withKey, !!repeatable, seenIn);
      throw new Unanswered(sent, advice, error);
    }
    if (isRemembered) await (withKey ? rememberSent({ ...sent, refused: !isOpen }) : forgetSent(what));
    throw error;
  } finally {
    underWay.delete(what);
  }
}
