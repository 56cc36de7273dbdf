import { appVersion } from '@/lib/device/appVersion';
import { singleFlight } from '@/lib/load/singleFlight';
import { num, record, records, rows, type Raw } from '@/lib/read/fields';
import {
  getAccounts,
  getActive,
  getActiveAccount,
  loadWorkSession,
  updateAccountTokens,
} from '@/lib/workSession/savedWorkSession';
import { parseTokens, type MerchantAccount } from '@/lib/workSession/types';

import { MERCHANT_API_BASE } from './apiBase';
import { sendChange, type ChangeOptions } from './change';
import { qs } from './qs';
import { NetworkError } from './refusal';
import { JSON_TYPE, readEnvelope, send, sendOnce, type Method, type Outgoing } from './send';
import { sizeOf, timeFor, TIME_LIMIT_MS, TimeLimitError, withTimeLimit } from './timeLimit';
import { refusalOf, unwrap, WorkApiError, type WorkPage } from './workReply';
import { forThisPlace } from './workSender';

export { qs as workQs, WorkApiError, type WorkPage };

interface WorkPaged<T> {
  items: T[];
  page: WorkPage;
}

export interface PagedList<T> {
  list: T[];
  total: number;
}

interface ReadOptions {
  timeoutMs?: number;
}

export const WORK_API_BASE = MERCHANT_API_BASE;

const RECEIPT_TYPES = ['image/png', 'image/jpeg', 'image/webp', 'application/pdf'];
const RECEIPT_MAX_BYTES = 10 * 1024 * 1024;

let onSessionLost = async (_businessId: number) => false;
let onRefused = () => {};
let operationsScope = (): number[] | null => null;

export function setSessionLostHandler(handler: typeof onSessionLost): void {
  onSessionLost = handler;
}

/** Called when the backend says that staff may not do what they asked for. */
export function setRefusalHandler(handler: typeof onRefused): void {
  onRefused = handler;
}

export function setOperationsScopeProvider(provider: typeof operationsScope): void {
  operationsScope = provider;
}

export const workClientHeaders = (): Record<string, string> => ({
  'x-client': 'app',
  'x-client-platform': 'android',
  ...(appVersion && { 'x-app-version': appVersion }),
});

export function portalHeaders(): Record<string, string> {
  const { portal, stadiumId } = getActive();
  return {
    ...(portal && { 'x-portal': portal }),
    ...(portal === 'store' && stadiumId !== null && { 'x-stadium-id': String(stadiumId) }),
  };
}

function scopeHeaders(): Record<string, string> {
  const { portal, workspace } = getActive();
  const inOperations = portal === 'hq' && workspace === 'operations';
  const operationsStores = inOperations && operationsScope()?.join(',');
  return {
    ...portalHeaders(),
    ...(inOperations && { 'x-role-workspace': 'operations' }),
    ...(operationsStores && { 'x-operations-stadium': operationsStores }),
  };
}

/** For the routes that take no merchant token. */
export function workPublicPost(path: string, body: object = {}): Promise<unknown> {
  return withTimeLimit(TIME_LIMIT_MS.read, async (signal) => {
    const response = await send(WORK_API_BASE + path, { method: 'POST', headers: JSON_TYPE, body, signal });
    return (await unwrap(response)).data;
  });
}

const sameStaff = (a: MerchantAccount | null, b: MerchantAccount) =>
  a?.businessId === b.businessId && a.staffId === b.staffId;

/** The account with the tokens it has now; undefined once it is gone. */
const held = (account: MerchantAccount) => getAccounts().find((one) => sameStaff(one, account));

async function renewTokens(account: MerchantAccount): Promise<boolean> {
  const { businessId, refreshToken } = account;
  const tokens = parseTokens(await workPublicPost('/api/auth/refresh', { refreshToken }).catch(() => null));
  // An exchange or a sign-out came between: what it left is newer than this reply.
  if (held(account)?.refreshToken !== refreshToken) return true;
  if (!tokens) return onSessionLost(businessId).catch(() => false);
  await updateAccountTokens(businessId, tokens.accessToken, tokens.refreshToken);
  return true;
}

const recoveries = singleFlight<boolean>();

/** The same account with another token than the refused one, if there is a way to get one. */
async function recover(refused: MerchantAccount): Promise<MerchantAccount | null> {
  const stillRefused = () => held(refused)?.accessToken === refused.accessToken;
  if (stillRefused() && !(await recoveries(refused.refreshToken, () => renewTokens(refused)))) return null;
  return stillRefused() ? null : (held(refused) ?? null);
}

function requireAccount(): MerchantAccount {
  const account = getActiveAccount();
  if (!account) throw new WorkApiError('工作会话不存在，请重新进入工作台', 401, 'NO_SESSION');
  return account;
}

interface Sender {
  account: MerchantAccount;
  scope: Record<string, string>;
}

/**
 * The account and the store of a request. They are read at the press, so that a change never ends up in a business or
 * store that was chosen later.
 */
async function senderNow(): Promise<Sender> {
  // A screen that is opened by its address may ask before it is known who was signed in.
  if (!getActiveAccount()) await loadWorkSession();
  return { account: requireAccount(), scope: scopeHeaders() };
}

