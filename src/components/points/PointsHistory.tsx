import { StyleSheet, Text, View } from 'react-native';

import { colors, font, RetryLine, SettingGroup, spacing } from '@/components/ui';
import { changeText } from '@/lib/points/labels';
import type { IntegralRecord } from '@/lib/points/types';

interface Props {
  history: IntegralRecord[] | null;
  onRetry: () => unknown;
}

export function PointsHistory({ history, onRetry }: Props) {
  return (
    <SettingGroup title="积分明细">
      {!history && <RetryLine error="积分明细加载失败" onRetry={onRetry} />}
      {history?.length === 0 && <Text style={styles.none}>暂无积分记录</Text>}
      {history?.map(({ id, remark, timeText, change }) => (
        <View key={id} style={styles.row}>
          <View style={styles.texts}>
            <Text numberOfLines={1} style={styles.remark}>
              {remark || '积分变动'}
            </Text>
            <Text style={styles.day}>{timeText}</Text>
          </View>
          <Text style={[styles.change, change < 0 && styles.spent]}>{changeText(change)}</Text>
        </View>
      ))}
    </SettingGroup>
  );
}

const styles = StyleSheet.create({
  none: { padding: spacing.xxxl, fontSize: font.size.md, color: colors.inkTertiary, textAlign: 'center' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.md,
  },
  texts: { flex: 1, gap: 2 },
  remark: { fontSize: font.size.base, color: colors.ink },
  day: { fontSize: font.size.sm, color: colors.inkTertiary },
  change: { fontSize: font.size.lg, fontWeight: font.weight.bold, color: colors.teal },
  spent: { color: colors.accent },
});
