export interface SentRequest {
  /** The path with its query. */
  path: string;
  method: string;
  headers: Headers;
  token: string;
  body: unknown;
}

type Handler = (request: SentRequest) => Response | Promise<Response>;

export const jsonReply = (body: unknown, status = 200) => new Response(JSON.stringify(body), { status });
export const platformReply = (data?: unknown) => jsonReply({ status: 0, data });
export const unauthorized = () => jsonReply({ status: 1 }, 401);
export const gatewayError = (status = 502) => new Response('<h1>Bad Gateway</h1>', { status });
export const noNetwork = () => Promise.reject<Response>(new TypeError('Failed to fetch'));

/** Takes the place of `fetch`, with a handler by path; other paths succeed. Answers the log of requests. */
export function fakeServer(handlers: Record<string, Handler>): SentRequest[] {
  const log: SentRequest[] = [];
  globalThis.fetch = async (url, init = {}) => {
    const { pathname, search } = new URL(String(url));
    const headers = new Headers(init.headers);
    const request = {
      path: pathname + search,
      method: init.method ?? 'GET',
      headers,
      token: headers.get('authorization')?.replace('Bearer ', '') ?? '',
      body: typeof init.body === 'string' ? JSON.parse(init.body) : init.body,
    };
    log.push(request);
    return handlers[pathname]?.(request) ?? platformReply();
  };
  return log;
}

/** Lets everything run that does not wait for a reply. */
export const settle = () => new Promise((resolve) => setTimeout(resolve));
