import { StyleSheet, Text } from 'react-native';

import { spacing, textStyles } from '@/components/ui';

/** A short text in place of figures or a list. */
export function QuietLine({ text }: { text: string }) {
  return <Text style={styles.text}>{text}</Text>;
}

const styles = StyleSheet.create({
  text: { ...textStyles.detailMuted, paddingVertical: spacing.xl, textAlign: 'center' },
});
