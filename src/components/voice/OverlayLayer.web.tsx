import { createPortal } from 'react-dom';

import type { OverlayLayerProps } from './OverlayLayer.types';

const ABOVE_MODALS = 10_000;

/** Not a modal: that would take the focus, and a button that loses the focus loses its touch. */
export function OverlayLayer({ visible, label, children }: OverlayLayerProps) {
  return createPortal(
    <div
      role="dialog"
      aria-label={label}
      style={{
        position: 'fixed',
        inset: 0,
        zIndex: ABOVE_MODALS,
        display: 'flex',
        pointerEvents: 'none',
        opacity: visible ? 1 : 0,
        visibility: visible ? 'visible' : 'hidden',
        transition: 'opacity 150ms, visibility 150ms',
      }}
    >
      {children}
    </div>,
    document.body,
  );
}
