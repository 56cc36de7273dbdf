import { Pressable, StyleSheet, Text } from 'react-native';

import { colors, font } from '@/components/ui';

interface TextActionProps {
  label: string;
  accessibilityLabel?: string;
  onPress: () => void;
}

/** A word in the primary colour that acts as a button. */
export function TextAction({ label, accessibilityLabel, onPress }: TextActionProps) {
  return (
    <Pressable role="button" aria-label={accessibilityLabel ?? label} hitSlop={8} onPress={onPress}>
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  label: { fontSize: font.size.md, fontWeight: font.weight.semibold, color: colors.primary },
});
