import { LoadError, Loading } from '@/components/ui';
import { useAccessLoad } from '@/lib/work/core/useSessionLoads';

/** Shown until the rights are known. */
export function AccessPending() {
  const { error, reload } = useAccessLoad();
  return error ? <LoadError title="权限加载失败" error={error} onRetry={reload} /> : <Loading />;
}
