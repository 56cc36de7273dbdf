import { StyleSheet, Text } from 'react-native';

import { colors, radius, textStyles } from '@/components/ui';
import { badgeText } from '@/lib/format/display';

/** An unread count on the corner of its parent. The control around it says the count to a screen reader. */
export function CountBadge({ count }: { count: number }) {
  return (
    count > 0 && (
      <Text aria-hidden style={styles.badge}>
        {badgeText(count)}
      </Text>
    )
  );
}

export const withUnread = (label: string, count: number) => (count > 0 ? `${label}，${count} 条未读` : label);

const styles = StyleSheet.create({
  badge: {
    ...textStyles.tag,
    position: 'absolute',
    top: -4,
    right: -6,
    minWidth: 21,
    paddingHorizontal: 4,
    overflow: 'hidden',
    lineHeight: 17,
    textAlign: 'center',
    color: colors.white,
    borderWidth: 2,
    borderColor: colors.surface,
    borderRadius: radius.pill,
    backgroundColor: colors.accent,
  },
});
