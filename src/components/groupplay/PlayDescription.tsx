import { StyleSheet, Text } from 'react-native';

import { spacing, textStyles } from '@/components/ui';
import { Section } from '@/components/venue/Section';

export function PlayDescription({ text }: { text: string }) {
  if (!text) return null;
  return (
    <Section title="球局说明">
      <Text style={styles.description}>{text}</Text>
    </Section>
  );
}

const styles = StyleSheet.create({
  description: { ...textStyles.bodyMuted, marginTop: spacing.sm, lineHeight: 23 },
});
