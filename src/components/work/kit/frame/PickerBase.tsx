import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { colors, dimmedWhenPressed, font, Icon, spacing, textStyles } from '@/components/ui';

export interface PickerValue {
  value?: string | null;
  placeholder?: string;
  /** A short text after the value. Passing one, even an empty one, keeps the value on one line. */
  count?: string;
  disabled?: boolean;
  onPress?: () => void;
}

interface PickerBaseProps extends PickerValue {
  accessibilityLabel: string;
  before: ReactNode;
  after?: ReactNode;
  style?: StyleProp<ViewStyle>;
  valueStyle?: StyleProp<TextStyle>;
}

export const pickerText = ({ value, placeholder }: PickerValue) => value || (placeholder ?? '请选择');

/** The one row that shows a choice and opens its picker: `PickRow` and `PickerField` are its looks. */
export function PickerBase(props: PickerBaseProps) {
  const { value, count, disabled, onPress, accessibilityLabel, before, after, style, valueStyle } = props;
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      disabled={disabled}
      onPress={onPress}
      style={dimmedWhenPressed([styles.row, style])}
    >
      {before}
      <Text
        numberOfLines={count === undefined ? 2 : 1}
        style={[styles.value, valueStyle, !value && styles.placeholder]}
      >
        {pickerText(props)}
      </Text>
      {!!count && !!value && (
        <Text numberOfLines={1} style={styles.count}>
          {count}
        </Text>
      )}
      {after}
      {!disabled && <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    minHeight: 40,
    paddingVertical: spacing.xs,
  },
  value: { ...textStyles.detail, flex: 1, textAlign: 'right' },
  placeholder: { fontWeight: font.weight.regular, color: colors.inkTertiary },
  count: { ...textStyles.captionFaint, fontVariant: ['tabular-nums'] },
});
