/*
 * Shows one record as a title with a value at its right and a line of details below. The content
 * is built once and then put into one of two wrappers: a Pressable if there is a press handler, a
 * plain View if not.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, font, Icon, spacing, textStyles } from '@/components/ui';

interface AmountRowProps {
  title: string;
  right: string;
  sub: string;
  /**
   * Makes the title and the right text heavy; the details keep their weight.
   */
  strong?: boolean;
  accessibilityLabel?: string;
  /**
   * Its presence also decides the chevron and the role of button, so leave it undefined, not an
   * empty function, for a row that opens nothing.
   */
  onPress?: () => void;
}

/** A name and its amount or state, over a line of details. */
export function AmountRow({ title, right, sub, strong, accessibilityLabel, onPress }: AmountRowProps) {
  const content = (
    <>
      <View style={styles.head}>
        <Text numberOfLines={1} style={[styles.title, strong && styles.strong]}>
          {title}
        </Text>
        <Text style={[styles.right, strong && styles.strong]}>{right}</Text>
        {onPress && <Icon name="chevron-forward" size={14} color={colors.inkTertiary} />}
      </View>
      <Text numberOfLines={2} style={styles.sub}>
        {sub}
      </Text>
    </>
  );
  // Shared by both wrappers, so that a row looks the same whether or not it can be pressed.
  const row = { 'aria-label': accessibilityLabel, style: styles.row };
  return onPress ? (
    <Pressable {...row} role="button" onPress={onPress}>
      {content}
    </Pressable>
  ) : (
    <View {...row} role="group">
      {content}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    gap: 3,
    paddingVertical: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  title: { ...textStyles.subtitle, flex: 1 },
  right: { ...textStyles.label, fontVariant: ['tabular-nums'] },
  strong: { fontWeight: font.weight.heavy },
  sub: { ...textStyles.captionMuted, lineHeight: 17 },
});
