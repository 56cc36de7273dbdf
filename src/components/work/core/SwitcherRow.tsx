/*
 * Draws one option of a list in which the chosen one is ticked. The parent owns the selection and
 * passes it in as `active`; the row only reports taps. Slots on either side of the texts take
 * whatever the caller supplies.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, font, Icon, spacing, textStyles } from '@/components/ui';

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
 * `active` comes after `muted` in the style list, so a row that is both gets the primary colour.
 * An empty hint draws no second line.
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

const styles = StyleSheet.create({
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
