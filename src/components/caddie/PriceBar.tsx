import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomBar } from '@/components/ui';

/** The amount to pay on the left, and the button to go on at the right. */
export function PriceBar({ button, children }: { button: ReactNode; children: ReactNode }) {
  return (
    <BottomBar row>
      <View style={styles.price}>{children}</View>
      <View style={styles.button}>{button}</View>
    </BottomBar>
  );
}

const styles = StyleSheet.create({
  price: { flex: 1 },
  button: { minWidth: 124 },
});
