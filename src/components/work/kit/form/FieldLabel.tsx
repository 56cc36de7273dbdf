import { StyleSheet, Text } from 'react-native';

import { colors, font } from '@/components/ui';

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
  label: { fontSize: font.size.md, fontWeight: font.weight.semibold, color: colors.inkSecondary },
  hint: { fontSize: font.size.xs, fontWeight: font.weight.regular, color: colors.inkTertiary },
});
