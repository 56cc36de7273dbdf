import { useDeferredValue, type ReactNode } from 'react';

/** The lower part of a long page: drawn, and redrawn, only after what is in sight has been shown. */
export function BelowFold({ children }: { children: ReactNode }) {
  return useDeferredValue(children, null);
}
