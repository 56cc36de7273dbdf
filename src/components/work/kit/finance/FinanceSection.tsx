import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { spacing, textStyles } from '@/components/ui';

import { financeStyles } from './financeStyles';

export function FinanceSection({ title, children }: { title?: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      {!!title && <Text style={styles.caption}>{title}</Text>}
      <View style={financeStyles.card}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 6 },
  caption: { ...textStyles.captionFaint, marginLeft: spacing.xs },
});
