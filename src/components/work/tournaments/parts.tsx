/*
 * A highlighted note with an icon, and the layout styles for tournament screens.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, Icon, radius, spacing, textStyles, withAlpha, type IconName } from '@/components/ui';

/**
 * The text takes the width left beside the icon, so a long notice wraps there instead of running
 * off the box. The note role tells assistive technology that this is an aside.
 */
export function AmberNotice({ icon, text }: { icon: IconName; text: string }) {
  return (
    <View role="note" style={styles.notice}>
      <Icon name={icon} size={16} color={colors.amber} />
      <Text style={styles.noticeText}>{text}</Text>
    </View>
  );
}

export const tournamentStyles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  pair: { flexDirection: 'row', gap: spacing.lg },
  grow: { flex: 1, minWidth: 0 },
  fields: { gap: spacing.lg },
  field: { gap: spacing.sm },
  list: { padding: spacing.md },
  listHeader: { gap: spacing.sm, marginBottom: 10 },
  // Shows the default rules whole on a phone.
  rules: { minHeight: 210 },
});

/**
 * The background is the icon's own amber at 14 percent opacity, so both follow the theme colour
 * together.
 */
const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    gap: spacing.sm,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: withAlpha(colors.amber, 0.14),
  },
  noticeText: { ...textStyles.caption, flex: 1, lineHeight: 18 },
});
