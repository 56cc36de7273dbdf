import type { ReactNode, Ref } from 'react';

import type { GridPoint } from '@/lib/booking/grid';

export interface GridScrollerHandle {
  /** Does nothing once the member has scrolled by themselves. */
  centreOn(point: GridPoint): void;
}

export interface GridScrollerProps {
  ref: Ref<GridScrollerHandle>;
  /** Stays at the top and moves sideways with the cells. */
  head: ReactNode;
  /** Stays at the left and moves up and down with the cells. */
  side: ReactNode;
  /** Of all columns together. */
  width: number;
  children: ReactNode;
}

export const HEAD_HEIGHT = 36;
