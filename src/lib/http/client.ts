import { singleFlight } from '@/lib/load/singleFlight';
import { firstText, record, text, type Raw } from '@/lib/read/fields';

import { API_BASE } from './apiBase';
import { sendChange, type ChangeOptions } from './change';
import { ApiError, NotLetIn } from './refusal';
import { JSON_TYPE, readEnvelope, requestFailedText, send, sendOnce, type Method } from './send';
import { sizeOf, timeFor, TIME_LIMIT_MS, withTimeLimit } from './timeLimit';
import {
  clearSession,
  getRefreshToken,
  getSessionNumber,
  getToken,
  loadSession,
  renewSession,
} from './tokens';

interface RequestOptions {
  /** A 401 fails at once, without a refresh of the tokens. */
  noRetry?: boolean;
  /** For a change that goes by GET. */
  isChange?: boolean;
}

interface ReadOptions extends RequestOptions {
  timeoutMs?: number;
}

const headersWith = (token: string) =>
  token ? { ...JSON_TYPE, Authorization: `Bearer ${token}`, 'X-Platform-Token': token } : JSON_TYPE;

const isPlatformReply = (envelope: Raw | null) => typeof envelope?.status === 'number';

function failureOf(envelope: Raw | null, status: number): ApiError {
  if (!envelope && status === 404) {
    return new ApiError('功能暂不可用，请稍后再试或更新到最新版本', status, false);
  }
  return new ApiError(
    firstText(envelope?.msg, envelope?.message, requestFailedText(status)),
    status,
    isPlatformReply(envelope),
  );
}

let memberId = (): number | undefined => undefined;

/** Registers the function that answers who is signed in. */
export function onAskForMember(answer: typeof memberId): void {
  memberId = answer;
}

let sessionEnded = () => {};

/** Registers a listener for when the backend has refused to renew the session. */
export function onSessionEnded(listener: () => void): void {
  sessionEnded = listener;
}

/**
 * Answers a new pair, or null when the backend refuses. If the request does not get through, that is no refusal, and it
 * fails.
 */
async function buyPair(refreshToken: string) {
  const { status, envelope } = await withTimeLimit(TIME_LIMIT_MS.read, async (signal) => {
    const response = await send(`${API_BASE}/v1/platform/auth/refresh`, {
      method: 'POST',
      headers: JSON_TYPE,
      body: { refresh_token: refreshToken },
      signal,
    });
    return { status: response.status, envelope: await readEnvelope(response) };
  });
  const data = record(envelope?.status === 0 && envelope.data);
  const pair = { token: text(data.token), refreshToken: text(data.refresh_token) };
  if (pair.token && pair.refreshToken) return pair;
  if (status >= 500 || (!isPlatformReply(envelope) && status !== 401)) throw failureOf(envelope, status);
  return null;
}

async function doRefresh(): Promise<boolean> {
  const session = getSessionNumber();
  const spent = getRefreshToken();
  const pair = spent ? await buyPair(spent) : null;
  if (session !== getSessionNumber()) return false;
  // Another tab of the browser was quicker.
  if (getRefreshToken() !== spent) return true;
  // Requests use the pair in memory, so one that cannot be saved still serves until the app is closed.
  const saving = pair ? renewSession(pair.token, pair.refreshToken) : clearSession();
  if (!pair) sessionEnded();
  await saving.catch(() => {});
  return pair !== null;
}

const refreshes = singleFlight<boolean>();

/** Whether `session` still runs and now holds a better token than the one that was refused. */
export async function recoverSession(session: number, refusedToken: string): Promise<boolean> {
  const stillRuns = () => session === getSessionNumber();
  if (!refusedToken || !stillRuns()) return false;
  return (getToken() !== refusedToken || (await refreshes(session, doRefresh))) && stillRuns();
}

async function request(
  method: Method,
  path: string,
  body: unknown,
  { noRetry, isChange = method !== 'GET' }: RequestOptions,
  signal: AbortSignal,
) {
  await loadSession();
  const session = getSessionNumber();
  const token = getToken();
  const attempt = () =>
    (isChange ? sendOnce : send)(API_BASE + path, { method, headers: headersWith(getToken()), body, signal });

  let response = await attempt();
  if (response.status === 401 && !noRetry) {
    const isRenewed = await recoverSession(session, token).catch((cause: Error) => {
      throw new NotLetIn(cause.message, { cause });
    });
    if (isRenewed) response = await attempt();
  }
  if (response.status === 401) throw new ApiError('登录已过期，请重新登录', 401);

  const envelope = await readEnvelope(response);
  if (envelope?.status !== 0) throw failureOf(envelope, response.status);
  return envelope.data;
}

type ChangeRequest = RequestOptions & ChangeOptions;

const read = (method: Method, path: string, body?: object, options: ReadOptions = {}) =>
  withTimeLimit(timeFor(sizeOf(body), options.timeoutMs ?? TIME_LIMIT_MS.read), (signal) =>
    request(method, path, body, options, signal),
  );

const change = (method: Method, path: string, body?: object, options: ChangeRequest = {}) => {
  const send = (whole: object | undefined, signal: AbortSignal) =>
    request(method, path, whole, options, signal);
  return sendChange({ method, path, body }, Promise.resolve({ who: String(memberId()), send }), options);
};

/**
 * The member's client. Answers a reply's `data`. A read fails with `ApiError`, or `NetworkError` without a
 * reply; a change with the refusal, or `Unconfirmed`.
 */
export const http = {
  get: (path: string, options?: ReadOptions) => read('GET', path, undefined, options),
  /** A POST that users would not miss: it reads, quotes, composes, marks as read. */
  ask: (path: string, body: object = {}, options?: ReadOptions) => read('POST', path, body, options),
  /** For the old routes that change something on a GET. */
  changeByGet: (path: string) => change('GET', path, undefined, { isChange: true }),

  post: (path: string, body: object = {}, options?: ChangeRequest) => change('POST', path, body, options),
  put: (path: string, body: object = {}) => change('PUT', path, body),
  patch: (path: string, body: object = {}) => change('PATCH', path, body),
  del: (path: string) => change('DELETE', path),
};
