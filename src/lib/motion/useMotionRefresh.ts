import { useLoad, type Load } from '@/lib/load/useLoad';
import type { LoadKey } from '@/lib/load/usePerKey';
import { usePolling } from '@/lib/load/usePolling';

const POLL_MS = 5000;

/** A load that asks again by itself while what it shows is pending. */
export function useMotionRefresh<T>(
  load: () => Promise<T>,
  key: LoadKey,
  isPending: (data: T) => boolean,
): Load<T> {
  const loaded = useLoad(load, key, { fallbackError: '记录加载失败，请稍后重试' });
  usePolling(loaded.reload, POLL_MS, { enabled: loaded.data !== null && isPending(loaded.data) });
  return loaded;
}
