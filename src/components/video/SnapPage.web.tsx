import type { ReactNode } from 'react';

/** In a browser, a fast swipe would otherwise pass several pages. */
export function SnapPage({ height, children }: { height: number; children: ReactNode }) {
  return <div style={{ height, scrollSnapAlign: 'start', scrollSnapStop: 'always' }}>{children}</div>;
}
