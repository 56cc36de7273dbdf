/*
 * Provides both halves of a switcher: the pill button that opens a list and the radio rows to
 * choose from. Neither keeps state, so the parent holds what is open and what is chosen, passes it
 * down and reacts to `onPress`. Both draw on the one style sheet at the end.
 */
import type { ComponentRef, ReactNode, Ref } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  colors,
  font,
  HIT_SLOP_SMALL,
  Icon,
  radius,
  spacing,
  textStyles,
  type IconName,
} from '@/components/ui';
import { withBranchInView } from '@/lib/work/core/stadiumChoices';

interface SwitcherButtonProps {
  ref?: Ref<ComponentRef<typeof View>>;
  icon: IconName;
  label: string;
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
  // Disabled here means there is no alternative to pick, so the text keeps the ordinary ink
  // colour, and the chevron is left out further down.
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
        {withBranchInView(label)}
      </Text>
      {!disabled && <Icon name={open ? 'chevron-up' : 'chevron-down'} size={12} color={color} />}
    </Pressable>
  );
}

interface SwitcherRowProps {
  label: string;
  hint?: string;
  active: boolean;
  muted?: boolean;
  left?: ReactNode;
  right?: ReactNode;
  onPress: () => void;
}

/**
 * The order of the text styles matters: `active` follows `muted` and overrides its colour, so a
 * chosen row never looks muted. The tick comes after `right`, which keeps it at the outer edge.
 */
export function SwitcherRow({ label, hint, active, muted, left, right, onPress }: SwitcherRowProps) {
  return (
    <Pressable
      role="radio"
      aria-checked={active}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      {left}
      <View style={styles.texts}>
        <Text style={[textStyles.body, muted && styles.muted, active && styles.active]}>{label}</Text>
        {!!hint && <Text style={textStyles.captionFaint}>{hint}</Text>}
      </View>
      {right}
      {active && <Icon name="checkmark" color={colors.primary} />}
    </Pressable>
  );
}

/**
 * The button is capped at 180 points, and its label may shrink inside that so the icons keep their
 * place. `texts` takes the free width of a row, which pushes `right` and the tick to the end.
 */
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
  row: {
    minHeight: 46,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingVertical: spacing.sm,
  },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, gap: 2 },
  muted: { color: colors.inkTertiary },
  active: { fontWeight: font.weight.semibold, color: colors.primary },
});
