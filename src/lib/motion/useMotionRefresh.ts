import { useLoad, type Load } from '@/lib/load/useLoad';
import type { LoadKey } from '@/lib/load/usePerKey';
import { usePolling } from '@/lib/load/usePolling';

const POLL_MS = 5000;

/** A load that repeats itself while what it shows is pending, and after a failure until it succeeds. */
export function useMotionRefresh<T>(
  load: () => Promise<T>,
  key: LoadKey,
  isPending: (data: T) => boolean,
): Load<T> {
  const loaded = useLoad(load, key, { fallbackError: '记录加载失败，请稍后重试' });
  const { data, error, missing } = loaded;
  const awaitsMore = error ? !missing : data !== null && isPending(data);
  // `reload` would replace the error by a spinner each time.
  usePolling(loaded.refresh, POLL_MS, { enabled: awaitsMore });
  return loaded;
}
