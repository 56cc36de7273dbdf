// A daily report and a monthly target, as the list shows them.
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, spacing, textStyles } from '@/components/ui';
import { joined } from '@/lib/format/text';
import { targetProgressLines } from '@/lib/work/operations/rules';
import type { OperationsReport, OperationsTarget } from '@/lib/work/operations/types';

import { FigureCells } from './FigureCells';
import { OperationsReportBody } from './OperationsReportBody';

/**
 * Uses the compact body, so long texts are clipped and links left out. Without a creator name the
 * aside falls back to the staff number, as in 员工 #12.
 */
export function ReportCard({ report, onPress }: { report: OperationsReport; onPress: () => void }) {
  const { date, platforms, creatorName, createdBy, stadiumName } = report;
  return (
    <RecordCard
      title={`${date} · ${platforms.length} 个平台`}
      aside={joined([creatorName || `员工 #${createdBy}`, stadiumName])}
      onPress={onPress}
    >
      <OperationsReportBody compact report={report} />
    </RecordCard>
  );
}

/**
 * Null means there is no target to measure against, which is not the same as a rate of 0, shown as
 * 0% in amber. Reaching the target exactly counts as met: 99 gives amber, 100 and 120 give teal.
 */
function rateNote(rate: number | null) {
  if (rate === null) return { text: '未设目标', color: colors.inkTertiary };
  return { text: `${rate}%`, color: rate >= 100 ? colors.teal : colors.amber };
}

/**
 * The progress lines become cells, with the numeric rate replaced by its coloured note. A target
 * covers a month, so the aside keeps the first seven characters of the date: YYYY-MM-DD becomes
 * YYYY-MM.
 */
export function TargetCard({ target, onPress }: { target: OperationsTarget; onPress: () => void }) {
  const { channelName, account, date, stadiumName, data, progress } = target;
  const cells = targetProgressLines(data, progress).map(({ label, text, rate }) => ({
    label,
    text,
    note: rateNote(rate),
  }));
  return (
    <RecordCard
      title={`${channelName} · ${account}`}
      aside={`${date.slice(0, 7)} · ${stadiumName}`}
      onPress={onPress}
    >
      <FigureCells cells={cells} />
      {!!data.definition && (
        <Text numberOfLines={2} style={textStyles.captionFaint}>
          {data.definition}
        </Text>
      )}
    </RecordCard>
  );
}

interface RecordCardProps {
  title: string;
  aside: string;
  onPress: () => void;
  children: ReactNode;
}

/**
 * The frame both cards share. The whole card is the button, and its head may wrap, so an aside
 * that doesn't fit moves below the title.
 */
function RecordCard({ title, aside, onPress, children }: RecordCardProps) {
  return (
    <Card padded role="button" onPress={onPress} style={styles.card}>
      <View style={styles.head}>
        <Text style={styles.title}>{title}</Text>
        <Text style={textStyles.captionMuted}>{aside}</Text>
      </View>
      {children}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: spacing.sm, rowGap: 2 },
  title: { ...textStyles.title, flexGrow: 1, flexShrink: 1 },
});
