import { unstable_PerformanceObserver as RouterObserver, type RouterPerformanceMark } from 'expo-router';
import type { ComponentType } from 'react';

import { expoProjectId } from './expoProject';
import { ifLinked } from './ifLinked';

const kit = ifLinked<typeof import('expo-observe')>(() => require('expo-observe'));

if (kit) {
  // The kit's own observer notes the address and parameters of each screen, which hold names, phone numbers and
  // invites. This one is registered before it, and leaves it only the pattern of the address.
  new RouterObserver((marks) => {
    for (const { detail } of marks.getEntries() as RouterPerformanceMark[]) {
      if ('params' in detail) Object.assign(detail, { pathname: '', params: {} });
    }
  }).observe({ type: 'mark' });

  // Has to be on before the first screen is drawn.
  kit.Observe.configure({ integrations: { 'expo-router': true } });
}

export const withMetrics = (Root: ComponentType): ComponentType => kit?.ObserveRoot.wrap(Root) ?? Root;

export const markInteractive = (): void => kit?.Observe.markInteractive();

/** Nothing is kept or sent without consent, nor in a build that has no project to send it to. */
export function setMetricsConsent(given: boolean): void {
  kit?.Observe.setConsent(given && expoProjectId ? 'granted' : 'not-granted').catch(() => {});
}
