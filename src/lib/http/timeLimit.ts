import { NetworkError } from './refusal';

const SECOND_MS = 1000;

/** What still arrives on a poor line. */
const SLOWEST_BYTES_A_SECOND = 25_000;

/** A phone itself never gives up on a connection that has gone dead, so every request has one of these. */
export const TIME_LIMIT_MS = {
  read: 30 * SECOND_MS,
  change: 60 * SECOND_MS,
  /** For what writes, listens or looks through files before it answers. */
  thinking: 180 * SECOND_MS,
};

/** Goes with a request whose answer is thought about. */
export const LONG_WAIT = { timeoutMs: TIME_LIMIT_MS.thinking };

export const sizeOf = (body?: object) => JSON.stringify(body)?.length ?? 0;

/** A limit that leaves time for a body of this size to travel. */
export const timeFor = (bytes: number, limitMs = TIME_LIMIT_MS.change) =>
  limitMs + (bytes / SLOWEST_BYTES_A_SECOND) * SECOND_MS;

export class TimeLimitError extends NetworkError {
  override name = 'TimeLimitError';
  override message = '加载超时，请检查网络后重试';
}

/**
 * Gives up on work that hangs, and aborts it. Work that says so with `goesOn`, as a reply that arrives bit by bit,
 * has its time anew. `stop` is the user's own way to end it.
 */
export function withTimeLimit<T>(
  limitMs: number,
  work: (signal: AbortSignal, goesOn: () => void) => Promise<T>,
  stop?: AbortSignal,
): Promise<T> {
  const controller = new AbortController();
  const abort = () => controller.abort();
  if (stop?.aborted) abort();
  stop?.addEventListener('abort', abort);
  return new Promise((resolve, reject) => {
    let timer: ReturnType<typeof setTimeout>;
    function goesOn() {
      clearTimeout(timer);
      timer = setTimeout(() => {
        reject(new TimeLimitError());
        abort();
      }, limitMs);
    }
    goesOn();
    work(controller.signal, goesOn)
      .finally(() => {
        clearTimeout(timer);
        stop?.removeEventListener('abort', abort);
      })
      .then(resolve, reject);
  });
}
