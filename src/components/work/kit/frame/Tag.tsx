import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { spacing } from '@/components/ui';

/** A box as wide as its text, also in a column; unlike `alignSelf`, it leaves a row free to centre it. */
export function Tag({ style, children }: { style: StyleProp<ViewStyle>; children: ReactNode }) {
  return (
    <View style={styles.line}>
      <View style={[styles.tag, style]}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexShrink: 1, flexDirection: 'row', alignItems: 'center' },
  tag: { flexShrink: 1, justifyContent: 'center', paddingHorizontal: spacing.sm, paddingVertical: 2 },
});
