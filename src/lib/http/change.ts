// How a change reaches the backend, though an answer can get lost on the way. Nothing here guesses what became of it:
// "done" and "failed" are said of answers only.
//
// 1. What may arrive twice is sent again, unasked, until it is answered or half a minute has gone: PUT, PATCH and
//    DELETE, what carries a request key, and a POST whose second arrival changes nothing: its api file calls it
//    `repeatable`. A value is not sent again once a newer one has left.
// 2. Everything else leaves once. Without an answer it fails with `Unconfirmed`: it may have been made, and `seenAt`
//    is the screen that shows it. All screens read anew as soon as the backend answers again (`send.ts`, `useReload`).
// 3. Until then it is open (`openChanges.ts`). Whoever sends an equal one is asked first. With a request key they can
//    also go on with the last one: the same key again, so that it cannot double.
// 4. What is open belongs to a person, for staff also to their account and store. It outlives the form, the screen, the
//    session and the app, and ends with an answer, with the user's word, or after a day.
// 5. Whoever pressed is who sends: nothing leaves, or is told, once another has signed in (`sender.ts`).
//
//                      answered   refused                                       no answer
//    may arrive twice  done       failed; open, if an earlier try is unknown    again, then open
//    leaves once       done       failed                                        open
//
// A heart or a chat message leaves once too, but is `repeatable: 'by hand'`: nobody is asked before the next.

import type { Href } from 'expo-router';

import { isOffline } from '@/lib/device/network';
import { lookButton, showAlert } from '@/lib/dialog/alerts';
import { chinaDayClock } from '@/lib/format/time';

import { closeChange, openChange, type OpenChange } from './openChanges';
import { isAnswer, isRefusal, isTurnedAway, NotSentAgain, ReplyError, Unconfirmed } from './refusal';
import { requestId } from './requestId';
import { awaitAnswers, type Method } from './send';
import { forThisMember, holdSender } from './sender';
import { serverNow } from './serverClock';
import { sizeOf, timeFor, withTimeLimit } from './timeLimit';
import { untilAnswered } from './untilAnswered';

export interface ChangeOptions {
  /** For a POST: its second arrival changes nothing; or it does, and whoever presses again sees what is there. */
  repeatable?: boolean | 'by hand';
  /** Names what it sets, where two addresses set the same, as the two that switch a light on and off. */
  sets?: string;
  /** The body with its request key, with which the backend carries it out once, however often it arrives. */
  withKey?: (requestKey: string) => object;
  drawKey?: () => string;
  /** What makes it equal to another, where its body has figures that say nothing, such as where the phone is. */
  about?: object;
  /** The screen that shows whether it was made, such as "我的订单", and its address if it has one of its own. */
  seenIn?: string;
  seenAt?: Href;
  /** What to do without an answer, where no screen shows it. */
  advice?: string;
  timeoutMs?: number;
}

export interface Sender<T> {
  /** The person, and for staff their account and store. */
  who: string;
  send: (body: object | undefined, signal: AbortSignal) => Promise<T>;
}

/**
 * Equal is judged by the figures of a body alone: ids, amounts, counts. Words, files and moments differ between two
 * tries of the same wish. Too coarse costs a question, too fine costs money.
 */
const figuresOf = (body: object | undefined) =>
  JSON.stringify(body, (_, value) => (typeof value === 'string' ? undefined : value)) ?? '';

const newest = new Map<string, string>();

/** Answers whether no other value has left for this since: sent again after another, it would undo that. */
function noteNewest(what: string, value: string): () => boolean {
  newest.set(what, value);
  return () => newest.get(what) === value;
}

/** Asks before an equal one leaves. Answers the request key to go on with, if the user chooses that. */
async function askAboutEqual({ at, requestKey, seenIn, seenAt }: OpenChange): Promise<string | undefined> {
  const again = { text: requestKey ? '新办一笔' : '再次提交' };
  const goOn = { text: '接着上次的办' };
  const cancel = { text: '取消', style: 'cancel' as const };
  const choice = requestKey
    ? '接着上次的办，以上次提交的内容为准，不会重复；若是又一笔，请选「新办一笔」。'
    : `${seenIn ? `请先到「${seenIn}」查看；` : ''}再次提交可能会重复。`;
  const answer = await showAlert(
    '上次的结果还没有确认',
    `${chinaDayClock(at)} 提交过同样的操作，还没有收到答复，可能已经生效。${choice}`,
    [cancel, ...lookButton(seenIn, seenAt), ...(requestKey ? [goOn] : []), again],
  );
  if (answer !== again && answer !== goOn) throw new NotSentAgain();
  return answer === goOn ? requestKey : undefined;
}

function unconfirmed(cause: unknown, { withKey, seenIn, seenAt, advice }: ChangeOptions) {
  const isTold = cause instanceof ReplyError && cause.fromBackend;
  // A refusal of the second try often says only that the first was carried out, and would pass for a failure.
  const said = isRefusal(cause)
    ? `上次提交没有收到答复，可能已经生效；重发后的答复是「${cause.message}」`
    : `${isTold ? cause.message : '没有收到答复'}，可能已经生效`;
  const look = `请先${seenIn ? `到「${seenIn}」` : ''}查看结果，再决定是否重新提交。`;
  const next = withKey ? '再次提交时可以接着上次的办，不会重复。' : look;
  return new Unconfirmed(`${said}。${advice ?? next}`, { cause, seenIn, seenAt });
}

/** Sends one change by the rules above. */
export async function sendChange<T>(
  { method, path, body }: { method: Method; path: string; body?: object },
  sender: Promise<Sender<T>>,
  options: ChangeOptions = {},
): Promise<T> {
  const {
    withKey,
    drawKey = requestId,
    repeatable = method !== 'POST',
    sets = path,
    about,
    seenIn,
    seenAt,
  } = options;
  const checkSender = holdSender();
  const { who, send } = await sender;
  if (await isOffline()) throw new Error('当前没有网络，请联网后重试');

  // An earlier try may have been made, whatever is said to the next.
  let isOpen = false;
  let change: OpenChange | undefined;
  if (withKey || !repeatable) {
    const what = `${who} ${path} ${figuresOf(about ?? body)}`;
    const next = { what, at: serverNow(), requestKey: withKey && drawKey(), seenIn, seenAt };
    change = await openChange(next, async (earlier) => {
      const keyToGoOn = await askAboutEqual(earlier);
      checkSender();
      isOpen = !!keyToGoOn;
      return { ...next, requestKey: keyToGoOn ?? next.requestKey };
    });
  }

  const whole = change?.requestKey ? withKey?.(change.requestKey) : body;
  const limitMs = timeFor(sizeOf(whole), options.timeoutMs);
  const mayArriveTwice = withKey || repeatable === true;
  const isNewest = withKey ? () => true : noteNewest(`${who} ${sets}`, path + JSON.stringify(body));
  async function attempt() {
    checkSender();
    try {
      return await withTimeLimit(limitMs, (signal) => send(whole, signal));
    } catch (error) {
      isOpen ||= !isTurnedAway(error);
      throw error;
    }
  }
  try {
    const isOver = (error: unknown) => isAnswer(error) || !isNewest();
    const reply = await forThisMember(mayArriveTwice ? untilAnswered(attempt, isOver) : attempt());
    if (change) await closeChange(change);
    return reply;
  } catch (error) {
    if (isOpen) void awaitAnswers();
    else if (change) await closeChange(change);
    throw isOpen && !(error instanceof NotSentAgain) ? unconfirmed(error, options) : error;
  }
}
