import type { CSSProperties, ReactNode } from 'react';

import { ROW_HEIGHT } from '@/lib/booking/grid';

/** Contained, so that a change in one line lays out and paints no other. */
export function CellLine({ children }: { children: ReactNode }) {
  return <div style={line}>{children}</div>;
}

const line: CSSProperties = { display: 'flex', height: ROW_HEIGHT, contain: 'strict' };
