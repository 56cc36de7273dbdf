export class ReadTimeoutError extends Error {
  override name = 'ReadTimeoutError';

  constructor() {
    super('加载超时，请检查网络后重试');
  }
}

/** Gives up on a read that hangs, and aborts it. */
export function withReadTimeout<T>(
  read: (signal: AbortSignal) => Promise<T>,
  timeoutMs = 30_000,
): Promise<T> {
  const controller = new AbortController();
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => {
      reject(new ReadTimeoutError());
      controller.abort();
    }, timeoutMs);
    read(controller.signal)
      .finally(() => clearTimeout(timer))
      .then(resolve, reject);
  });
}
