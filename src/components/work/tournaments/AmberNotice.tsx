/*
 * Draws an icon beside a text on a tinted background, for a note that should stand out from the
 * fields around it.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, Icon, radius, spacing, textStyles, withAlpha, type IconName } from '@/components/ui';

export function AmberNotice({ icon, text }: { icon: IconName; text: string }) {
  return (
    <View role="note" style={styles.notice}>
      <Icon name={icon} size={16} color={colors.amber} />
      <Text style={styles.noticeText}>{text}</Text>
    </View>
  );
}

/**
 * `flex: 1` on the text makes a long note wrap beside the icon instead of running past the edge.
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
