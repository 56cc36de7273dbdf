import { StyleSheet, Text, View } from 'react-native';

import { colors, TextField, textStyles, type TextFieldProps } from '@/components/ui';

export function Field({
  label,
  required,
  hint,
  ...input
}: TextFieldProps & { required?: boolean; hint?: string }) {
  return (
    <View style={styles.field}>
      <Text style={styles.label}>
        {label}
        {required && <Text style={styles.mark}> *</Text>}
      </Text>
      <TextField accessibilityLabel={label} {...input} />
      {!!hint && <Text style={textStyles.captionFaint}>{hint}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  field: { gap: 6 },
  label: { ...textStyles.label, color: colors.inkSecondary },
  mark: { color: colors.accent },
});
