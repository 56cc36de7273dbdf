import { NetworkError } from './refusal';

const SECOND_MS = 1000;

/** The speed of a poor line. */
const SLOWEST_BYTES_A_SECOND = 25_000;

/** Every request has one of these limits, since a phone itself never gives up on a dead connection. */
export const TIME_LIMIT_MS = {
  read: 30 * SECOND_MS,
  change: 60 * SECOND_MS,
  /** For a change that is sent again afterwards. */
  repeated: 30 * SECOND_MS,
  /** For a model that writes, listens or reads files before it answers. */
  thinking: 180 * SECOND_MS,
};

/** The option for such a request. */
export const LONG_WAIT = { timeoutMs: TIME_LIMIT_MS.thinking };

export const sizeOf = (body?: object) => JSON.stringify(body)?.length ?? 0;

/** The limit, plus the time that a body of this size needs on a poor line. */
export const timeFor = (bytes: number, limitMs = TIME_LIMIT_MS.change) =>
  limitMs + (bytes / SLOWEST_BYTES_A_SECOND) * SECOND_MS;

export class TimeLimitError extends NetworkError {
  override name = 'TimeLimitError';
  override message = '加载超时，请检查网络后重试';
}

/**
 * Aborts work that takes longer than `limitMs`, and fails. Each call of `goesOn` starts the time anew, as for a reply
 * that arrives bit by bit. `stop` lets the user end it.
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
