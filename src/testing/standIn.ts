import { API_BASE } from '@/lib/http/apiBase';

// In tests, `fetch` is Expo's, whose native part is missing here.
const nodeFetch: typeof fetch = require('node:vm').runInThisContext('fetch');

// The platform's refusals are replies with the status 200, and say so inside.
const PLATFORM_REFUSAL = /^\{"status":[1-9]/;

interface Read {
  path: string;
  headers: HeadersInit | undefined;
}

export type StandIn = Awaited<ReturnType<typeof startStandIn>>;

/** Starts a freshly seeded stand-in backend with these settings, and sends the app's requests to it. */
export async function startStandIn(env: Record<string, string>) {
  const child = require('node:child_process').spawn(
    process.execPath,
    ['--import', './backend/testing/moment.ts', 'backend/main.ts'],
    {
      env: { NODE_COMPILE_CACHE: '.cache/backend', ...process.env, ...env, PORT: '0' },
      stdio: ['ignore', 'pipe', 'inherit'],
    },
  );
  const origin = await new Promise<string>((resolve, reject) => {
    child.once('exit', () => reject(new Error('The backend ended before it was ready')));
    child.stdout.on('data', (line: unknown) => {
      const url = /ready at (\S+)/.exec(String(line))?.[1];
      if (url) resolve(url);
    });
  });

  const replies: Promise<Response>[] = [];
  const refusals: string[] = [];
  const reads: Read[] = [];
  async function readWhole(url: string, init?: RequestInit) {
    const response = await nodeFetch(url, init);
    const body = await response.clone().text();
    const path = url.replace(origin, '');
    if (!init?.method || init.method === 'GET') reads.push({ path, headers: init?.headers });
    if (!response.ok || PLATFORM_REFUSAL.test(body)) refusals.push(`${path}: ${body}`);
    return response;
  }
  globalThis.fetch = (url, init) => {
    const reply = readWhole(String(url).replace(API_BASE, origin), init);
    replies.push(reply);
    return reply;
  };

  return {
    stop: () => void child.kill(),
    /** The requests that failed since the last call, with what the backend said. */
    takeRefusals: () => refusals.splice(0),
    /** The read requests since the last call. */
    takeReads: () => reads.splice(0),
    /** Waits for the replies that are due. Answers whether there were any. */
    async answerAll() {
      await new Promise((resolve) => setTimeout(resolve));
      return (await Promise.allSettled(replies.splice(0))).length > 0;
    },
  };
}
