/*
 * Draws one pressable row with a leading icon, a title, an optional second line and a trailing
 * chevron. It keeps no state, and what a press leads to is decided by the caller's handler.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, spacing, textStyles, type IconName } from '@/components/ui';

export interface MenuRowProps {
  icon: IconName;
  title: string;
  /**
   * An empty string counts as no description, because the row tests it with `!!desc` before
   * drawing the second line.
   */
  desc?: string;
  /**
   * Turns the leading icon and the title to the danger colour. The chevron and the press itself
   * stay as they are.
   */
  destructive?: boolean;
  onPress: () => void;
}

/** An entry of a sheet that lists what can be done. */
export function MenuRow({ icon, title, desc, destructive, onPress }: MenuRowProps) {
  return (
    <Pressable
      role="button"
      aria-label={title}
      onPress={() => onPress()}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Icon name={icon} size={20} color={destructive ? colors.danger : colors.primary} />
      <View style={styles.texts}>
        <Text style={[textStyles.subtitle, destructive && styles.destructive]}>{title}</Text>
        {!!desc && <Text style={textStyles.captionFaint}>{desc}</Text>}
      </View>
      <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingVertical: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  pressed: { opacity: 0.6 },
  texts: { flex: 1, gap: 2 },
  destructive: { color: colors.danger },
});
