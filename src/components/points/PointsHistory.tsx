/*
 * Lists the changes to a points balance under one heading. Exactly one of three things appears: a
 * retry line, a note that there are no records, or the rows.
 */
import { StyleSheet, Text } from 'react-native';

import { colors, RecordRow, RetryLine, SettingGroup, spacing, textStyles } from '@/components/ui';
import { changeText } from '@/lib/points/labels';
import type { IntegralRecord } from '@/lib/points/types';

interface Props {
  /**
   * Null is drawn as a failed load and an empty array as a balance without records, so the two are
   * not interchangeable.
   */
  history: IntegralRecord[] | null;
  onRetry: () => unknown;
}

/**
 * Negative changes take the accent colour; zero and positive ones stay teal.
 */
export function PointsHistory({ history, onRetry }: Props) {
  return (
    <SettingGroup title="积分明细">
      {!history && <RetryLine error="积分明细加载失败" onRetry={onRetry} />}
      {history?.length === 0 && <Text style={styles.none}>暂无积分记录</Text>}
      {history?.map(({ id, remark, timeText, change }) => (
        <RecordRow key={id} title={remark || '积分变动'} titleLines={1} note={timeText}>
          <Text style={[styles.change, change < 0 && styles.spent]}>{changeText(change)}</Text>
        </RecordRow>
      ))}
    </SettingGroup>
  );
}

const styles = StyleSheet.create({
  none: { ...textStyles.detailFaint, padding: spacing.xxxl, textAlign: 'center' },
  change: { ...textStyles.heading, color: colors.teal },
  spent: { color: colors.accent },
});
