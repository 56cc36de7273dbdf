import { Observe, ObserveRoot, useObserve } from 'expo-observe';
import type { ComponentType } from 'react';

// The router integration has to be on before the first screen is drawn.
Observe.configure({ integrations: { 'expo-router': true } });

export const withMetrics = (Root: ComponentType): ComponentType => ObserveRoot.wrap(Root);

export function useMarkInteractive(): () => void {
  return useObserve().markInteractive;
}
