import type { Href } from 'expo-router';

/** No reply came: the request may or may not have reached the server. */
export class NetworkError extends Error {
  override name = 'NetworkError';

  constructor(cause?: unknown) {
    super('网络连接失败，请检查网络后重试', { cause });
  }
}

/** A reply came, and it was no success. `status` is that of HTTP: an ordinary refusal can have 200. */
export class ReplyError extends Error {
  readonly status: number;
  /** False for what anyone on the way may have sent: a gateway's page, a reply cut short. */
  readonly fromBackend: boolean;

  constructor(message: string, status: number, fromBackend: boolean) {
    super(message);
    this.status = status;
    this.fromBackend = fromBackend;
  }
}

/** The backend said no, to either client. */
export const isRefusal = (error: unknown): error is ReplyError =>
  error instanceof ReplyError && error.fromBackend && error.status < 500;

/**
 * A change was sent, and it is not known whether it was made. Any other failure of a change means that it
 * was not.
 */
export class Unconfirmed extends Error {
  override name = 'Unconfirmed';
  readonly title: string = '操作结果待确认';
  /** The screen that shows it. */
  readonly seenIn?: string;
  readonly seenAt?: Href;

  constructor(
    message: string,
    { cause, seenIn, seenAt }: { cause?: unknown; seenIn?: string; seenAt?: Href } = {},
  ) {
    super(message, { cause });
    this.seenIn = seenIn;
    this.seenAt = seenAt;
  }
}

/** The user thought better of sending a change again. They know, so nobody tells them. */
export class NotSentAgain extends Error {
  override name = 'NotSentAgain';
}

/** The backend asked for a newer session first, and there was none to be had. */
export class NotLetIn extends Error {
  override name = 'NotLetIn';
}

/** Whatever the backend itself says to a change is an answer, also that it is in trouble. */
export const isAnswer = (error: unknown) =>
  isTurnedAway(error) || (error instanceof ReplyError && error.fromBackend);

/** This attempt did nothing: it did not leave, or a reply blames the request itself. */
export const isTurnedAway = (error: unknown) =>
  error instanceof NotSentAgain ||
  error instanceof NotLetIn ||
  isRefusal(error) ||
  (error instanceof ReplyError && error.status >= 400 && error.status < 500 && error.status !== 408);
