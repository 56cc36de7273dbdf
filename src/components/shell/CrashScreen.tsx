import type { ErrorBoundaryProps } from 'expo-router';

import { recover } from '@/lib/device/appRun';

import { DeadEnd } from './DeadEnd';

export function CrashScreen({ retry }: ErrorBoundaryProps) {
  return (
    <DeadEnd
      icon="alert-circle-outline"
      title="页面没能打开"
      text="请检查网络后再试一次"
      action="重新加载"
      onAction={() => recover(retry)}
    />
  );
}
