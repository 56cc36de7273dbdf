/*
 * Small labels for rows and cards: a tinted tag, a solid badge with a check mark, and a pill that
 * is plain text without a press handler. Tag and Badge share one base style.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, font, Icon, radius, textStyles, tintBg, type IconName } from '@/components/ui';

interface TagProps {
  text: string;
  /**
   * Tag uses it for the icon and, through tintBg, for the background, while its text keeps the
   * shared tag style. Badge fills its background with it unchanged and puts white on top.
   */
  color: string;
  icon?: IconName;
}

export function Tag({ text, color, icon }: TagProps) {
  return (
    <View style={[styles.tag, { backgroundColor: tintBg(color) }]}>
      {icon && <Icon name={icon} size={9} color={color} />}
      <Text style={textStyles.tag}>{text}</Text>
    </View>
  );
}

export function Badge({ text, color }: Omit<TagProps, 'icon'>) {
  return (
    <View style={[styles.tag, styles.badge, { backgroundColor: color }]}>
      <Icon name="checkmark-circle" size={12} color={colors.white} />
      <Text style={[textStyles.tag, styles.badgeText]}>{text}</Text>
    </View>
  );
}

/** Looks like a button, inside a row that is the button. */
export function ActionPill({ children }: { children: string }) {
  return <Text style={styles.action}>{children}</Text>;
}

/**
 * In Badge the badge style comes after tag and overrides height, gap, right padding and radius.
 * The left padding of 4 still comes from tag.
 */
const styles = StyleSheet.create({
  tag: {
    height: 18,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 4,
    borderRadius: 4,
  },
  badge: { height: 20, gap: 3, paddingRight: 8, borderRadius: radius.pill },
  badgeText: { color: colors.white },
  action: {
    ...textStyles.caption,
    paddingHorizontal: 12,
    paddingVertical: 5,
    borderRadius: radius.pill,
    backgroundColor: colors.primary,
    lineHeight: 16,
    fontWeight: font.weight.bold,
    color: colors.white,
  },
});
