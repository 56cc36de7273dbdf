import type { dot } from 'node:test/reporters';

/** For `node --test`, whose short reporter leaves out what kept a file of tests from starting. */
export default async function* testErrors(events: Parameters<typeof dot>[0]) {
  for await (const { type, data } of events) if (type === 'test:stderr') yield data.message;
}
