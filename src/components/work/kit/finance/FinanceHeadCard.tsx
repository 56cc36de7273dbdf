import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { spacing } from '@/components/ui';

import { financeStyles } from './financeStyles';

export function FinanceHeadCard({ text, children }: { text: string; children?: ReactNode }) {
  return (
    <View style={[financeStyles.card, styles.card]}>
      <Text selectable style={financeStyles.strong}>
        {text}
      </Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.sm },
});
