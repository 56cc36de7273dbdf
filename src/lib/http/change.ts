// How a change reaches the backend, though its answer can get lost on the way. "Done" and "failed" are said of answers
// only; without one nobody guesses what became of it.
//
// 1. A change that may arrive twice is sent again, unasked, until half a minute after its first failure. These are PUT,
//    PATCH, DELETE, whatever carries a request key, and each POST that its api file calls `repeatable`. An older value
//    is not sent again once a newer one has left.
// 2. Every other change is sent once, also a cancellation that begins a refund: a second one could begin another.
//    Without an answer it fails with `Unconfirmed`, which names the screen that shows whether it was made (`seenAt`). All
//    screens read anew once the backend answers again.
// 3. A change that must not be made twice is noted before it leaves (`openChanges.ts`), and stays open until its user
//    has heard that it was made or refused: after leaving its screen they are told by an alert (`useAction`), after
//    signing out they are not. It survives a restart, and ends after a day.
// 4. Whoever sends an equal one meanwhile is asked first. Two are equal if their figures are: ids, amounts, counts,
//    phone numbers. An api file says by `about` what counts otherwise, such as the words of a remark. If the whole body
//    is the same and has a request key, the user can go on with the last one: with the same key it cannot double.
// 5. Nothing is sent or told for a member once another has signed in (`sender.ts`). What a change reads before it is
//    sent goes through `forThisMember`, or through `forThisPlace` for staff, who can also switch their store.
//
//                      answered   refused                                       no answer
//    may arrive twice  done       failed; open, if an earlier try is unknown    again, then open
//    is sent once      done       failed                                        open
//
// A heart or a chat message is sent once too, but is `repeatable: 'by hand'`: nobody is asked before the next.

import type { Href } from 'expo-router';

import { isOffline } from '@/lib/device/network';
import { lookButton, showAlert } from '@/lib/dialog/alerts';
import { chinaDayClock } from '@/lib/format/time';

import { noteMade } from './made';
import { closeChange, openChange, type OpenChange } from './openChanges';
import { isAnswer, isRefusal, isTurnedAway, NotSentAgain, ReplyError, Unconfirmed } from './refusal';
import { requestId } from './requestId';
import { awaitAnswers, type Method } from './send';
import { forThisMember, holdSender } from './sender';
import { serverNow } from './serverClock';
import { sizeOf, timeFor, TIME_LIMIT_MS, withTimeLimit } from './timeLimit';
import { untilAnswered } from './untilAnswered';

export interface ChangeOptions {
  /**
   * For a POST. `true` if a second arrival changes nothing. 'by hand' if it would, but users who press again can see
   * what is there already.
   */
  repeatable?: boolean | 'by hand';
  /**
   * Names what a repeatable change sets, if its address does not. Two addresses may switch one light on and off, and
   * one address may cancel every order.
   */
  sets?: string;
  /** The body with its request key, with which the backend carries it out once, however often it arrives. */
  withKey?: (requestKey: string) => object;
  drawKey?: () => string;
  /**
   * What to compare with another change, words included, if the figures of the body are too many or too few to tell
   * whether the two are equal.
   */
  about?: unknown;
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
  /** Whether staff have chosen another store since, so that their screens show its records. */
  hasLeft?: () => boolean;
}

/**
 * Keeps numbers, and texts of digits: an amount, a phone number, a day. Words, files and times can differ between two
 * tries of the same change. Comparing too little costs a question, but comparing too much can cost money.
 */
const figuresOf = (body: object | undefined) =>
  JSON.stringify(body, (_, value) =>
    typeof value === 'string' && !/^[\d.:-]+$/.test(value) ? undefined : value,
  );

/** More than anybody types. A longer text is a photo, and counts by its length: two took a phone half a second. */
const LONGEST_TYPED = 20_000;

const withoutPhotos = (whole: unknown) =>
  JSON.stringify(whole, (_, value) =>
    typeof value === 'string' && value.length > LONGEST_TYPED ? value.length : value,
  );

/** A short number that stands for a text which is not stored, to compare it with another. */
function markOf(text = ''): number {
  let mark = text.length;
  for (let at = 0; at < text.length; at++) mark = (Math.imul(mark, 31) + text.charCodeAt(at)) | 0;
  return mark;
}

/** The latest value sent for each thing. An older one must not be repeated after it, or it would undo it. */
const newest = new Map<string, number>();

