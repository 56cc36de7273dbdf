import { StyleSheet, Text } from 'react-native';

import { colors, font, textStyles } from '@/components/ui';

import { fieldStyles } from './fieldStyles';

export function FieldLabel({ text, required, hint }: { text: string; required?: boolean; hint?: string }) {
  return (
    <Text style={styles.label}>
      {required && <Text style={fieldStyles.star}>* </Text>}
      {text}
      {!!hint && <Text style={styles.hint}>{`  ${hint}`}</Text>}
    </Text>
  );
}

const styles = StyleSheet.create({
  label: { ...textStyles.label, color: colors.inkSecondary },
  hint: { ...textStyles.microFaint, fontWeight: font.weight.regular },
});
