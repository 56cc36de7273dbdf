import type { PropsWithChildren } from 'react';

import { useStrayPresses } from '@/lib/device/strayPress.web';

export function PressRoot({ children }: PropsWithChildren) {
  useStrayPresses();
  return children;
}
