import { NetworkError } from './refusal';

const dataLines = (event: string) =>
  event.split('\n').flatMap((line) => (line.startsWith('data:') ? line.replace(/^data: ?/, '') : []));

/**
 * Reads server-sent events until the body ends, and hands over the data lines of each that has any.
 * A connection that breaks is a `NetworkError`, after the events that came whole.
 */
export async function readEventStream(
  body: ReadableStream<Uint8Array>,
  onEvent: (dataLines: string[]) => void,
): Promise<void> {
  const reader = body.getReader();
  const decoder = new TextDecoder();
  let unfinished = '';
  try {
    for (let ended = false; !ended;) {
      const { done, value } = await reader.read().catch((error: Error) => {
        throw error.name === 'AbortError' ? error : new NetworkError(error);
      });
      ended = done;
      const text = done ? decoder.decode() : decoder.decode(value, { stream: true });
      const events = (unfinished + text.replaceAll('\r', '')).split('\n\n');
      if (!done) unfinished = events.pop() ?? '';
      for (const lines of events.map(dataLines)) if (lines.length > 0) onEvent(lines);
    }
  } finally {
    // When a handler throws, the rest is not wanted.
    reader.cancel().catch(() => {});
  }
}

/** The JSON of an event; undefined for anything else, such as the "[DONE]" that some services end with. */
export function eventJson(data: string): unknown {
  try {
    return JSON.parse(data);
  } catch {
    return undefined;
  }
}
