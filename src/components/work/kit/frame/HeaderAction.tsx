import { StyleSheet, Text } from 'react-native';

import {
  colors,
  dimmedWhenPressed,
  font,
  Icon,
  type IconName,
  Pressable,
  radius,
  spacing,
  textStyles,
} from '@/components/ui';

interface HeaderActionProps {
  label?: string;
  icon?: IconName;
  onPress?: () => void;
  disabled?: boolean;
  accessibilityLabel?: string;
}

export function HeaderAction({ label, icon, onPress, disabled, accessibilityLabel }: HeaderActionProps) {
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel ?? label}
      disabled={disabled}
      hitSlop={8}
      onPress={onPress}
      style={dimmedWhenPressed([styles.action, !!label && styles.tag, disabled && styles.disabled])}
    >
      {icon && <Icon name={icon} size={label ? 15 : 20} color={colors.primary} />}
      {!!label && (
        <Text numberOfLines={1} style={styles.label}>
          {label}
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  action: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xs,
    minWidth: 30,
    minHeight: 30,
  },
  tag: { paddingHorizontal: 10, borderRadius: radius.pill, backgroundColor: colors.primarySoft },
  disabled: { opacity: 0.4 },
  label: { ...textStyles.caption, fontWeight: font.weight.semibold, color: colors.primary },
});
