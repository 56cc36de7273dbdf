/*
 * Gives its children a box of one fixed page height.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

export function SnapPage({ height, children }: { height: number; children: ReactNode }) {
  return <View style={{ height }}>{children}</View>;
}
