import { StyleSheet, View } from 'react-native';

import { spacing } from '@/components/ui';
import type { OptionKey } from '@/lib/work/kit/options';

import { ChoiceChips, type Choice } from '../form/ChoiceChips';
import { PickRowLabel } from '../frame/PickRow';

interface ChoiceRowProps<Value extends OptionKey> extends Choice<Value> {
  label: string;
  required?: boolean;
}

/** A row of chips for a form of `PickRow`s. */
export function ChoiceRow<Value extends OptionKey>({ label, required, ...choice }: ChoiceRowProps<Value>) {
  return (
    <View style={styles.row}>
      <PickRowLabel text={label} required={required} />
      <ChoiceChips {...choice} beside />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingVertical: 5 },
});
