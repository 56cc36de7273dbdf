import { useEffect } from 'react';

import { confirmAction } from '@/components/ui';
import { onForeground } from '@/lib/device/appState';
import { useLocationStore } from '@/lib/location/store';
import type { Fix } from '@/lib/location/types';

const withoutShi = (name: string) => name.replace(/市$/, '');

async function offerSwitch(fix: Fix) {
  const { city, district, applyPending, dismissPending } = useLocationStore.getState();
  const detected = fix.district || withoutShi(fix.city);
  const accepted = await confirmAction({
    title: `定位显示您在${detected}`,
    confirmText: `切换到${detected}`,
    cancelText: `继续浏览${withoutShi(district || city)}`,
  });
  if (accepted) applyPending();
  else dismissPending();
}

/** Keeps the member's place up to date, and asks before it moves them to another city. */
export function useWhereabouts(): void {
  const hydrated = useLocationStore((state) => state.hydrated);

  useEffect(() => {
    if (!hydrated) return;
    const { locateAtStart, refresh } = useLocationStore.getState();
    const stopOffering = useLocationStore.subscribe(({ pending }, before) => {
      if (pending && !before.pending) void offerSwitch(pending);
    });
    const stopRefreshing = onForeground(refresh);
    void locateAtStart();
    return () => {
      stopOffering();
      stopRefreshing();
    };
  }, [hydrated]);
}
