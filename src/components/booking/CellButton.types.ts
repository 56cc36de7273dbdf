import type { ReactNode } from 'react';

import type { CellView } from '@/lib/booking/grid';

export interface CellButtonProps {
  label: string;
  look: CellView['look'];
  selected: boolean;
  width: number;
  /** Without it the cell is disabled. */
  onPress?: () => void;
  children: ReactNode;
}
