import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { spacing, textStyles } from '@/components/ui';

/** The name that heads a detail, with its state and its edit link after it. */
export function TitleLine({ name, children }: { name: string; children: ReactNode }) {
  return (
    <View style={styles.line}>
      <Text selectable style={styles.name}>
        {name}
      </Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  name: { ...textStyles.heading, flex: 1 },
});
