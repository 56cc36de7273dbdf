import type { ReactNode } from 'react';

/** Fades in over the whole window, while the finger that opened it stays on its button. */
export interface OverlayLayerProps {
  visible: boolean;
  /** What a screen reader calls it. */
  label: string;
  children: ReactNode;
}
