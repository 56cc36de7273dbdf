import { dot } from 'node:test/reporters';

type Events = Parameters<typeof dot>[0];

/** Node's short report leaves out what kept a file of tests from starting. Here it comes last. */
export default async function* backendReport(events: Events) {
  const errors: string[] = [];
  async function* overheard(): Events {
    for await (const event of events) {
      if (event.type === 'test:stderr') errors.push(event.data.message);
      yield event;
    }
  }
  yield* dot(overheard());
  yield* errors;
}
