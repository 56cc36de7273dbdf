/*
 * Lists match results as rows with title, date, group and placing, or shows one encouraging line
 * if there are none.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, Icon, radius, spacing, textStyles, withAlpha } from '@/components/ui';
import type { AthleteResult } from '@/lib/athlete/types';

export function Results({ results }: { results: readonly AthleteResult[] }) {
  if (results.length === 0) return <Text style={textStyles.detailFaint}>每一场比赛，都值得被记录。</Text>;
  // The rows are returned without a view around them, so the parent's gap spaces them, in Career
  // as well as in PlayerCard. A parent without a gap would show them packed together. Each
  // recordKey must be unique within the list.
  return results.map(({ recordKey, title, date, group, placementLabel }) => (
    <View key={recordKey} style={styles.row}>
      <Icon name="tennisball-outline" color={colors.primary} />
      <View style={styles.texts}>
        <Text selectable style={textStyles.label}>
          {title}
        </Text>
        <Text selectable style={textStyles.captionFaint}>
          {date} · {group}
        </Text>
      </View>
      <Text style={styles.placing}>{placementLabel}</Text>
    </View>
  ));
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
  placing: {
    ...textStyles.tag,
    paddingHorizontal: 10,
    paddingVertical: spacing.xs,
    borderRadius: radius.pill,
    color: '#9A6410',
    backgroundColor: withAlpha(colors.amber, 0.18),
  },
});
