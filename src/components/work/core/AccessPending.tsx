import { useState } from 'react';

import { LoadError, Loading } from '@/components/ui';
import { useAccessLoad } from '@/lib/work/core/useSessionLoads';

/** Shown until the rights are known. */
export function AccessPending() {
  const [error, setError] = useState('');
  const reload = useAccessLoad(setError);

  function retry() {
    setError('');
    void reload();
  }

  return error ? <LoadError title="权限加载失败" error={error} onRetry={retry} /> : <Loading />;
}
