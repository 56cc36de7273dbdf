/*
 * Lets a table be read one dimension and one metric at a time. The parent owns the dimension and
 * hears of a change through `onDim`, while the chosen metric is state of this component. Both go
 * with the table into `metricLines`, and the card then shows the error, the lines or a notice, in
 * that order of preference.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Card, spacing, textStyles } from '@/components/ui';
import { ChipStrip } from '@/components/work/kit';
import type { ReportDimension } from '@/lib/work/reports/dimensions';
import type { ReportMetric } from '@/lib/work/reports/metrics';
import { metricLines, type ReportTable } from '@/lib/work/reports/table';

import { ReportError, ReportLines, ReportNotice } from './ReportLines';
import { ReportTabs } from './ReportTabs';

interface ReportPivotProps {
  /**
   * Two or more give chips, exactly one gives a plain caption, and none gives neither.
   */
  dims: readonly ReportDimension[];
  dim: string;
  onDim: (key: string) => void;
  metrics: readonly ReportMetric[];
  /** Null while there is no reply. */
  table: ReportTable | null;
  /**
   * Changes only the wording of the notice, and only while `table` is null.
   */
  loading: boolean;
  /**
   * An empty string means no error. Any other text hides the lines, even if a table is there.
   */
  error: string;
  onRetry?: () => unknown;
  totalFirst?: boolean;
}

/** A table by one dimension and one metric at a time. */
export function ReportPivot(props: ReportPivotProps) {
  const { dims, dim, onDim, metrics, table, loading, error, onRetry, totalFirst } = props;
  // `metrics` is read for this only on the first render; the next line copes with a list that
  // changes later.
  const [chosenKey, setChosenKey] = useState(metrics[0]?.key ?? '');
  // If 'a' was chosen and the list is now 'b', 'c', then 'b' is shown, but 'a' is kept and returns
  // with its metric. An empty list leaves this undefined.
  const metric = metrics.find(({ key }) => key === chosenKey) ?? metrics[0];
  const dimension = dims.find(({ key }) => key === dim);
  const lines = metricLines(table, metric, dimension, { totalFirst });

  return (
    <View style={styles.pivot}>
      {dims.length > 1 && (
        <ChipStrip
          options={dims.map(({ key, label }) => ({ value: key, label }))}
          value={dim}
          onChange={onDim}
        />
      )}
      {dims.length === 1 && <Text style={textStyles.captionMuted}>{dims[0]?.label}</Text>}
      <Card style={styles.card}>
        <ReportTabs tabs={metrics} value={metric?.key ?? ''} onChange={setChosenKey} />
        {error ? (
          <ReportError error={error} onRetry={onRetry} />
        ) : lines.length > 0 ? (
          <ReportLines lines={lines} />
        ) : (
          <ReportNotice text={loading && !table ? '加载中…' : '所选条件下暂无数据'} />
        )}
      </Card>
    </View>
  );
}

const styles = StyleSheet.create({
  pivot: { gap: spacing.sm },
  card: { paddingHorizontal: 14, paddingTop: spacing.sm, paddingBottom: spacing.xs },
});
