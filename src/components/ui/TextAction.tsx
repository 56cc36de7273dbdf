import { Pressable, StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';

import { colors, font, HIT_SLOP_TEXT } from '@/lib/theme/tokens';

interface TextActionProps {
  label: string;
  accessibilityLabel?: string;
  disabled?: boolean;
  onPress: () => unknown;
  style?: StyleProp<ViewStyle>;
}

/** A word in the primary colour that acts as a button. */
export function TextAction({ label, accessibilityLabel, disabled, onPress, style }: TextActionProps) {
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      disabled={disabled}
      hitSlop={HIT_SLOP_TEXT}
      onPress={() => onPress()}
      style={style}
    >
      <Text style={[styles.label, disabled && styles.disabled]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  label: { fontSize: font.size.md, fontWeight: font.weight.semibold, color: colors.primary },
  disabled: { color: colors.inkDisabled },
});
