/** A reply came, and it was no success. `status` is that of HTTP: an ordinary refusal can have 200. */
export class ReplyError extends Error {
  readonly status: number;
  readonly refused: boolean;

  /** `fromBackend` is false for what anyone on the way may have sent: a gateway's page, a reply cut short. */
  constructor(message: string, status: number, fromBackend: boolean) {
    super(message);
    this.status = status;
    this.refused = fromBackend && status < 500;
  }
}

/** The backend said no, to either client. After any other failure, a change may have been made all the same. */
export const isRefusal = (error: unknown): error is ReplyError =>
  error instanceof ReplyError && error.refused;

/** No answer came, and the record could not be read either. */
export class Unconfirmed extends Error {
  readonly title: string = '操作结果待确认';
}

/** Only what is known to have failed is called so. */
export const failureTitle = (error: unknown, title: string) =>
  error instanceof Unconfirmed ? error.title : title;