async function sendAs({ account, scope }: Sender, path: string, outgoing: Outgoing): Promise<Response> {
  const headers = {
    ...(!(outgoing.body instanceof FormData) && JSON_TYPE),
    ...workClientHeaders(),
    ...scope,
  };
  const attempt = ({ accessToken }: MerchantAccount) =>
    (outgoing.method === 'GET' ? send : sendOnce)(WORK_API_BASE + path, {
      ...outgoing,
      headers: { ...headers, Authorization: `Bearer ${accessToken}` },
    });

  let response = await attempt(account);
  const renewed = response.status === 401 ? await recover(account) : null;
  if (renewed) response = await attempt(renewed);
  if (response.status === 403) onRefused();
  return response;
}

async function request(path: string, outgoing: Outgoing, sender?: Sender) {
  const response = await sendAs(sender ?? (await senderNow()), path, outgoing);
  if (response.status === 401) {
    throw new WorkApiError('工作会话已过期，请重新进入工作台', 401, 'UNAUTHORIZED');
  }
  return unwrap(response, '功能暂不可用，请更新到最新版本');
}

async function read(path: string, { timeoutMs = TIME_LIMIT_MS.read }: ReadOptions = {}, body?: object) {
  const method = body ? 'POST' : 'GET';
  try {
    return await withTimeLimit(timeFor(sizeOf(body), timeoutMs), (signal) =>
      request(path, { method, body, signal }),
    );
  } catch (error) {
    throw error instanceof TimeLimitError
      ? new WorkApiError(error.message, 408, 'READ_TIMEOUT', undefined, false)
      : error;
  }
}

type Parse<T> = (raw: Raw) => T;

const parseAll = <T>(found: Raw[], parse: Parse<T>) => found.map((raw) => parse(raw));

async function staffSender(method: Method, path: string) {
  const sender = await senderNow();
  const { account, scope } = sender;
  const { stadiumId } = getActive();
  return {
    who: JSON.stringify([account.businessId, account.staffId, scope]),
    send: (body: object | undefined, signal: AbortSignal) => request(path, { method, body, signal }, sender),
    hasLeft() {
      const now = getActive();
      // The first store to be chosen is no switch.
      return now.businessId !== account.businessId || (stadiumId !== null && now.stadiumId !== stadiumId);
    },
  };
}

const change = async (method: Method, path: string, body?: object, options?: ChangeOptions) =>
  (await sendChange({ method, path, body }, staffSender(method, path), options)).data;

const toDataUrl = (file: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(new Error('凭证读取失败'));
    reader.readAsDataURL(file);
  });

export const workHttp = {
  get: async (path: string, options?: ReadOptions) => (await read(path, options)).data,

  async getOne<T>(path: string, parse: Parse<T>, query: object = {}, options?: ReadOptions): Promise<T> {
    return parse(record((await read(path + qs(query), options)).data));
  },

  /** For a route that answers all its records as a bare list. */
  async getAll<T>(path: string, parse: Parse<T>, query: object = {}, options?: ReadOptions): Promise<T[]> {
    return parseAll(records((await read(path + qs(query), options)).data), parse);
  },

  /** For a route that answers `{ list, total }` or `{ items, total }`. Some servers answer a bare list there. */
  async getList<T>(
    path: string,
    parse: Parse<T>,
    query: object = {},
    options?: ReadOptions,
  ): Promise<PagedList<T>> {
    const { data } = await read(path + qs(query), options);
    const total = Array.isArray(data) ? data.length : num(record(data).total);
    return { list: parseAll(rows(data, 'list', 'items'), parse), total };
  },

  /** For a route that answers a bare list, with its paging beside the data. */
  async getPaged<T>(
    path: string,
    parse: Parse<T>,
    query: object = {},
    options?: ReadOptions,
  ): Promise<WorkPaged<T>> {
    const reply = await read(path + qs(query), options);
    const items = parseAll(records(reply.data), parse);
    const { page, pageSize, total } = record(reply.page);
    return {
      items,
      page: { page: num(page, 1), pageSize: num(pageSize, items.length), total: num(total, items.length) },
    };
  },

  /** A POST that users would not miss: it reads, quotes, composes, marks as read. */
  ask: async (path: string, body: object = {}, options?: ReadOptions) =>
    (await read(path, options, body)).data,

  /** A form with a file of that many bytes. */
  async upload(path: string, form: FormData, bytes: number): Promise<unknown> {
    const reply = await forThisPlace(
      withTimeLimit(timeFor(bytes), (signal) => request(path, { method: 'POST', body: form, signal })),
    );
    return reply.data;
  },

  post: (path: string, body: object = {}, options?: ChangeOptions) => change('POST', path, body, options),
  put: (path: string, body: object = {}) => change('PUT', path, body),
  patch: (path: string, body: object = {}) => change('PATCH', path, body),
  del: (path: string) => change('DELETE', path),

  /** A receipt file as a data URL. */
  async fileData(path: string): Promise<string> {
    const sender = await senderNow();
    const file = await withTimeLimit(TIME_LIMIT_MS.thinking, async (signal) => {
      const response = await sendAs(sender, path, { method: 'GET', signal });
      if (!sameStaff(getActiveAccount(), sender.account)) throw new Error('工作身份已切换，请重新打开凭证');
      if (!response.ok) throw refusalOf(await readEnvelope(response), response.status, '凭证读取失败');
      return response.blob().catch((cause: unknown) => {
        throw new NetworkError(cause);
      });
    });
    if (!RECEIPT_TYPES.includes(file.type) || file.size > RECEIPT_MAX_BYTES) {
      throw new Error('凭证格式或大小不支持');
    }
    return toDataUrl(file);
  },
};
