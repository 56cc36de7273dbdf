import type { ErrorBoundaryProps } from 'expo-router';
import { useEffect, useRef } from 'react';

import { recover } from '@/lib/device/appRun';
import { updates } from '@/lib/device/updates';
import { lookForUpdate } from '@/lib/startup/lookForUpdate';

import { DeadEnd } from './DeadEnd';

export function CrashScreen({ error, retry }: ErrorBoundaryProps) {
  const mended = useRef(false);

  // Looks for an update here as well, since a faulty one may have crashed the part that looks for the next.
  useEffect(() => {
    void lookForUpdate().then((found) => (mended.current ||= found));
  }, [error]);

  function reload() {
    if (mended.current) updates.restart().catch(() => recover(retry));
    else recover(retry);
  }

  return (
    <DeadEnd
      icon="alert-circle-outline"
      title="页面没能打开"
      text="请检查网络后再试一次"
      action="重新加载"
      onAction={reload}
    />
  );
}
