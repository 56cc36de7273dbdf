import { Pressable, StyleSheet, Text } from 'react-native';

import type { IconName } from '@/lib/theme/icons';
import { textStyles } from '@/lib/theme/textStyles';
import { colors, spacing } from '@/lib/theme/tokens';

import { dimmedWhenPressed } from './dimmedWhenPressed';
import { Icon } from './Icon';

interface BarActionProps {
  label: string;
  /** What a screen reader says, where the icon says more than the label. */
  spoken?: string;
  icon: IconName;
  tint?: string;
  disabled?: boolean;
  onPress: () => void;
}

/** A secondary action of a bottom bar: an icon over its word. */
export function BarAction({
  label,
  spoken,
  icon,
  tint = colors.inkSecondary,
  disabled,
  onPress,
}: BarActionProps) {
  return (
    <Pressable
      role="button"
      aria-label={spoken}
      disabled={disabled}
      onPress={() => onPress()}
      style={dimmedWhenPressed([styles.action, disabled && styles.disabled])}
    >
      <Icon name={icon} size={22} color={tint} />
      <Text style={textStyles.microMuted}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  action: {
    minWidth: 50,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 1,
    paddingHorizontal: spacing.xs,
  },
  disabled: { opacity: 0.4 },
});
