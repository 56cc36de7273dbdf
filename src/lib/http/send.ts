import { record, type Raw } from '@/lib/read/fields';

import { API_BASE } from './apiBase';
import { followServerClock } from './serverClock';

export type Method = 'GET' | 'HEAD' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

/** No reply came: the request may or may not have reached the server. */
export class NetworkError extends Error {
  override name = 'NetworkError';

  constructor(cause?: unknown) {
    super('网络连接失败，请检查网络后重试', { cause });
  }
}

export const JSON_TYPE = { 'Content-Type': 'application/json' };

export interface Outgoing {
  method: Method;
  headers?: Record<string, string>;
  /** A form goes as it is, anything else as JSON. The caller names the content type of JSON. */
  body?: unknown;
  /** From `withTimeLimit`: no request leaves without one. */
  signal: AbortSignal;
}

let isCut = false;

/** Whether the latest request got no reply. */
export const isLineCut = () => isCut;

/** One request. Any reply is a result, whatever its status; no reply is a `NetworkError`. */
export async function send(url: string, { body, ...init }: Outgoing): Promise<Response> {
  const payload = body === undefined || body instanceof FormData ? body : JSON.stringify(body);
  const askedAt = Date.now();
  try {
    const response = await fetch(url, { ...init, body: payload });
    isCut = false;
    if (url.startsWith(API_BASE)) followServerClock(response.headers.get('date'), askedAt);
    return response;
  } catch (error) {
    isCut = true;
    throw init.signal.aborted ? error : new NetworkError(error);
  }
}

/** The JSON of a reply as an object; null when it holds no JSON, as the error page of a gateway. */
export async function readEnvelope(response: Response): Promise<Raw | null> {
  const body = await response.text().catch((error: unknown) => {
    throw new NetworkError(error);
  });
  try {
    const json: unknown = JSON.parse(body);
    return json === null ? null : record(json);
  } catch {
    return null;
  }
}

export const requestFailedText = (status: number) => `请求失败 (${status})`;
