import { useState } from 'react';

import { LoadError, Loading } from '@/components/ui';
import { useAccessLoad } from '@/lib/work/core/useSessionLoads';

/** Until the rights are known, nothing is said about them, nor about what they open. */
export function AccessPending() {
  const [error, setError] = useState('');
  const reload = useAccessLoad(setError);

  function retry() {
    setError('');
    void reload();
  }

  return error ? <LoadError title="权限加载失败" error={error} onRetry={retry} /> : <Loading />;
}
