import { Pressable, StyleSheet, Text } from 'react-native';

import type { IconName } from '@/lib/theme/icons';
import { textStyles } from '@/lib/theme/textStyles';
import { colors, radius, shadow, spacing } from '@/lib/theme/tokens';

import { useBottomInset } from './bottomInset';
import { Icon } from './Icon';

/** The padding at the end of a list that lets its last row scroll out from under the button. */
export const FLOATING_BUTTON_ROOM = 92;

interface FloatingButtonProps {
  label: string;
  icon?: IconName;
  /** Shows the icon alone; a screen reader still says the label. */
  round?: boolean;
  onPress: () => void;
}

/** A button to add something to a list. It floats over the list's bottom right corner. */
export function FloatingButton({ label, icon = 'add', round, onPress }: FloatingButtonProps) {
  const bottom = useBottomInset() + spacing.xl;
  return (
    <Pressable
      role="button"
      aria-label={label}
      onPress={() => onPress()}
      style={({ pressed }) => [styles.button, round && styles.round, pressed && styles.pressed, { bottom }]}
    >
      <Icon name={icon} size={round ? 28 : 20} color={colors.white} />
      {!round && <Text style={styles.label}>{label}</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    right: spacing.lg,
    height: 46,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xs,
    paddingHorizontal: spacing.lg,
    borderRadius: radius.pill,
    backgroundColor: colors.primary,
    ...shadow.float,
  },
  round: { width: 54, height: 54, paddingHorizontal: 0 },
  pressed: { backgroundColor: colors.primaryPressed },
  label: { ...textStyles.title, color: colors.white },
});
