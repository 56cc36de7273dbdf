/*
 * Draws a low, pill-shaped button with an optional icon, whose touch area is widened to make up
 * for its height.
 */
import { StyleSheet, Text } from 'react-native';

import {
  colors,
  HIT_SLOP_SMALL,
  Icon,
  type IconName,
  Pressable,
  radius,
  textStyles,
  withAlpha,
} from '@/components/ui';

interface SmallButtonProps {
  title: string;
  accessibilityLabel?: string;
  icon?: IconName;
  /** The colour of its text and frame; plain without one. */
  tint?: string;
  disabled?: boolean;
  /**
   * The result is dropped, even if it is a promise, so the caller has to deal with failures
   * itself.
   */
  onPress: () => unknown;
}

/** Low, so that several fit in one line of a card. */
export function SmallButton({ title, accessibilityLabel, icon, tint, disabled, onPress }: SmallButtonProps) {
  // For icon and text only. The frame does not use it: without a tint it keeps the border colour
  // of the style, and with one it takes that tint at 0.35 opacity.
  const color = tint ?? colors.ink;
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel ?? title}
      disabled={disabled}
      hitSlop={HIT_SLOP_SMALL}
      onPress={() => onPress()}
      style={[styles.button, !!tint && { borderColor: withAlpha(tint, 0.35) }, disabled && styles.disabled]}
    >
      {icon && <Icon name={icon} size={14} color={color} />}
      <Text style={[textStyles.caption, { color }]}>{title}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 28,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderColor: colors.borderStrong,
    borderRadius: radius.pill,
    backgroundColor: colors.surface,
  },
  disabled: { opacity: 0.4 },
});
