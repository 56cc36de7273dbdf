/*
 * Draws a coloured card with one large figure above a wrapping row of smaller ones. While loading,
 * `shown` puts the same placeholder in place of each figure, but the title and labels stay.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, font, radius, spacing, textStyles, withAlpha } from '@/components/ui';
import { Figure } from '@/components/work/kit';
import { UNKNOWN_FIGURE, type SummaryItem } from '@/lib/work/reports/descriptions';

interface ReportSummaryCardProps {
  title: string;
  value: string;
  /**
   * The label is also the React key, so no two items may share one.
   */
  items: readonly SummaryItem[];
  loading?: boolean;
}

export function ReportSummaryCard({ title, value, items, loading }: ReportSummaryCardProps) {
  // Loading wins over a value that is passed in, so figures of an earlier reply are not read as
  // the new ones. Leaving `loading` out counts as loaded.
  const shown = (text: string) => (loading ? UNKNOWN_FIGURE : text);
  return (
    <View role="group" aria-label="汇总" style={styles.card}>
      <View>
        <Text style={styles.label}>{title}</Text>
        <Figure selectable text={shown(value)} size={font.size.display} color={colors.white} />
      </View>
      <View style={styles.items}>
        {items.map((item) => (
          <View key={item.label} style={styles.item}>
            <Text numberOfLines={1} style={styles.label}>
              {item.label}
            </Text>
            <Figure
              selectable
              text={shown(item.value)}
              size={font.size.base}
              weight={font.weight.semibold}
              color={colors.white}
            />
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * A basis of 28% lets at most three items into a row, as a fourth would need 4 × 28 = 112%.
 * `flexGrow` then shares out the space left over.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.md, padding: spacing.lg, borderRadius: radius.lg, backgroundColor: colors.primary },
  label: { ...textStyles.caption, color: withAlpha(colors.white, 0.8) },
  items: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  // As wide as the longest label: a narrow phone has two in a row.
  item: { flexGrow: 1, flexBasis: '28%', minWidth: 88, gap: 2 },
});
