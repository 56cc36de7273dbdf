/*
 * Draws one selectable card with a name, a detail line and a mark, acting as a radio button for
 * assistive technology. It holds no selection itself: the parent sets `chosen` and changes it in
 * `onPress`, so having a single chosen card in a list is up to the parent.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { colors, Icon, radius, spacing, textStyles } from '@/components/ui';

interface OptionCardProps {
  name: string;
  line: string;
  /** Shown before the mark. */
  aside?: ReactNode;
  chosen: boolean;
  onPress: () => void;
  /**
   * Applied last, so it overrides both the base and the chosen look.
   */
  style?: StyleProp<ViewStyle>;
}

/** One of several packages, card items or cards. */
export function OptionCard({ name, line, aside, chosen, onPress, style }: OptionCardProps) {
  return (
    <Pressable
      role="radio"
      aria-checked={chosen}
      onPress={onPress}
      style={[styles.card, chosen && styles.chosen, style]}
    >
      <View style={styles.texts}>
        <Text numberOfLines={2} style={textStyles.label}>
          {name}
        </Text>
        <Text style={textStyles.microMuted}>{line}</Text>
      </View>
      {aside}
      <Icon
        name={chosen ? 'checkmark-circle' : 'ellipse-outline'}
        size={18}
        color={chosen ? colors.primary : colors.inkDisabled}
      />
    </Pressable>
  );
}

/**
 * `chosen` repeats just the border and background colours of `card`. It must follow `card` in the
 * style array, or the base colours would win.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingVertical: 10,
    paddingHorizontal: spacing.md,
    borderWidth: 1,
    borderColor: colors.borderStrong,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
  },
  chosen: { borderColor: colors.primary, backgroundColor: colors.primarySoft },
  texts: { flex: 1, gap: 3 },
});
