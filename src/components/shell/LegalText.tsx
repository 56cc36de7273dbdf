import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { READABLE_WIDTH, spacing, textStyles } from '@/components/ui';
import type { LegalSection } from '@/lib/legal/about';

export function LegalText({ sections, head }: { sections: readonly LegalSection[]; head?: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + 40 }]}>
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
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  content: { width: '100%', maxWidth: READABLE_WIDTH, alignSelf: 'center', padding: spacing.xl },
  sections: { gap: 22 },
  title: { ...textStyles.title, marginBottom: spacing.sm },
  body: { ...textStyles.bodyMuted, lineHeight: 24 },
});
