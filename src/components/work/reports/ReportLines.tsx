// What a report's card holds: its lines, a word in their place, or why there are none.
import { StyleSheet, Text, View } from 'react-native';

import { Button, colors, ErrorLine, font, spacing, textStyles } from '@/components/ui';
import type { ReportLine } from '@/lib/work/reports/table';

/**
 * `key` has to be unique among the lines, since React tells them apart by it. The hairline sits on
 * top of each line but the first, so four lines get three rules and none at the edge. Figures
 * arrive already formatted in `text`.
 */
export function ReportLines({ lines }: { lines: readonly Omit<ReportLine, 'value'>[] }) {
  return (
    <View role="list">
      {lines.map(({ key, name, text, total }, index) => (
        <View key={key} role="listitem" style={[styles.line, index > 0 && styles.ruled]}>
          <Text numberOfLines={2} style={[styles.name, total && styles.total]}>
            {name}
          </Text>
          <Text selectable style={[styles.figure, total && styles.total]}>
            {text}
          </Text>
        </View>
      ))}
    </View>
  );
}

/**
 * Uses the same `face` as ReportError, so the padding stays the same when one takes the place of
 * the other.
 */
export function ReportNotice({ text }: { text: string }) {
  return (
    <View style={styles.face}>
      <Text style={textStyles.detailFaint}>{text}</Text>
    </View>
  );
}

/**
 * Without `onRetry` there is no button. The arrow keeps the press event from reaching `onRetry` as
 * an argument.
 */
export function ReportError({ error, onRetry }: { error: string; onRetry?: () => unknown }) {
  return (
    <View style={styles.face}>
      <ErrorLine centered text={error} />
      {onRetry && <Button title="重新加载" variant="outline" size="sm" onPress={() => onRetry()} />}
    </View>
  );
}

/**
 * `total` must stay last in the style arrays: its weight and colour override those of `name` and
 * `figure`.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingVertical: spacing.md },
  ruled: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  name: { ...textStyles.detailMuted, flex: 1 },
  figure: { ...textStyles.labelBold, fontVariant: ['tabular-nums'] },
  total: { fontWeight: font.weight.heavy, color: colors.ink },
  face: { alignItems: 'center', gap: spacing.md, paddingVertical: spacing.xxl },
});
