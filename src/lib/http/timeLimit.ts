import { NetworkError } from './send';

/** A phone itself never gives up on a connection that has gone dead. Only uploads may take as long as they like. */
export const TIME_LIMIT_MS = { read: 30_000, change: 60_000 };

export class TimeLimitError extends NetworkError {
  override name = 'TimeLimitError';
  override message = '加载超时，请检查网络后重试';
}

/** Gives up on work that hangs, and aborts it. */
export function withTimeLimit<T>(limitMs: number, work: (signal: AbortSignal) => Promise<T>): Promise<T> {
  const controller = new AbortController();
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => {
      reject(new TimeLimitError());
      controller.abort();
    }, limitMs);
    work(controller.signal)
      .finally(() => clearTimeout(timer))
      .then(resolve, reject);
  });
}
