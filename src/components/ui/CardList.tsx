import type { ReactNode } from 'react';
import { View } from 'react-native';

import { spacing } from '@/lib/theme/tokens';

/** A list for a page that draws all its items. `List` is for long ones. */
export const CardList = ({ gap = spacing.md, children }: { gap?: number; children: ReactNode }) => (
  <View role="list" style={{ gap }}>
    {children}
  </View>
);
