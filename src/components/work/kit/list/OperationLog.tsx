import { StyleSheet, Text, View } from 'react-native';

import { colors, spacing, textStyles } from '@/components/ui';
import { joined } from '@/lib/format/text';

interface OperationLogLine {
  id: number | string;
  /** What was done. */
  title: string;
  /** Who did it and when; the empty ones are left out. */
  meta: readonly string[];
  note?: string;
}

/** Who did what to a record, as the content of a card. Each subject words its own lines. */
export function OperationLog({ lines }: { lines: readonly OperationLogLine[] }) {
  return lines.map(({ id, title, meta, note }, index) => (
    <View key={id} style={[styles.line, index > 0 && styles.divided]}>
      <Text selectable style={styles.head}>
        <Text style={textStyles.labelBold}>{title}</Text>
        {meta.some(Boolean) && ` · ${joined(meta)}`}
      </Text>
      {!!note && (
        <Text selectable style={styles.note}>
          {note}
        </Text>
      )}
    </View>
  ));
}

const styles = StyleSheet.create({
  line: { gap: 2, paddingVertical: spacing.sm },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  head: { ...textStyles.detailMuted, lineHeight: 20 },
  note: { ...textStyles.captionMuted, lineHeight: 17 },
});
