import { useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';

import type { IconName } from '@/lib/theme/icons';
import { colors, font, radius, spacing } from '@/lib/theme/tokens';

import { useCompact } from './density';
import { Icon } from './Icon';

interface Look {
  ink: string;
  fill?: string;
  border?: string;
}

const LOOKS = {
  primary: { ink: colors.white, fill: colors.primary },
  accent: { ink: colors.white, fill: colors.accent },
  soft: { ink: colors.primary, fill: colors.primarySoft },
  outline: { ink: colors.ink, border: colors.borderStrong },
  ghost: { ink: colors.primary },
  dark: { ink: colors.white, fill: colors.ink },
  danger: { ink: colors.accent, fill: colors.accentSoft },
} satisfies Record<string, Look>;

const SIZES = {
  sm: { height: 36, compactHeight: 32, text: font.size.md, padding: spacing.md },
  md: { height: 46, compactHeight: 42, text: font.size.base, padding: spacing.lg },
  lg: { height: 52, compactHeight: 46, text: font.size.lg, padding: spacing.xl },
};

const disabledLook = ({ fill, border }: Look): Look => ({
  ink: colors.inkDisabled,
  fill: fill && colors.surfaceAlt,
  border: border && colors.border,
});

export interface ButtonProps {
  title: string;
  /** For titles that alone would not tell the button from its neighbours. */
  accessibilityLabel?: string;
  /** If it answers a promise, a button that is disabled meanwhile shows that it is at work. */
  onPress?: () => unknown;
  variant?: keyof typeof LOOKS;
  size?: keyof typeof SIZES;
  disabled?: boolean;
  loading?: boolean;
  /** Shown beside the spinner. Without it the spinner covers the title. */
  loadingTitle?: string;
  fullWidth?: boolean;
  icon?: IconName;
  style?: StyleProp<ViewStyle>;
}

export function Button({
  title,
  accessibilityLabel,
  onPress,
  variant = 'primary',
  size = 'md',
  disabled,
  loading,
  loadingTitle,
  fullWidth,
  icon,
  style,
}: ButtonProps) {
  const compact = useCompact();
  const [pressed, setPressed] = useState(false);
  const works = loading ?? (disabled && pressed);
  const inactive = Boolean(disabled || loading);
  const look: Look = LOOKS[variant] ?? LOOKS.primary;
  const { ink, fill, border } = inactive ? disabledLook(look) : look;
  const { height, compactHeight, text, padding } = SIZES[size];
  const shownTitle = (loading && loadingTitle) || title;
  // The hidden title keeps its room, or the button would shrink and move its neighbours.
  const isCovered = loading && !loadingTitle;
  const contentInk = isCovered ? 'transparent' : ink;

  function press() {
    const work = onPress?.();
    if (!(work instanceof Promise)) return;
    setPressed(true);
    void work.finally(() => setPressed(false));
  }

  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel ?? shownTitle}
      aria-busy={works}
      disabled={inactive}
      onPress={press}
      style={({ pressed: down }) => [
        styles.button,
        { minHeight: compact ? compactHeight : height, paddingHorizontal: padding, backgroundColor: fill },
        !!border && { borderWidth: 1, borderColor: border },
        fullWidth && styles.fullWidth,
        down && styles.pressed,
        style,
      ]}
    >
      {works && <ActivityIndicator size="small" color={ink} style={isCovered && StyleSheet.absoluteFill} />}
      {icon && (isCovered || !works) && <Icon name={icon} size={text + 3} color={contentInk} />}
      <Text style={[styles.title, { color: contentInk, fontSize: text }]}>{shownTitle}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderRadius: radius.md,
  },
  fullWidth: { alignSelf: 'stretch' },
  pressed: { opacity: 0.85 },
  title: { flexShrink: 1, fontWeight: font.weight.bold, textAlign: 'center' },
});
