/*
 * Draws a form field's label, with an accent-coloured star when it is required; the star is a mark
 * only and checks nothing.
 */
import { StyleSheet, Text } from 'react-native';

import { colors, textStyles } from '@/components/ui';

export function SpaceFormLabel({ text, required }: { text: string; required?: boolean }) {
  return (
    <Text style={styles.label}>
      {text}
      {required && <Text style={styles.star}> *</Text>}
    </Text>
  );
}

const styles = StyleSheet.create({
  label: { ...textStyles.label, color: colors.inkSecondary },
  star: { color: colors.accent },
});
