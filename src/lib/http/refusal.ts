import type { Href } from 'expo-router';

/** There was no reply. The request may have reached the backend all the same. */
export class NetworkError extends Error {
  override name = 'NetworkError';

  constructor(cause?: unknown) {
    super('网络连接失败，请检查网络后重试', { cause });
  }
}

/** The reply was no success. `status` is that of HTTP, which can be 200 for a refusal. */
export class ReplyError extends Error {
  readonly status: number;
  /** False if something on the way may have sent it, such as a gateway, or if it was cut short. */
  readonly fromBackend: boolean;

  constructor(message: string, status: number, fromBackend: boolean) {
    super(message);
    this.status = status;
    this.fromBackend = fromBackend;
  }
}

/** The member's client got no success. */
export class ApiError extends ReplyError {
  override name = 'ApiError';

  constructor(message: string, status: number, fromBackend = true) {
    super(message, status, fromBackend);
  }
}

/** No member was signed in, or their session has ended. */
export const isLoginError = (error: unknown) => error instanceof ApiError && error.status === 401;

/** The backend has refused the request. */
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

/** The user decided not to send a change again. No message follows. */
export class NotSentAgain extends Error {
  override name = 'NotSentAgain';
}

/** The session had run out and could not be renewed, so that the request was not carried out. */
export class NotLetIn extends Error {
  override name = 'NotLetIn';
}

/** Whether the backend has answered a change, be it with a failure of its own. */
export const isAnswer = (error: unknown) =>
  isTurnedAway(error) || (error instanceof ReplyError && error.fromBackend);

/** Whether this attempt certainly changed nothing: it was not sent, or was rejected. */
export const isTurnedAway = (error: unknown) =>
  error instanceof NotSentAgain ||
  error instanceof NotLetIn ||
  isRefusal(error) ||
  (error instanceof ReplyError && error.status >= 400 && error.status < 500 && error.status !== 408);
