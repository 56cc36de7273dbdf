import { StyleSheet, View } from 'react-native';

import { spacing } from '@/components/ui';
import type { OptionKey } from '@/lib/work/kit/options';

import { ChoiceChips, type Choice } from './ChoiceChips';
import { FieldLabel } from './FieldLabel';
import { fieldStyles } from './fieldStyles';
import { RowLabel } from './RowLabel';

interface ChoiceFieldProps<Value extends OptionKey> extends Choice<Value> {
  label: string;
  required?: boolean;
  /** The chips stand beside the label instead of under it. */
  inline?: boolean;
}

export function ChoiceField<Value extends OptionKey>(props: ChoiceFieldProps<Value>) {
  const { label, required, inline, ...choice } = props;
  const Label = inline ? RowLabel : FieldLabel;
  return (
    <View style={inline ? styles.inline : fieldStyles.block}>
      <Label text={label} required={required} />
      <ChoiceChips {...choice} beside={inline} />
    </View>
  );
}

const styles = StyleSheet.create({
  inline: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 36 },
});
