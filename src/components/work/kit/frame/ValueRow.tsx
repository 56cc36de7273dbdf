import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { spacing, textStyles } from '@/components/ui';

export type RowValue = string | number | null | undefined;

interface ValueRowProps {
  label: string;
  labelLines?: number;
  value?: RowValue;
  /** Drawn in place of the value. */
  control?: ReactNode;
  /** Drawn after the value. */
  after?: ReactNode;
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  valueStyle?: StyleProp<TextStyle>;
}

/** The one label-value row: `KV` and `ReadonlyField` are its looks. */
export function ValueRow(props: ValueRowProps) {
  const { label, labelLines, value, control, after, style, labelStyle, valueStyle } = props;
  return (
    <View style={[styles.row, style]}>
      <Text numberOfLines={labelLines} style={[styles.label, labelStyle]}>
        {label}
      </Text>
      {control ?? (
        <Text selectable style={[styles.value, valueStyle]}>
          {value == null || value === '' ? '—' : value}
        </Text>
      )}
      {after}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    gap: spacing.md,
    paddingVertical: 5,
  },
  label: { ...textStyles.detailMuted, maxWidth: '40%', lineHeight: 20 },
  value: { ...textStyles.detail, flex: 1, lineHeight: 20, textAlign: 'right' },
});
