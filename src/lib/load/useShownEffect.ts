import { useFocusEffect, type EffectCallback } from 'expo-router';
import { createContext, useCallback, useContext } from 'react';

/** True inside a pane that lies under another one, which the router knows nothing of. */
export const CoveredContext = createContext(false);

/** `useFocusEffect` that also ends while the screen's pane is covered, and starts again once it shows. */
export function useShownEffect(effect: EffectCallback): void {
  const covered = useContext(CoveredContext);
  useFocusEffect(useCallback(() => (covered ? undefined : effect()), [covered, effect]));
}
