import { useState } from 'react';
import { StyleSheet, Text, View, type KeyboardTypeOptions } from 'react-native';

import { BareInput, colors, starred } from '@/components/ui';

import { hrFieldStyles } from './hrFieldStyles';

export interface HrInputProps {
  label: string;
  value: string;
  onChange: (text: string) => void;
  multiline?: boolean;
  keyboardType?: KeyboardTypeOptions;
  /** For a mobile number. */
  phone?: boolean;
  placeholder?: string;
  /** Turns the return key into a search key. */
  onSubmit?: () => void;
}

export function HrInput({
  label,
  value,
  onChange,
  multiline,
  keyboardType,
  phone,
  placeholder,
  onSubmit,
}: HrInputProps) {
  const [focused, setFocused] = useState(false);
  return (
    <View style={hrFieldStyles.field}>
      <Text style={hrFieldStyles.label}>{starred(label)}</Text>
      <BareInput
        aria-label={label}
        value={value}
        onChangeText={onChange}
        multiline={multiline}
        keyboardType={keyboardType}
        phone={phone}
        placeholder={placeholder}
        returnKeyType={onSubmit && 'search'}
        onSubmitEditing={() => onSubmit?.()}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        style={[
          hrFieldStyles.box,
          hrFieldStyles.text,
          multiline && styles.multiline,
          focused && styles.focused,
        ]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  multiline: { minHeight: 88, paddingVertical: 10, textAlignVertical: 'top' },
  focused: { borderColor: colors.primary },
});
