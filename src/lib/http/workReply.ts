import { record, text, type Raw } from '@/lib/read/fields';

import { ReplyError } from './refusal';
import { readEnvelope, requestFailedText } from './send';

export interface WorkPage {
  /** From 1. */
  page: number;
  pageSize: number;
  total: number;
}

export interface WorkReply {
  data: unknown;
  page: unknown;
}

export class WorkApiError extends ReplyError {
  override name = 'WorkApiError';
  readonly code: string;
  readonly details: unknown;

  constructor(message: string, status: number, code = '', details?: unknown, fromBackend = true) {
    super(message, status, fromBackend);
    this.code = code;
    this.details = details;
  }
}

export function refusalOf(envelope: Raw | null, status: number, fallback = requestFailedText(status)) {
  const { message, code, details } = record(envelope?.error);
  return new WorkApiError(text(message) || fallback, status, text(code), details, envelope?.ok === false);
}

/** The envelope's `ok` decides, whatever the HTTP status. `notFoundText` words a 404 that has no envelope. */
export async function unwrap(response: Response, notFoundText?: string): Promise<WorkReply> {
  const envelope = await readEnvelope(response);
  if (envelope?.ok === true) return { data: envelope.data, page: envelope.page };
  throw refusalOf(envelope, response.status, !envelope && response.status === 404 ? notFoundText : undefined);
}
