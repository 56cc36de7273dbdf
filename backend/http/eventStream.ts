import { setTimeout as sleep } from 'node:timers/promises';

const GAP_MS = 30;

/**
 * A reply of server-sent events, a moment apart. A text goes as it is, anything else as JSON.
 * A generator runs no further than the caller listens.
 */
export function eventStream(events: Iterable<unknown> | AsyncIterable<unknown>): Response {
  async function* encoded() {
    for await (const event of events) {
      const data = typeof event === 'string' ? event : JSON.stringify(event);
      yield Buffer.from(`${data.replace(/^/gm, 'data: ')}\n\n`);
      await sleep(GAP_MS);
    }
  }
  const chunks = encoded();
  const body = new ReadableStream<Uint8Array>({
    async pull(stream) {
      const { done, value } = await chunks.next();
      if (done) stream.close();
      else stream.enqueue(value);
    },
    cancel: async () => void (await chunks.return()),
  });
  return new Response(body, {
    headers: { 'content-type': 'text/event-stream; charset=utf-8', 'cache-control': 'no-cache' },
  });
}
