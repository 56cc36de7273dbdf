import type { CSSProperties } from 'react';

import type { CellButtonProps } from './CellButton.types';
import { cellLooks, cellShape } from './cellLooks';

/** The browser's own button: a large hall has over 700 cells, and a Text brings hooks for each. */
export function CellButton({ label, look, selected, width, onPress, children }: CellButtonProps) {
  return (
    <button
      type="button"
      aria-label={label}
      aria-pressed={selected}
      disabled={!onPress}
      onClick={onPress}
      style={{ ...plain, ...cellLooks[look], width, cursor: onPress && 'pointer' }}
    >
      {children}
    </button>
  );
}

const plain: CSSProperties = { ...cellShape, padding: 0, borderStyle: 'solid', fontFamily: 'inherit' };
