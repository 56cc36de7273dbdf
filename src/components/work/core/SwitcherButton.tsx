/*
 * Draws a pill-shaped button that shows the current choice and whether its list is open. It holds
 * no state: the parent passes `open` and the label, and gets the tap back through `onPress`. The
 * forwarded `ref` lets the parent reach the underlying view, for instance to measure it.
 */
import type { ComponentRef, Ref } from 'react';
import { StyleSheet, Text, type View } from 'react-native';
import { useSafeAreaFrame } from 'react-native-safe-area-context';

import {
  colors,
  HIT_SLOP_SMALL,
  Icon,
  type IconName,
  Pressable,
  radius,
  spacing,
  textStyles,
} from '@/components/ui';
import { branchAlone, withBranchInView } from '@/lib/format/display';

interface SwitcherButtonProps {
  ref?: Ref<ComponentRef<typeof View>>;
  icon: IconName;
  label: string;
  /**
   * Falls back to `label`, so a screen reader hears the full label even where the visible text is
   * reshaped for width.
   */
  accessibilityLabel?: string;
  open: boolean;
  /** There is nothing else to choose. */
  disabled?: boolean;
  /** Gives way when the line is short of room. */
  shrinks?: boolean;
  onPress: () => void;
}

export function SwitcherButton({
  ref,
  icon,
  label,
  accessibilityLabel = label,
  open,
  disabled,
  shrinks,
  onPress,
}: SwitcherButtonProps) {
  // Frames under 380 points wide, such as 375, pass the label through `branchAlone`. At exactly
  // 380 the other form is used.
  const narrow = useSafeAreaFrame().width < 380;
  // One colour serves both icons and the text, so they change together when the button is
  // disabled.
  const color = disabled ? colors.ink : colors.primary;
  return (
    <Pressable
      ref={ref}
      role="button"
      aria-label={accessibilityLabel}
      aria-expanded={open}
      disabled={disabled}
      hitSlop={HIT_SLOP_SMALL}
      onPress={onPress}
      style={[styles.button, disabled && styles.neutral, shrinks && styles.shrinking]}
    >
      <Icon name={icon} size={14} color={color} />
      <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.buttonLabel, { color }]}>
        {narrow ? branchAlone(label) : withBranchInView(label)}
      </Text>
      {!disabled && <Icon name={open ? 'chevron-up' : 'chevron-down'} size={12} color={color} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    height: 30,
    maxWidth: 180,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: 10,
    borderRadius: radius.pill,
    backgroundColor: colors.primarySoft,
  },
  neutral: { backgroundColor: colors.surfaceAlt },
  shrinking: { flexShrink: 1 },
  buttonLabel: { ...textStyles.label, flexShrink: 1 },
});
