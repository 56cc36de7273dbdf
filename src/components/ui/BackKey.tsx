import { useCallback } from 'react';

import { takeBackKey } from '@/lib/device/backKey';
import { useLatest } from '@/lib/load/useLatest';
import { useShownEffect } from '@/lib/load/useShownEffect';

/** While it is there and its screen is shown, the back key does this in place of leaving the screen. */
export function BackKey({ onPress }: { onPress: () => void }) {
  const press = useLatest(onPress);
  useShownEffect(useCallback(() => takeBackKey(press), [press]));
  return null;
}
