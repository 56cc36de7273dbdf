import { API_BASE } from '@/lib/http/apiBase';

// A test's own `fetch` is Expo's, whose native half is missing here.
const nodeFetch: typeof fetch = require('node:vm').runInThisContext('fetch');

export type StandIn = Awaited<ReturnType<typeof startStandIn>>;

/** Starts a freshly seeded stand-in backend with these settings, and sends the app's requests to it. */
export async function startStandIn(env: Record<string, string>) {
  const child = require('node:child_process').spawn(process.execPath, ['backend/main.ts'], {
    env: { ...process.env, ...env, PORT: '0' },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  const origin = await new Promise<string>((resolve, reject) => {
    child.once('exit', () => reject(new Error('The backend ended before it was ready')));
    child.stdout.on('data', (line: unknown) => {
      const url = /ready at (\S+)/.exec(String(line))?.[1];
      if (url) resolve(url);
    });
  });

  const replies: Promise<Response>[] = [];
  async function readWhole(url: string, init?: RequestInit) {
    const response = await nodeFetch(url, init);
    await response.clone().arrayBuffer();
    return response;
  }
  globalThis.fetch = (url, init) => {
    const reply = readWhole(String(url).replace(API_BASE, origin), init);
    replies.push(reply);
    return reply;
  };

  return {
    stop: () => void child.kill(),
    /** Waits for the replies that are due. Answers whether there were any. */
    async answerAll() {
      await new Promise((resolve) => setTimeout(resolve));
      return (await Promise.allSettled(replies.splice(0))).length > 0;
    },
  };
}
