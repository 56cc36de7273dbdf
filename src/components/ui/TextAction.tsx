/*
 * Wraps a label in a button whose colour follows its state, and passes presses on to the caller.
 */
import { StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';

import { textStyles } from '@/lib/theme/textStyles';
import { colors, HIT_SLOP_TEXT } from '@/lib/theme/tokens';

import { dimmedWhenPressed } from './dimmedWhenPressed';
import { Pressable } from './Pressable';

interface TextActionProps {
  label: string;
  accessibilityLabel?: string;
  disabled?: boolean;
  destructive?: boolean;
  /**
   * Called without the press event, so a function with optional parameters of its own can be
   * passed as it is.
   */
  onPress: () => unknown;
  style?: StyleProp<ViewStyle>;
}

/** A word in the primary colour that acts as a button. */
export function TextAction({
  label,
  accessibilityLabel,
  disabled,
  destructive,
  onPress,
  style,
}: TextActionProps) {
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      disabled={disabled}
      hitSlop={HIT_SLOP_TEXT}
      onPress={() => onPress()}
      style={dimmedWhenPressed(style)}
    >
      <Text style={[textStyles.link, destructive && styles.destructive, disabled && styles.disabled]}>
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * Their order in the style list matters: `disabled` comes after `destructive`, so an action that
 * is both looks disabled.
 */
const styles = StyleSheet.create({
  destructive: { color: colors.accent },
  disabled: { color: colors.inkDisabled },
});
