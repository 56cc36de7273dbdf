import { useDebounced } from './useDebounced';
import { useLoad } from './useLoad';
import { usePerKey } from './usePerKey';

const PAUSE_MS = 300;

/**
 * Sends `question` once it has not changed for a moment. The last answer stays until the next one; a failure removes
 * it.
 */
export function useLastAnswer<Q, T>(question: Q | null, ask: (question: Q) => Promise<T>): T | null {
  const key = JSON.stringify(question);
  const settled = useDebounced(key, PAUSE_MS) === key;
  const { data, error } = useLoad(async () => question && ask(question), [key], {
    enabled: settled && question !== null,
  });
  return usePerKey<T | null>([data, error], (before = null) => data ?? (error ? null : before));
}
