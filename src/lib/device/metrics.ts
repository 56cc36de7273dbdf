import { isRunningInExpoGo } from 'expo';
import type { ComponentType } from 'react';

// Expo Go lacks the kit's native half, without which the kit fails as it loads.
const kit: typeof import('expo-observe') | null = isRunningInExpoGo() ? null : require('expo-observe');

// The router integration has to be on before the first screen is drawn.
kit?.Observe.configure({ integrations: { 'expo-router': true } });

const useObserve = kit?.useObserve ?? (() => ({ markInteractive() {} }));

export const withMetrics = (Root: ComponentType): ComponentType => kit?.ObserveRoot.wrap(Root) ?? Root;

export function useMarkInteractive(): () => void {
  return useObserve().markInteractive;
}
