import { StyleSheet, Text, View } from 'react-native';

import { colors, spacing, starred, textStyles, Toggle } from '@/components/ui';

interface SwitchRowProps {
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
  hint?: string;
  disabled?: boolean;
}

export function SwitchRow({ label, value, onChange, hint, disabled }: SwitchRowProps) {
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text style={styles.label}>{starred(label)}</Text>
        {!!hint && <Text style={styles.hint}>{hint}</Text>}
      </View>
      <Toggle label={label} value={value} disabled={disabled} onChange={onChange} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
  label: { ...textStyles.label, color: colors.inkSecondary },
  hint: { ...textStyles.microFaint, lineHeight: 16 },
});
