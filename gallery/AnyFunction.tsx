import { usePathname } from 'expo-router';

import { Empty } from '@/components/ui';
import { WorkScreen } from '@/components/work/kit';

/** Stands at every address that the workbench leads to, and says which one was opened. */
export function AnyFunction() {
  return (
    <WorkScreen title="功能页">
      <Empty icon="link-outline" title={usePathname()} />
    </WorkScreen>
  );
}
