import { useEffect, useRef } from 'react';

import { useLatest } from './useLatest';

/**
 * Sends a request while its loader is still `waiting` for something else. Answers the request for the
 * loader to use: its first call takes over the early reply, if `key` is still the same.
 */
export function useHeadStart<T>(request: () => Promise<T>, key: string, waiting: boolean): () => Promise<T> {
  const send = useLatest(request);
  const early = useRef<{ key: string; reply: Promise<T> }>(null);

  useEffect(() => {
    if (!waiting) return;
    early.current = { key, reply: send() };
    // A failure is the loader's to report.
    early.current.reply.catch(() => {});
  }, [key, send, waiting]);

  return () => {
    const sent = early.current;
    early.current = null;
    return sent?.key === key ? sent.reply : request();
  };
}
