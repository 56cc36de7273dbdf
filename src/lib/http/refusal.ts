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
}

/** The user thought better of sending a change again. They know, so nobody tells them. */
export class NotSentAgain extends Error {
  override name = 'NotSentAgain';
}

/** Only what is known to have failed is called so. */
export const failureTitle = (error: unknown, title: string) =>
  error instanceof Unconfirmed ? error.title : title;
