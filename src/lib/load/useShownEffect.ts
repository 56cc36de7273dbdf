import { useFocusEffect, type EffectCallback } from 'expo-router';
import { useCallback } from 'react';

import { useOnTop } from './shown';

/** `useFocusEffect` that also ends while the screen's pane is covered, and starts again once it shows. */
export function useShownEffect(effect: EffectCallback): void {
  const onTop = useOnTop();
  useFocusEffect(useCallback(() => (onTop ? effect() : undefined), [onTop, effect]));
}
