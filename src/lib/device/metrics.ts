import type { ComponentType } from 'react';

import { ifLinked } from './ifLinked';

const kit = ifLinked<typeof import('expo-observe')>(() => require('expo-observe'));

// The router integration has to be on before the first screen is drawn.
kit?.Observe.configure({ integrations: { 'expo-router': true } });

const useObserve = kit?.useObserve ?? (() => ({ markInteractive() {} }));

export const withMetrics = (Root: ComponentType): ComponentType => kit?.ObserveRoot.wrap(Root) ?? Root;

export function useMarkInteractive(): () => void {
  return useObserve().markInteractive;
}
