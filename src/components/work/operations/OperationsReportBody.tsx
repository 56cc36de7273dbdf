/*
 * Renders the content of one daily report for reading: the note, the open issues, a block for each
 * platform and the evidence links. The same markup serves the list card, where `compact` clips the
 * longer texts and leaves out the links, and the editor sheet, which shows it in full to those who
 * may not edit.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, radius, spacing, textStyles, useLines } from '@/components/ui';
import { platformLine } from '@/lib/work/operations/rules';
import type { OperationsReport } from '@/lib/work/operations/types';

export function OperationsReportBody({
  report,
  compact = false,
}: {
  report: OperationsReport;
  compact?: boolean;
}) {
  const { note, issues, platforms, evidence } = report;
  const three = useLines(3);
  const two = useLines(2);
  // Undefined leaves a Text without a line limit, so the full view shows everything; in compact
  // mode the limit is what `useLines` gave for 3 or 2.
  const atMost = (lines: number) => (compact ? lines : undefined);
  return (
    <View style={styles.body}>
      <Text numberOfLines={atMost(three)} style={styles.note}>
        {note || '尚未填写工作明细'}
      </Text>
      {!!issues && <Text numberOfLines={atMost(two)} style={styles.issues}>{`待解决 · ${issues}`}</Text>}
      {platforms.map((block) => (
        <View key={block.id} style={styles.block}>
          <Text style={textStyles.label}>
            {`${block.channelName || `渠道 #${block.channelId}`} · ${block.account}`}
          </Text>
          <Text numberOfLines={atMost(two)} style={textStyles.captionMuted}>
            {platformLine(block)}
          </Text>
        </View>
      ))}
      {!compact && evidence.length > 0 && (
        <Text selectable style={styles.links}>
          {evidence.join('\n')}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.sm },
  note: { ...textStyles.detail, lineHeight: 20 },
  issues: { ...textStyles.caption, color: colors.amber },
  block: { gap: 2, padding: 10, borderRadius: radius.md, backgroundColor: colors.bg },
  links: { ...textStyles.captionMuted, lineHeight: 18 },
});
