import { Pressable, StyleSheet, Text } from 'react-native';

import { colors, font } from '@/components/ui';

interface TextActionProps {
  label: string;
  accessibilityLabel?: string;
  disabled?: boolean;
  onPress: () => void;
}

/** A word in the primary colour that acts as a button. */
export function TextAction({ label, accessibilityLabel, disabled, onPress }: TextActionProps) {
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel ?? label}
      disabled={disabled}
      hitSlop={8}
      onPress={onPress}
    >
      <Text style={[styles.label, disabled && styles.disabled]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  label: { fontSize: font.size.md, fontWeight: font.weight.semibold, color: colors.primary },
  disabled: { color: colors.inkDisabled },
});
