/*
 * Draws one group-buy record as a card with a title, detail lines and a status pill. On a narrow
 * layout the status part moves from its own right-hand column to below the details.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, Icon, spacing, textStyles, useOneColumn } from '@/components/ui';
import { Pill, STATUS_TINT } from '@/components/work/kit';
import type { RowTexts } from '@/lib/work/groupbuy/texts';

/**
 * Skips empty strings, so ['A', '', 'B'] gives two lines. The text itself is the key, so lines
 * within one column must differ.
 */
const linesOf = (lines: string[]) =>
  lines.filter(Boolean).map((line) => (
    <Text key={line} numberOfLines={2} style={textStyles.captionMuted}>
      {line}
    </Text>
  ));

export function GroupBuyRow({ title, left, status, right, onPress }: RowTexts & { onPress?: () => void }) {
  const oneColumn = useOneColumn();
  // Built once and placed in exactly one of two spots, so both layouts show the same content.
  const aside = (
    <>
      <Pill text={status.text} tint={STATUS_TINT[status.kind]} />
      {linesOf(right)}
    </>
  );

  // Without `onPress` the card has neither the button role nor the chevron.
  return (
    <Card
      padded
      role={onPress && 'button'}
      aria-label={`${title}，${status.text}，查看详情`}
      onPress={onPress}
      style={styles.card}
    >
      <View style={styles.left}>
        <Text numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        {linesOf(left)}
        {oneColumn && aside}
      </View>
      {!oneColumn && <View style={styles.right}>{aside}</View>}
      {onPress && <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />}
    </Card>
  );
}

/**
 * The right column may take half the card at most, which leaves room for the title.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  left: { flex: 1, alignSelf: 'flex-start', gap: spacing.xs },
  right: { maxWidth: '50%', alignSelf: 'flex-start', alignItems: 'flex-end', gap: spacing.xs },
  title: { ...textStyles.title, lineHeight: 22 },
});
