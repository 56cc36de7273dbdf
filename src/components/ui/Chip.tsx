import { Platform, StyleSheet, Text } from 'react-native';

import { textStyles } from '@/lib/theme/textStyles';
import { colors, font, HIT_SLOP_SMALL, radius, spacing } from '@/lib/theme/tokens';

import { CheckMark } from './CheckMark';
import { useCompact } from './density';
import { Pressable } from './Pressable';

const CHOSEN_LOOKS = {
  primary: { fill: colors.primary, ink: colors.white },
  soft: { fill: colors.primarySoft, ink: colors.primary },
  dark: { fill: colors.ink, ink: colors.white },
};

export interface ChipProps {
  label: string;
  accessibilityLabel?: string;
  selected?: boolean;
  onPress?: () => void;
  size?: 'md' | 'sm';
  disabled?: boolean;
  checkbox?: boolean;
  /** How it looks while it is selected. */
  tone?: keyof typeof CHOSEN_LOOKS;
}

export function Chip({
  label,
  accessibilityLabel,
  selected,
  onPress,
  size = 'md',
  disabled,
  checkbox,
  tone,
}: ChipProps) {
  const compact = useCompact();
  const small = compact || size === 'sm';
  const chosen = CHOSEN_LOOKS[tone ?? (checkbox ? 'soft' : 'primary')];

  return (
    <Pressable
      {...roleOf({ selected, onPress, checkbox })}
      aria-label={accessibilityLabel}
      disabled={disabled}
      hitSlop={small ? HIT_SLOP_SMALL : undefined}
      onPress={() => onPress?.()}
      style={({ pressed }) => [
        styles.chip,
        compact && styles.compact,
        size === 'sm' && styles.small,
        selected && { backgroundColor: chosen.fill },
        pressed && !!onPress && styles.pressed,
        disabled && styles.disabled,
      ]}
    >
      {checkbox && <CheckMark checked={!!selected} size={small ? 16 : 18} />}
      <Text
        numberOfLines={1}
        style={[styles.label, small && styles.labelSmall, selected && { color: chosen.ink }]}
      >
        {label}
      </Text>
    </Pressable>
  );
}

function roleOf({ selected, onPress, checkbox }: Pick<ChipProps, 'selected' | 'onPress' | 'checkbox'>) {
  if (checkbox) return { role: 'checkbox', 'aria-checked': !!selected } as const;
  if (!onPress) return { tabIndex: -1 } as const;
  return { role: 'button', ...pressedState(selected) } as const;
}

/** A button that stays down is "pressed" in a browser and "selected" on a phone. */
export const pressedState = (pressed?: boolean) => ({
  [Platform.OS === 'web' ? 'aria-pressed' : 'aria-selected']: pressed,
});

const styles = StyleSheet.create({
  chip: {
    height: 38,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    paddingHorizontal: spacing.lg,
    borderRadius: radius.pill,
    backgroundColor: colors.surfaceAlt,
  },
  compact: { height: 32, paddingHorizontal: spacing.md },
  small: { height: 30, paddingHorizontal: spacing.md },
  pressed: { opacity: 0.7 },
  disabled: { opacity: 0.4 },
  label: { ...textStyles.subtitle, flexShrink: 1, color: colors.inkSecondary },
  labelSmall: { fontSize: font.size.md },
});
