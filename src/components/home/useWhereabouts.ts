import { useEffect } from 'react';
import { useShallow } from 'zustand/react/shallow';

import { onForeground } from '@/lib/device/appState';
import { shortCityName } from '@/lib/location/cities';
import { useLocationStore } from '@/lib/location/store';

/** Keeps the member's place up to date. Answers the question to ask before the app switches to another city. */
export function useWhereabouts() {
  const hydrated = useLocationStore((state) => state.hydrated);

  useEffect(() => {
    if (!hydrated) return;
    const { locateAtStart, refresh } = useLocationStore.getState();
    void locateAtStart();
    return onForeground(refresh);
  }, [hydrated]);

  return useLocationStore(
    useShallow(({ pending, city, district, applyPending, dismissPending }) => ({
      visible: pending !== null,
      detectedName: pending ? pending.district || shortCityName(pending.city) : '',
      currentName: shortCityName(district || city),
      onSwitch: applyPending,
      onContinue: dismissPending,
    })),
  );
}
