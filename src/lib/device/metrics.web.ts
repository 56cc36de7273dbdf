import type { ComponentType } from 'react';

// The metrics kit measures nothing in a browser, so its bytes stay out of the page.
export const withMetrics = (Root: ComponentType): ComponentType => Root;

export const markInteractive = (): void => {};

export const setMetricsConsent = (_given: boolean): void => {};
