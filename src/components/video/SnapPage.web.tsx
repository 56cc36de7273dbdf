import type { ReactNode } from 'react';

/** A browser would let a fling sail past several pages. */
export function SnapPage({ height, children }: { height: number; children: ReactNode }) {
  return <div style={{ height, scrollSnapAlign: 'start', scrollSnapStop: 'always' }}>{children}</div>;
}
