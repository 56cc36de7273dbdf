/*
 * Draws one listed record as a pressable card. Its wording and badge tone are worked out by
 * recordCard from the record and the section's labels, so the layout is shared between sections.
 * Only hiring requests add something of their own, a row of three figures.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { spacing, textStyles } from '@/components/ui';
import { blockStyles, HrBadge } from '@/components/work/kit';
import type { Vocabulary } from '@/lib/work/hr/labels';
import { hasOpenGap, recordCard } from '@/lib/work/hr/list';
import type { ListedHiring, ListedHrRecord } from '@/lib/work/hr/types';

import { sheetStyles } from '../sheetStyles';

interface HrRecordCardProps {
  record: ListedHrRecord;
  /**
   * Must be the vocabulary of the record's own section, since recordCard reads the record with it.
   */
  labels: Vocabulary;
  onPress: () => void;
}

export function HrRecordCard({ record, labels, onPress }: HrRecordCardProps) {
  const { title, subtitle, badge, tone, line, footer } = recordCard(record, labels);
  // Subtitle, line and reason are left out when empty, while the footer row is drawn in any case.
  // The test for 'hiring' also narrows the record's type, which is what lets it be passed on as a
  // ListedHiring.
  return (
    <Pressable
      role="button"
      aria-label={`${title}，${badge}，查看详情`}
      onPress={onPress}
      style={({ pressed }) => [blockStyles.card, pressed && styles.pressed]}
    >
      <View style={blockStyles.row}>
        <View style={sheetStyles.fill}>
          <Text style={blockStyles.title}>{title}</Text>
          {!!subtitle && <Text style={blockStyles.muted}>{subtitle}</Text>}
        </View>
        <View>
          <HrBadge tone={tone}>{badge}</HrBadge>
        </View>
      </View>
      {record.section === 'hiring' && <HiringFigures request={record} />}
      {!!line && <Text style={blockStyles.body}>{line}</Text>}
      {!!record.reason && (
        <Text numberOfLines={2} style={textStyles.detailMuted}>
          {record.reason}
        </Text>
      )}
      <View style={[blockStyles.divider, blockStyles.row]}>
        <Text numberOfLines={2} style={[blockStyles.muted, sheetStyles.fill]}>
          {footer}
        </Text>
        <Text style={textStyles.bodyFaint}>›</Text>
      </View>
    </Pressable>
  );
}

function HiringFigures({ request }: { request: ListedHiring }) {
  // The gap is shown as the record gives it and is not worked out from the other two. Only that
  // entry sets warns; for the others it is undefined, which React Native ignores in a style list.
  // The labels serve as keys too, so they must differ.
  const figures = [
    { label: '需求', value: request.headcount },
    { label: '已到岗', value: request.hiredCount },
    { label: '缺口', value: request.remaining, warns: hasOpenGap(request) },
  ];
  return (
    <View style={styles.figures}>
      {figures.map(({ label, value, warns }) => (
        <View key={label} style={styles.figure}>
          <Text style={blockStyles.muted}>{label}</Text>
          <Text style={[textStyles.heading, warns && styles.gap]}>{value}</Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  pressed: { opacity: 0.7 },
  figures: { flexDirection: 'row', gap: spacing.xxl },
  figure: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm },
  gap: { color: '#CB7A25' },
});