/** Asks before an equal one leaves. Answers the request key to go on with, if the user chooses that. */
async function askAboutEqual(earlier: OpenChange, next: OpenChange): Promise<string | undefined> {
  const { at, seenIn, seenAt } = earlier;
  const isSame = earlier.whole === next.whole;
  const requestKey = isSame ? earlier.requestKey : undefined;
  const again = { text: requestKey ? '新办一笔' : '再次提交' };
  const goOn = { text: '接着上次的办' };
  const cancel = { text: '取消', style: 'cancel' as const };
  const choice = requestKey
    ? '接着上次的办，不会重复；若是又一笔，请选「新办一笔」。'
    : `${seenIn ? `请先到「${seenIn}」查看；` : ''}再次提交可能会重复。`;
  const answer = await showAlert(
    '上次的结果还没有确认',
    `${chinaDayClock(at)} 提交过${isSame ? '同样' : '类似'}的操作，还没有收到答复，可能已经生效。${choice}`,
    [cancel, ...lookButton(seenIn, seenAt), ...(requestKey ? [goOn] : []), again],
  );
  if (answer !== again && answer !== goOn) throw new NotSentAgain();
  return answer === goOn ? requestKey : undefined;
}

function unconfirmed(cause: unknown, { withKey, seenIn, seenAt, advice }: ChangeOptions) {
  const isTold = cause instanceof ReplyError && cause.fromBackend;
  // A refusal of the second try often says only that the first was carried out, so it must not be shown as a failure.
  const said = isRefusal(cause)
    ? `上次提交没有收到答复，可能已经生效；重发后的答复是「${cause.message}」`
    : `${isTold ? cause.message : '没有收到答复'}，可能已经生效`;
  const look = `请先${seenIn ? `到「${seenIn}」` : ''}查看结果，再决定是否重新提交。`;
  const next = withKey ? '原样再次提交时可以接着上次的办，不会重复。' : look;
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
  const { who, send, hasLeft } = await sender;
  if (await isOffline()) throw new Error('当前没有网络，请联网后重试');

  // An earlier try may have been carried out, whatever the answer to the next one.
  let isOpen = false;
  let change: OpenChange | undefined;
  const mark = markOf(path + withoutPhotos(body));
  if (withKey || !repeatable) {
    const what = markOf(`${who} ${path} ${about === undefined ? figuresOf(body) : withoutPhotos(about)}`);
    const next = { what, whole: mark, at: serverNow(), requestKey: withKey && drawKey(), seenIn, seenAt };
    change = await openChange(next, async (earlier) => {
      const keyToGoOn = await askAboutEqual(earlier, next);
      checkSender();
      isOpen = !!keyToGoOn;
      return { ...next, requestKey: keyToGoOn ?? next.requestKey };
    });
  }

  const whole = change?.requestKey ? withKey?.(change.requestKey) : body;
  const mayArriveTwice = withKey || repeatable === true;
  const limitMs = timeFor(
    sizeOf(whole),
    options.timeoutMs ?? TIME_LIMIT_MS[mayArriveTwice ? 'repeated' : 'change'],
  );
  const thing = `${who} ${sets}`;
  if (!change) newest.set(thing, mark);
  async function attempt() {
    checkSender();
    const wasOpen = isOpen;
    isOpen = true;
    try {
      return await withTimeLimit(limitMs, (signal) => send(whole, signal));
    } catch (error) {
      isOpen = wasOpen || !isTurnedAway(error);
      throw error;
    }
  }
  // The address would lead to the records of the store that was chosen meanwhile.
  const place = () =>
    hasLeft?.() ? { seenIn: seenIn && `原门店的${seenIn}`, seenAt: undefined } : { seenIn, seenAt };
  try {
    const isOver = (error: unknown) => isAnswer(error) || (!change && newest.get(thing) !== mark);
    const reply = await forThisMember(mayArriveTwice ? untilAnswered(attempt, isOver) : attempt());
    if (change) {
      await closeChange(change);
      noteMade({ ...change, ...place() });
    }
    return reply;
  } catch (error) {
    if (isOpen) void awaitAnswers();
    else if (change) await closeChange(change);
    throw isOpen && !(error instanceof NotSentAgain) ? unconfirmed(error, { ...options, ...place() }) : error;
  }
}
