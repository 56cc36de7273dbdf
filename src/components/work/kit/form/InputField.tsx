import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { BareInput, colors, spacing, type InputProps } from '@/components/ui';

import { fieldStyles } from './fieldStyles';
import { RowLabel } from './RowLabel';

interface InputFieldProps extends Omit<InputProps, 'style' | 'placeholderTextColor' | 'textAlign'> {
  label: string;
  required?: boolean;
  unit?: string;
}

export function InputField({ label, required, unit, accessibilityLabel, ...input }: InputFieldProps) {
  const [focused, setFocused] = useState(false);
  const disabled = input.editable === false;
  return (
    <View style={[fieldStyles.box, focused && styles.focused, disabled && fieldStyles.disabled]}>
      <RowLabel text={label} required={required} disabled={disabled} />
      <BareInput
        aria-label={accessibilityLabel ?? label}
        {...input}
        onFocus={(event) => {
          setFocused(true);
          input.onFocus?.(event);
        }}
        onBlur={(event) => {
          setFocused(false);
          input.onBlur?.(event);
        }}
        style={[fieldStyles.value, styles.input, disabled && fieldStyles.disabledValue]}
      />
      {!!unit && <Text style={fieldStyles.suffix}>{unit}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  focused: { borderColor: colors.primary, backgroundColor: colors.surface },
  input: {
    flex: 1,
    paddingVertical: spacing.sm,
    textAlign: 'right',
  },
});
