import { Layer } from '@/components/ui';

import type { OverlayLayerProps } from './OverlayLayer.types';

/** The back key does nothing while it shows. */
export function OverlayLayer(props: OverlayLayerProps) {
  return <Layer {...props} onClose={() => {}} />;
}
