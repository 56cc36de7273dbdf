import { isForeground } from '@/lib/device/appState';
import { isOffline } from '@/lib/device/network';
import { MINUTE_MS } from '@/lib/format/time';
import { createSignal } from '@/lib/load/signal';
import { sleep } from '@/lib/load/sleep';
import { record, type Raw } from '@/lib/read/fields';

import { API_BASE } from './apiBase';
import { NetworkError } from './refusal';
import { requestId } from './requestId';
import { followServerClock } from './serverClock';
import { withTimeLimit } from './timeLimit';

export type Method = 'GET' | 'HEAD' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

export const JSON_TYPE = { 'Content-Type': 'application/json' };

export interface Outgoing {
  method: Method;
  headers?: Record<string, string>;
  /** A form goes as it is, anything else as JSON. The caller names the content type of JSON. */
  body?: unknown;
  /** From `withTimeLimit`: no request leaves without one. */
  signal: AbortSignal;
  /** Lets the user end the request. That does not count as a lost connection. */
  stop?: AbortSignal;
}

/**
 * Announced when the backend answers again after a request got no answer. What is shown may be old, or have failed to
 * load.
 */
export const answersAgain = createSignal();

/** By chance half as short or half as long, so that not all phones ask a backend at once that has just come back. */
const scattered = (pauseMs: number) => pauseMs * (0.5 + Math.random());

const PROBE_MS = 4000;
let isWatched = false;
let pauseMs = PROBE_MS;
let announcedAt = 0;

/** Each time it leaves the backend alone for longer, unless the phone itself is offline. */
async function isAnswering(): Promise<boolean> {
  if (!isForeground() || (await isOffline())) return false;
  pauseMs = Math.min(2 * pauseMs, MINUTE_MS);
  const probe = (signal: AbortSignal) => fetch(API_BASE, { method: 'HEAD', mode: 'no-cors', signal });
  return withTimeLimit(PROBE_MS, probe).then(
    () => true,
    () => false,
  );
}

/**
 * Call it after a request got no answer: it checks until the backend answers again. The first check comes some seconds
 * later, since the backend may still be at work on the request.
 */
export async function awaitAnswers(): Promise<void> {
  if (isWatched) return;
  isWatched = true;
  // If one request never gets an answer although all others do, this announces less and less often.
  if (Date.now() - announcedAt >= MINUTE_MS) pauseMs = PROBE_MS;
  do await sleep(scattered(pauseMs));
  while (answersAgain.isHeard() && !(await isAnswering()));
  isWatched = false;
  announcedAt = Date.now();
  answersAgain.announce();
}

/** One request. Any reply is a result, whatever its status; no reply is a `NetworkError`. */
export async function send(url: string, { body, stop, ...init }: Outgoing): Promise<Response> {
  const payload = body === undefined || body instanceof FormData ? body : JSON.stringify(body);
  const askedAt = Date.now();
  try {
    const response = await fetch(url, { ...init, body: payload });
    if (url.startsWith(API_BASE)) followServerClock(response.headers.get('date'), askedAt);
    return response;
  } catch (error) {
    if (url.startsWith(API_BASE) && !stop?.aborted) void awaitAnswers();
    throw init.signal.aborted ? error : new NetworkError(error);
  }
}

/**
 * `send`, for a change. When a connection breaks, a browser sends the request again without telling the app. By the key
 * the backend can recognise the second as the first. What the app itself sends again gets a new key. From another site
 * a request leaves without one, since it would fail where that header is not allowed; a phone sends nothing twice.
 */
export function sendOnce(url: string, { headers, ...outgoing }: Outgoing): Promise<Response> {
  const isOwnSite = url.startsWith(`${globalThis.location?.origin}/`);
  const key = isOwnSite && { 'Idempotency-Key': requestId() };
  return send(url, { ...outgoing, headers: { ...headers, ...key } });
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
