/*
 * A two-column grid of text inputs for figures, generated from a list of field descriptions.
 * Values stay text, and every edit is reported with its key.
 */
import { StyleSheet, View } from 'react-native';

import { spacing, TextField } from '@/components/ui';

interface FigureFieldsProps<Key extends string> {
  fields: readonly { key: Key; label: string; money: boolean }[];
  values: Record<Key, string>;
  placeholder: string;
  editable: boolean;
  onChange: (key: Key, text: string) => void;
}

/**
 * The rest props, placeholder and editable, go to every input alike. A money field gets the unit
 * in its label and a keypad with a decimal point; others get digits only.
 */
export function FigureFields<Key extends string>({
  fields,
  values,
  onChange,
  ...input
}: FigureFieldsProps<Key>) {
  return (
    <View style={styles.grid}>
      {fields.map(({ key, label, money }) => (
        <View key={key} style={styles.cell}>
          <TextField
            {...input}
            label={money ? `${label}（元）` : label}
            keyboardType={money ? 'decimal-pad' : 'number-pad'}
            value={values[key]}
            onChangeText={(text) => onChange(key, text)}
          />
        </View>
      ))}
    </View>
  );
}

/**
 * Two cells take 97% of the width and the remaining 3% becomes the gap between them, so a third
 * cell wraps to the next row.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: spacing.sm },
  cell: { width: '48.5%' },
});
