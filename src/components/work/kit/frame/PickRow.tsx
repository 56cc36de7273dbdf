import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';

import { colors, font, radius, spacing, textStyles } from '@/components/ui';

import { PickerBase, pickerText, type PickerValue } from './PickerBase';

interface PickRowProps extends PickerValue {
  label?: string;
  left?: ReactNode;
  right?: ReactNode;
  card?: boolean;
  required?: boolean;
  accessibilityLabel?: string;
}

export function PickRow({ label, left, right, card, required, accessibilityLabel, ...picker }: PickRowProps) {
  const count = picker.count && picker.value ? `，${picker.count}` : '';
  return (
    <PickerBase
      {...picker}
      disabled={picker.disabled || !picker.onPress}
      accessibilityLabel={accessibilityLabel ?? `${label ? `${label}：` : ''}${pickerText(picker)}${count}`}
      before={
        <>
          {left}
          {!!label && <PickRowLabel text={label} required={required} />}
        </>
      }
      after={right}
      style={card && styles.card}
      valueStyle={[styles.value, !label && styles.alone]}
    />
  );
}

export function PickRowLabel({ text, required }: { text: string; required?: boolean }) {
  return (
    <Text numberOfLines={1} style={styles.label}>
      {text}
      {required && <Text style={styles.star}> *</Text>}
    </Text>
  );
}

const styles = StyleSheet.create({
  card: { paddingHorizontal: spacing.md, borderRadius: radius.md, backgroundColor: colors.surface },
  label: { ...textStyles.label, maxWidth: '60%', color: colors.inkSecondary },
  star: { color: colors.accent },
  value: { fontWeight: font.weight.semibold },
  alone: { textAlign: 'left' },
});
