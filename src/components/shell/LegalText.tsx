import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { readableColumn, RefreshArea, spacing, textStyles } from '@/components/ui';
import type { LegalSection } from '@/lib/legal/about';

export function LegalText({ sections, head }: { sections: readonly LegalSection[]; head?: ReactNode }) {
  return (
    <RefreshArea contentContainerStyle={styles.content}>
      {head}
      <View style={styles.sections}>
        {sections.map(({ title, body }) => (
          <View key={title}>
            <Text role="heading" aria-level={2} style={styles.title}>
              {title}
            </Text>
            <Text selectable style={styles.body}>
              {body}
            </Text>
          </View>
        ))}
      </View>
    </RefreshArea>
  );
}

const styles = StyleSheet.create({
  content: { ...readableColumn, padding: spacing.xl, paddingBottom: 40 },
  sections: { gap: 22 },
  title: { ...textStyles.title, marginBottom: spacing.sm },
  body: { ...textStyles.bodyMuted, lineHeight: 24 },
});
