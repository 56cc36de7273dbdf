import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, spacing, textStyles, useOneColumn } from '@/components/ui';
import type { StatusPill } from '@/lib/work/kit/statusTint';

import { Pill } from '../frame/Pill';
import { financeStyles } from './financeStyles';

interface FinanceRecordRowProps {
  title: string;
  /** The lines under the title. Empty ones are dropped, here and in `right`. */
  left: readonly string[];
  code: string;
  right?: readonly string[];
  pills?: readonly StatusPill[];
  onPress?: () => void;
}

export function FinanceRecordRow({
  title,
  left,
  code,
  right = [],
  pills = [],
  onPress,
}: FinanceRecordRowProps) {
  const oneColumn = useOneColumn();
  const aside = (
    <>
      <Text selectable numberOfLines={oneColumn ? 2 : 1} style={[styles.code, !oneColumn && styles.right]}>
        {code}
      </Text>
      {right.filter(Boolean).map((line, index) => (
        <Text key={index} numberOfLines={2} style={[financeStyles.line, !oneColumn && styles.right]}>
          {line}
        </Text>
      ))}
      {pills.length > 0 && (
        <View style={[styles.pills, !oneColumn && styles.rightPills]}>
          {pills.map(({ text, tint }, index) => (
            <Pill key={index} text={text} tint={tint} />
          ))}
        </View>
      )}
    </>
  );

  return (
    <Pressable
      role="button"
      aria-label={`${title}，${code}，查看详情`}
      disabled={!onPress}
      onPress={onPress}
      style={({ pressed }) => [financeStyles.card, styles.row, pressed && styles.pressed]}
    >
      <View style={styles.column}>
        <Text numberOfLines={2} style={financeStyles.strong}>
          {title}
        </Text>
        {left.filter(Boolean).map((line, index) => (
          <Text key={index} numberOfLines={2} style={financeStyles.line}>
            {line}
          </Text>
        ))}
        {oneColumn && aside}
      </View>
      {!oneColumn && <View style={styles.column}>{aside}</View>}
      {onPress && (
        <View style={styles.chevron}>
          <Icon name="chevron-forward" size={16} color={colors.inkDisabled} />
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.sm },
  pressed: { opacity: 0.9 },
  column: { flex: 1, gap: 3 },
  code: { ...textStyles.label, lineHeight: 21 },
  right: { textAlign: 'right' },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.xs },
  rightPills: { justifyContent: 'flex-end' },
  chevron: { alignSelf: 'center' },
});
